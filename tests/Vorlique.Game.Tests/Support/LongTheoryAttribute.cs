using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Vorlique.Game.Tests.LongTheoriesFirst", "Vorlique.Game.Tests")]

namespace Vorlique.Game.Tests;

/// <summary>A theory whose rows take seconds. They run side by side, and start before all other tests.</summary>
[XunitTestCaseDiscoverer("Vorlique.Game.Tests.LongTheoryDiscoverer", "Vorlique.Game.Tests")]
internal sealed class LongTheoryAttribute : TheoryAttribute;

internal sealed class LongTheoryDiscoverer(IMessageSink messages) : TheoryDiscoverer(messages)
{
    public const string Mark = "Row ";

    protected override IEnumerable<IXunitTestCase> CreateTestCasesForDataRow(
        ITestFrameworkDiscoveryOptions discoveryOptions, ITestMethod testMethod, IAttributeInfo theoryAttribute, object[] dataRow)
    {
        // Only collections run side by side, and their names must differ.
        var own = new TestCollection(testMethod.TestClass.TestCollection.TestAssembly, null, Mark + Guid.NewGuid());
        var method = new TestMethod(new TestClass(own, testMethod.TestClass.Class), testMethod.Method);
        return base.CreateTestCasesForDataRow(discoveryOptions, method, theoryAttribute, dataRow);
    }
}

internal sealed class LongTheoriesFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(each => each.DisplayName.StartsWith(LongTheoryDiscoverer.Mark, StringComparison.Ordinal));
}
