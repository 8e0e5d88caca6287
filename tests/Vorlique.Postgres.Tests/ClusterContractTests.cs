namespace Vorlique.Postgres.Tests;

/// <summary>The clients join two servers in turn, beginning with the one on which the operator does not write.</summary>
public sealed class ClusterContractTests : ContractTests
{
    private readonly TestDatabase database;
    private readonly LocalServer[] servers;
    private int joined;

    public ClusterContractTests()
    {
        database = Own(new TestDatabase());
        servers = [Own(new LocalServer(Options)), Own(new LocalServer(Options))];
    }

    protected override BackendOptions Options => base.Options with { Database = database.Shared };

    protected override BackendHost Backend => servers[0].Backend;

    protected override ITransport NewTransport() => new HubTransport(servers[++joined % 2].Url);
}
