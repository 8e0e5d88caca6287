using Microsoft.Extensions.Time.Testing;

namespace Vorlique.Backend.Tests;

/// <summary>Stands in for the SQLite tests' class of this name: two repeatable backends, which the clients join in turn.</summary>
public abstract class InlineTest : ClientTest
{
    protected const int RandomRuns = 60;

    private BackendHost? backend;
    private Twin? twin;
    private int joined;

    protected InlineTest() => Database = Own(new TestDatabase());

    protected TestDatabase Database { get; }

    protected FakeTimeProvider Time { get; } = new(DateTimeOffset.FromUnixTimeMilliseconds(1_700_000_000_000));

    protected BackendOptions Options =>
        BackendOptions.Repeatable(Time, seed: 1) with { Database = Database.Shared, ExtraFeatures = [new Sandbox()] };

    /// <summary>The one that leads.</summary>
    protected BackendHost Backend => backend ?? Start(Options);

    protected BackendHost Start(BackendOptions options)
    {
        twin = new Twin(options with { Actors = [] });
        return backend = Own(new BackendHost(options with { Actors = [twin, .. options.Actors] }));
    }

    protected BackendClient Join(string? device = null) => Join(new EmbeddedTransport(NextBackend()), Time, device);

    protected async Task<string> Stored(string path) => (await Backend.GetAsync(path)).ToString();

    private BackendHost NextBackend() => Backend is var first && joined++ % 2 == 0 ? first : twin!.Backend;

    /// <summary>The second backend, which lives as long as the first. Neither has a thread, so each wakes the other.</summary>
    private sealed class Twin(BackendOptions options) : IActor
    {
        public BackendHost Backend { get; private set; } = null!;

        public void Start(BackendHost first)
        {
            Backend = new BackendHost(options);
            first.Committed += changes => _ = Backend.OperateAsync(_ => { });
            Backend.Committed += changes => _ = first.OperateAsync(_ => { });
        }

        public void Dispose() => Backend.Dispose();
    }
}
