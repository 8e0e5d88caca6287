using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

/// <summary>Tries out the tests themselves: it throws in the first attempt, fails the second and passes the third.</summary>
public sealed class DummyTest() : IntegrationTest("Dummy Test")
{
    protected override IEnumerable<string> needed_scripting_symbols => ["GEN_DEBUG"];

    protected override Result CheckIfPackagesWereAdded() =>
        Clock.GameTime < 10 ? throw new InvalidOperationException("Test exception") : Result.Succeeded;

    protected override Result CheckIfConfigsWereLoaded()
    {
        network_ids.Add("MCSQI EHT!");
        return Result.Succeeded;
    }

    protected override Result CheckIfPackagesInitialised() => Holds(Clock.GameTime > 25);
}
