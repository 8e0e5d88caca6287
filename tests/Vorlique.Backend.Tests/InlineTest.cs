/*
 * Gives each test a backend with a fixed seed and a fake clock, created on first use. Join and
 * Stored go through Backend and would start one with the default Options, so a test that needs
 * other options calls Start first.
 */
using Microsoft.Extensions.Time.Testing;

namespace Vorlique.Backend.Tests;

/// <summary>A test on a repeatable backend, whose clock stands still until it is advanced.</summary>
public abstract class InlineTest : ClientTest
{
    protected const int RandomRuns = 300;

    private BackendHost? backend;

    protected FakeTimeProvider Time { get; } = new(DateTimeOffset.FromUnixTimeMilliseconds(1_700_000_000_000));

    protected BackendOptions Options => BackendOptions.Repeatable(Time, seed: 1) with { ExtraFeatures = [new Sandbox()] };

    protected BackendHost Backend => backend ?? Start(Options);

    /// <summary>
    /// The newest backend replaces the earlier one for later calls, but both stay owned until the
    /// test ends.
    /// </summary>
    protected BackendHost Start(BackendOptions options) => backend = Own(new BackendHost(options));

    protected BackendClient Join(string? device = null) => Join(new EmbeddedTransport(Backend), Time, device);

    protected BackendClient JoinFrom(string address) => Join(new EmbeddedTransport(Backend, address), Time);

    protected async Task<string> Stored(string path) => (await Backend.GetAsync(path)).ToString();
}
