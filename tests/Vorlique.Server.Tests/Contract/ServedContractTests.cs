/*
 * Runs the inherited contract tests over HubTransport against a LocalServer, whose own BackendHost
 * serves as Backend.
 */
namespace Vorlique.Server.Tests;

public sealed class ServedContractTests : ContractTests
{
    private readonly LocalServer server;

    public ServedContractTests() => server = Own(new LocalServer(Options));

    protected override BackendHost Backend => server.Backend;

    protected override ITransport NewTransport() => new HubTransport(server.Url);
}
