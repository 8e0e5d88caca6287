/*
 * Runs the inherited contract tests against a BackendHost in the test's process, reached through
 * EmbeddedTransport.
 */
namespace Vorlique.Server.Tests;

public sealed class EmbeddedContractTests : ContractTests
{
    public EmbeddedContractTests() => Backend = Own(new BackendHost(Options));

    protected override BackendHost Backend { get; }

    protected override ITransport NewTransport() => new EmbeddedTransport(Backend);
}
