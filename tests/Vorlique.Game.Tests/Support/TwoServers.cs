using Vorlique.Backend;
using Vorlique.Postgres;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>A PostgreSQL cluster, and two backends on it that the players of a world join in turn.</summary>
public sealed class TwoServers : IDisposable
{
    private readonly Lazy<LocalPostgres> cluster = new(() => new LocalPostgres(isDurable: false));
    private Pair? pair;
    private int worlds;
    private int joined;

    public static bool CanRun => LocalPostgres.Programs is not null;

    /// <summary>For a new world, which gets a database of its own.</summary>
    public BackendOptions Configure(BackendOptions single)
    {
        var database = cluster.Value.Create(FormattableString.Invariant($"world{++worlds}"));
        pair = new Pair(single with { Database = new PostgresDatabase(database) });
        return pair.Options with { Actors = [pair] };
    }

    public ITransport Connect() => new EmbeddedTransport(joined++ % 2 == 0 ? pair!.First : pair!.Second);

    public void Dispose()
    {
        if (cluster.IsValueCreated)
        {
            cluster.Value.Dispose();
        }
    }

    /// <summary>Lives as long as the first of the two. Neither has a thread, so each wakes the other.</summary>
    private sealed class Pair(BackendOptions options) : IActor
    {
        public BackendOptions Options => options;

        public BackendHost First { get; private set; } = null!;

        public BackendHost Second { get; private set; } = null!;

        public void Start(BackendHost backend)
        {
            (First, Second) = (backend, new BackendHost(options));
            First.Committed += _ => Second.OperateAsync(_ => { });
            Second.Committed += _ => First.OperateAsync(_ => { });
        }

        public void Dispose() => Second.Dispose();
    }
}
