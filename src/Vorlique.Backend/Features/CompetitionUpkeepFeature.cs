/*
 * Keeps each competition's lists short through two timed jobs, and holds back a duel while a mark
 * or a friend's marker shows that its result is awaited. The trigger sets the mark when a duel is
 * stored under a player's id and clears it when that entry goes. Forget only notes the account
 * under Departed; the hourly job then removes its entries, and the note after them.
 */
namespace Vorlique.Backend;

/// <summary>Keeps the competitions' lists from growing for ever, without taking a result from anyone who has yet to collect it.</summary>
internal sealed class CompetitionUpkeepFeature : Feature
{
    private const string Competition = "Default/{mode}/Comps/{competition}";
    private const long KeptMilliseconds = 30 * TimeSpan.MillisecondsPerDay;

    /// <summary>The newest ended duels stay whatever their age: the winning looks come from them.</summary>
    private const int NewestKept = 50;

    private const int PoolSize = 1000;

    private static readonly PathPattern Ended = $"{Competition}/S/{{id}}";

    /// <summary>
    /// A client can only remove its own mark; AwaitCollection sets it.
    /// </summary>
    public override IEnumerable<Rule> Rules =>
        [new("Default/{mode}/Players/{uid}/uncollected/{competition}", Write: client => client.IsOwner && client.IsRemoval)
        {
            End = End.WithRecord,
        }];

    /// <summary>
    /// Trim goes by ts here, and a query in an order without an index is refused.
    /// </summary>
    public override IEnumerable<ChildIndex> Indexes => [new($"{Competition}/I", "ts")];

    public override IEnumerable<Trigger> Triggers => [new(Ended, AwaitCollection)];

    public override IEnumerable<TimedJob> Jobs =>
    [
        new("Prune competitions", TimeSpan.FromDays(1), run => run.Nodes(Competition).SelectMany(competition => Prune(run, competition))),
        new("Remove entries of deleted accounts", TimeSpan.FromHours(1), RemoveLeftBehind),
    ];

    /// <summary>She may have entered everywhere, and removing that at once would hold up everybody.</summary>
    public override void Forget(IDatabase database, string mode, string userId) =>
        database.Write(NodePath.Parse($"Default/{mode}/Departed/{userId}"), true);

    /// <summary>
    /// Each node gets its own action. With two competitions that makes six entries and then the
    /// note, which must stay last: without it a later run would not know what is left to remove.
    /// </summary>
    private static IEnumerable<Action<IDatabase>> RemoveLeftBehind(JobRun run) =>
        from departed in run.Nodes("Default/{mode}/Departed/{uid}")
        let entries = run.Nodes(Competition).SelectMany(competition => "ASI".Select(list => competition.Child($"{list}/{departed.Key}")))
        from node in entries.Append(departed)
        select new Action<IDatabase>(database => database.Prune(node));

    /// <summary>A game stores a duel as its results open, and removes this mark once the player has had her prizes.</summary>
    private static void AwaitCollection(Change entry, IDatabase database)
    {
        if (AccountService.IsUserId(entry.Path.Key) && !HousePlayer.Owns(entry.Path.Key))
        {
            database.Write(MarkOf(entry.Path), entry.After.Exists ? true : DataValue.Missing);
        }
    }

    /// <summary>
    /// Ancestor(1) is the mode node, so Default/m/Comps/7/S/u gives
    /// Default/m/Players/u/uncollected/7.
    /// </summary>
    private static NodePath MarkOf(NodePath entry) =>
        entry.Ancestor(1).Child($"Players/{entry.Key}/uncollected/{Ended.KeyOf("competition", entry)}");

    private static IEnumerable<Action<IDatabase>> Prune(JobRun run, NodePath competition)
    {
        var (running, ended) = (competition.Child("A"), competition.Child("S"));
        var monthAgo = run.Database.Now - KeptMilliseconds;
        var newest = run.Database.Keys(ended, new Selection("ts", Limit: NewestKept, FromEnd: true)).ToHashSet();
        return run.ForEach(ended, (database, entry) => PruneIf(!newest.Contains(entry.Key), database, entry))
            .Concat(run.ForEach(running, (database, entry) => PruneIf(FriendDuel.IsJoinedId(entry.Key), database, entry)))
            .Concat(run.Trim(competition.Child("I"), PoolSize, "ts"));

        void PruneIf(bool mayGo, IDatabase database, NodePath entry)
        {
            // An entry without a ts stays, since a comparison with null is false. The check that
            // reads markers comes last, only for entries old enough to go.
            if (mayGo && !HousePlayer.Owns(entry.Key) && database.Read(entry.Child("ts")).Integer < monthAgo && !IsAwaited(database, entry))
            {
                database.Prune(entry);
            }
        }
    }

    /// <summary>
    /// At needs one of the two players, so the key's first half is passed, and Reversed asks for
    /// the other. Where At gives null, the mark decides.
    /// </summary>
    private static bool IsAwaited(IDatabaseReader database, NodePath entry) =>
        FriendDuel.IsJoinedId(entry.Key) && FriendDuel.At(entry, entry.Key[..Limits.UserIdLength]) is { } duel
            ? duel.FriendAwaitsResult(database) || duel.Reversed.FriendAwaitsResult(database)
            : database.Exists(MarkOf(entry));
}
