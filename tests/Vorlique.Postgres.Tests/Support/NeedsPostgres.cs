// In this namespace the two attributes take the place of xunit's for every test that is compiled here.
namespace Vorlique;

public sealed class FactAttribute : Xunit.FactAttribute
{
    public FactAttribute() => Skip = TestDatabase.WhyNot;
}

public sealed class TheoryAttribute : Xunit.TheoryAttribute
{
    public TheoryAttribute() => Skip = TestDatabase.WhyNot;
}

/// <summary>A new database in the cluster that all tests share.</summary>
public sealed class TestDatabase : IDisposable
{
    private static readonly Lazy<LocalPostgres> Cluster = new(() => new LocalPostgres(isDurable: false));

    private readonly string name = $"test_{Guid.NewGuid():N}";

    public TestDatabase() => ConnectionString = Cluster.Value.Create(name);

    public static string? WhyNot => LocalPostgres.Programs is null ? "PostgreSQL is not installed." : null;

    public string ConnectionString { get; }

    public PostgresDatabase Shared => new(ConnectionString);

    public object? Execute(string statement) => LocalPostgres.Execute(ConnectionString, statement);

    public void Dispose() => Cluster.Value.Drop(name);
}
