using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>Simulated players for a backend with few people on it. They are rivals, they give duels to vote on, and they vote.</summary>
public sealed partial class HousePlayers : IActor
{
    /// <summary>A voter's likes and shows arrive one by one, and those for a duel that has ended would be refused.</summary>
    private static readonly TimeSpan RestockDelay = TimeSpan.FromSeconds(3);

    /// <summary>Keeps them from taking up the backend when many people vote.</summary>
    private static readonly TimeSpan RestockPause = TimeSpan.FromSeconds(0.06);

    private static readonly NodePath LiveCompetitions = NodePath.Parse($"Default/{NodeNames.Live}/Comps");

    // Used only inside the backend's jobs, which run one at a time.
    private readonly Lazy<HouseContent> content;
    private readonly Lazy<HouseDuels> duels;

    private readonly Queue<NodePath> toRestock = [];
    private readonly Lock gate = new();
    private BackendHost backend = null!;
    private ITimer? restockTimer;

    /// <param name="contentFolder">The game's content; by default the copy beside the program.</param>
    /// <param name="seed">Makes their looks and votes repeatable.</param>
    public HousePlayers(string? contentFolder = null, int? seed = null)
    {
        content = new(() => new HouseContent(contentFolder ?? Path.Combine(AppContext.BaseDirectory, "content")));
        duels = new(() => new HouseDuels(content.Value, seed is { } chosen ? new Random(chosen) : new Random()));
    }

    /// <summary>Ends when every competition has been given its duels.</summary>
    public Task Settled { get; private set; } = Task.CompletedTask;

    public void Start(BackendHost backend)
    {
        this.backend = backend;
        restockTimer = backend.Time.CreateTimer(_ => _ = RestockNextAsync(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        backend.Committed += OnCommitted;
        backend.TookOver += () => Settled = Settled.IsCompleted ? SettleInAsync() : Settled;
        WatchTheClubs();
        Settled = SettleInAsync();
        WatchTheClock();
    }

    public void Dispose()
    {
        lock (gate)
        {
            restockTimer?.Dispose();
            clockTimer?.Dispose();
            answerTimer?.Dispose();
            restockTimer = clockTimer = answerTimer = null;
        }
    }

    [LoggerMessage(LogLevel.Error, "The house players could not act.")]
    private static partial void LogFailure(ILogger log, Exception error);

    /// <summary>Waiting entries get their votes before any client is served. Stocking then takes turns with the clients.</summary>
    private async Task SettleInAsync()
    {
        List<NodePath> competitions = [];
        await ActAsync(database =>
        {
            competitions = [.. duels.Value.CompetitionKeys.Select(LiveCompetitions.Child)];
            competitions.ForEach(competition => duels.Value.VoteOnWaitingEntries(database, competition));
        }).ConfigureAwait(false);

        foreach (var competition in competitions)
        {
            bool isBusy;
            do
            {
                isBusy = false;
                await ActAsync(database => isBusy = duels.Value.Restock(database, competition)).ConfigureAwait(false);
            }
            while (isBusy);
        }

        await StockWinningLooksAsync(competitions).ConfigureAwait(false);
        await SettleInClubsAsync().ConfigureAwait(false);
    }

    private void OnCommitted(IReadOnlyList<Change> changes)
    {
        foreach (var change in changes.Where(change => change.Path.Shard == DatabaseShard.Default && change.After.Exists))
        {
            if (change.Path.Keys is [_, "Comps", _, "A", var key] && !HousePlayer.Owns(key))
            {
                _ = ActAsync(database => duels.Value.VoteOn(database, change.Path));
            }
            else if (change.Path.Keys is [_, "Comps", _, "A", var id, "sc"] && HousePlayer.Owns(id) && HouseDuels.WasSeen(change.After))
            {
                RestockSoon(change.Path.Parent.Parent.Parent);
            }
        }
    }

    private void RestockSoon(NodePath competition)
    {
        lock (gate)
        {
            if (toRestock.Count == 0)
            {
                restockTimer?.Change(RestockDelay, Timeout.InfiniteTimeSpan);
            }

            if (!toRestock.Contains(competition))
            {
                toRestock.Enqueue(competition);
            }
        }
    }

    private async Task RestockNextAsync()
    {
        NodePath? competition;
        lock (gate)
        {
            if (!toRestock.TryDequeue(out competition))
            {
                return;
            }
        }

        var isBusy = false;
        await ActAsync(database => isBusy = duels.Value.Restock(database, competition)).ConfigureAwait(false);
        lock (gate)
        {
            if (isBusy)
            {
                RestockSoon(competition);
            }

            if (toRestock.Count > 0)
            {
                restockTimer?.Change(RestockPause, Timeout.InfiniteTimeSpan);
            }
        }
    }

    private async Task ActAsync(Action<IDatabase> work)
    {
        try
        {
            await backend.OperateAsync(work).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            // Work that is cut short by the backend's stopping, or by losing the database, is made up for afterwards.
            if (backend.IsRunning && error is not StorageException)
            {
                LogFailure(backend.Log, error);
            }
        }
    }
}
