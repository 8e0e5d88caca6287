using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>A running backend: database, accounts, rules and functions. It opens no port; transports bring the clients.</summary>
public sealed class BackendHost : IDisposable
{
    private const string DatabaseFileName = "backend.db";
    private const int RemovalsPerJob = 20;

    private readonly BackendOptions options;
    private readonly IStorage storage;
    private readonly CommitLoop loop;
    private readonly TreeDatabase database;
    private readonly SessionManager sessions;
    private readonly Seats<Seat> seats;
    private readonly Scheduler scheduler;
    private volatile bool stopped;

    public BackendHost(BackendOptions options)
    {
        List<Feature> features = [.. Feature.BuiltIn(), .. options.ExtraFeatures];
        features.ForEach(feature => feature.Dice = options.Random ?? Random.Shared);
        this.options = options;
        storage = options.Database?.Open(options)
            ?? new SqliteStorage(options.DataDirectory is { } directory ? DatabaseFile(directory) : null);
        loop = new CommitLoop(storage, options);
        seats = new Seats<Seat>(NewSeat, int.MaxValue, options.Time);
        var followed = features.SelectMany(feature => feature.Rules).Where(rule => rule.Follow is not null);
        var journal = new Journal(storage, [.. followed.Select(rule => rule.Nodes)]);
        database = new TreeDatabase(storage, journal, [.. features.SelectMany(feature => feature.Triggers)], options.Time);
        sessions = new SessionManager(storage, loop, database, features, options);
        List<TimedJob> upkeep = [journal.Upkeep, StoredAllowances.Upkeep(storage)];
        scheduler = new Scheduler(storage, loop, database, [.. upkeep, .. features.SelectMany(feature => feature.Jobs)], options);
        database.Changed += Announce;
        loop.Start();

        RunAsync(() => Prepare(features)).GetAwaiter().GetResult();
        if (!options.IsGuest)
        {
            scheduler.Start();
        }

        if (!options.Inline)
        {
            storage.WatchOthers(loop.LookAtFeed, () => loop.Post(TakeOver, _ => { }));
        }

        foreach (var actor in options.Actors)
        {
            actor.Start(this);
        }
    }

    /// <summary>The writes of one request or operation are durable. Raised on the backend's own thread: never block it.</summary>
    public event Action<IReadOnlyList<Change>>? Committed;

    /// <summary>A server has come or gone, and this one is to make up for what may have been left undone. Raised like the above.</summary>
    public event Action? TookOver;

    public TimeProvider Time => options.Time;

    public ILogger Log => options.Log;

    public bool IsRunning => !stopped;

    /// <summary>The last commit failed, and a client would be disconnected at its first request.</summary>
    public bool IsFailing => loop.IsFailing;

    public static string DatabaseFile(string dataDirectory) => Path.Combine(dataDirectory, DatabaseFileName);

    /// <summary>Copies the database of a data directory, in use or not, into another directory that a backend can start from.</summary>
    public static void BackUp(string dataDirectory, string copyDirectory) =>
        SqliteStorage.BackUp(DatabaseFile(dataDirectory), DatabaseFile(copyDirectory));

    /// <summary>Opens a connection for a client, which hears of it before this returns.</summary>
    public void Connect(ITransportListener client, string peer) => client.Connected(new Session(sessions, loop, client, peer, seats));

    /// <summary>Runs work with an operator's rights as one atomic step. The task ends when it is durable.</summary>
    /// <param name="work">Is undone and run again if it gets in another server's way.</param>
    public Task<T> OperateAsync<T>(Func<IDatabase, T> work) => RunAsync(() => database.Atomically(() => work(database)));

    public Task OperateAsync(Action<IDatabase> work) => OperateAsync(trees =>
    {
        work(trees);
        return true;
    });

    /// <summary>The operator's read of a path such as "Default/live/Info/settings".</summary>
    public Task<DataValue> GetAsync(string path) => RunAsync(() => database.Read(NodePath.Parse(path)));

    /// <summary>The operator's write; the JSON "null" removes the node.</summary>
    public Task SetAsync(string path, string json) => OperateAsync(trees => trees.Write(NodePath.Parse(path), DataJson.Parse(json)));

    /// <summary>Finishes the requests already taken, ends every connection and closes the database.</summary>
    public void Dispose()
    {
        if (stopped)
        {
            return;
        }

        stopped = true;
        scheduler.Dispose();
        foreach (var actor in options.Actors)
        {
            actor.Dispose();
        }

        loop.Dispose();
        storage.Dispose();
    }

    /// <summary>Trusted clients simply take turns.</summary>
    private Seat NewSeat(Seat? neighbour) => options.Quotas is { } quotas
        ? new Seat(
            new Lane(isCharged: true, neighbour?.Lane.Household ?? new(quotas.AddressWeight)),
            Allowance.Beside(neighbour?.Allowance, quotas.Work, quotas.AddressWeight, Time))
        : new Seat(new Lane(isCharged: false), null);

    private bool Prepare(List<Feature> features)
    {
        storage.UseIndexes([.. features.SelectMany(feature => feature.Indexes)]);
        database.Atomically(() =>
        {
            foreach (var mode in NodeNames.Modes)
            {
                features.ForEach(feature => feature.Prepare(database, mode));
            }
        });
        sessions.RunRemovals(!options.IsGuest && storage.TryLead() ? storage.FindAbandoned() : []);
        return true;
    }

    private void TakeOver()
    {
        if (options.IsGuest || !storage.TryLead())
        {
            return;
        }

        foreach (var removals in storage.FindAbandoned().Chunk(RemovalsPerJob))
        {
            loop.Post(() => sessions.RunRemovals(removals), _ => { });
        }

        scheduler.StartDueJobs();
        loop.AfterCommit(() => TookOver?.Invoke());
    }

    private void Announce(IReadOnlyList<Change> changes)
    {
        storage.Outgoing.Touches.AddRange(changes.Select(change => change.Touch));
        if (Committed is not null)
        {
            loop.AfterCommit(() => Committed?.Invoke(changes));
        }
    }

    private Task<T> RunAsync<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>(options.Inline ? default : TaskCreationOptions.RunContinuationsAsynchronously);
        loop.Post(Run, error => result.TrySetException(error));
        return result.Task;

        void Run()
        {
            try
            {
                var outcome = work();
                loop.AfterCommit(() => result.TrySetResult(outcome));
            }
            catch (Exception error) when (error is not StorageException)
            {
                loop.AfterCommit(() => result.TrySetException(error));
            }
        }
    }
}
