namespace Vorlique.Backend;

/// <summary>
/// One row of a feature's access table: what the game does with these nodes, and who may do it. It covers the very nodes, neither what
/// lies above nor what lies below them, and what no row grants is denied.
/// </summary>
/// <param name="Read">Who may read the node once.</param>
/// <param name="Listen">Who may listen to it, and also read it. The backend then works for her at each change.</param>
/// <param name="Follow">Who may follow it as a list, and also read it. The backend keeps a journal of what comes and goes.</param>
/// <param name="Write">Who may replace it with this value. With a right to read, she may also exchange it.</param>
public sealed record Rule(
    PathPattern Nodes,
    Func<Access, bool>? Read = null,
    Func<Access, bool>? Listen = null,
    Func<Access, bool>? Follow = null,
    Func<WriteAccess, bool>? Write = null)
{
    /// <summary>What of it may be read or heard: these selections, for a read also with a lower limit.</summary>
    public IReadOnlyList<Selection> Selections { get; init; } = [Selection.Whole];

    /// <summary>
    /// Holds each account to a rate of writes, removals aside; by default to that of somebody who taps. Like all limits on time it applies
    /// on a server only: the backend inside a game trusts its one player. Null is for what no listener and no function hears of.
    /// </summary>
    public Rate? Pace { get; init; } = new(Burst: 100, PerSecond: 1);

    /// <summary>A write is refused that would give the list it adds to more children than this. Functions are not held to it.</summary>
    public int? MaxSiblings { get; init; }

    /// <summary>What becomes of the node when its writer does not care for it.</summary>
    public End? End { get; init; }

    /// <param name="sharesWork">A change is worked out once for all who hear the same, so they may not differ in their limits.</param>
    public bool Offers(Selection wanted, bool sharesWork) => Selections.Any(offer =>
        (wanted.OrderBy, wanted.FromEnd) == (offer.OrderBy, offer.FromEnd)
        && (wanted.Limit == offer.Limit || (!sharesWork && wanted.Limit < offer.Limit))
        && (wanted.StartAt is null || offer.StartAt is not null));
}

/// <summary>How a node that a client has written ends, so that nothing stays for good.</summary>
public enum End
{
    /// <summary>A function takes it away in the same step.</summary>
    AtOnce,

    /// <summary>It goes with the connection that wrote it.</summary>
    WithConnection,

    /// <summary>It goes with its writer's account, which has one such node, or one for each competition.</summary>
    WithAccount,

    /// <summary>It is a leaf of a record that is there already, and goes with that.</summary>
    WithRecord,

    /// <summary>The feature keeps only the newest.</summary>
    WhenOld,
}

/// <summary>Who asks for which node.</summary>
/// <param name="UserId">Null before sign-in.</param>
public record Access(IDatabaseReader Database, PathPattern Pattern, NodePath Path, string? UserId)
{
    public bool IsSignedIn => UserId is not null;

    /// <summary>The client is the player whose id stands for {uid}.</summary>
    public bool IsOwner => this["uid"] == UserId;

    /// <summary>The key that stands for a name of the rule's pattern.</summary>
    public string this[string name] => Pattern.KeyOf(name, Path);
}

/// <param name="After">The value as the client sent it, with any server-time placeholder still in it.</param>
public sealed record WriteAccess(
    IDatabaseReader Database, PathPattern Pattern, NodePath Path, string? UserId, Lazy<DataValue> Stored, DataValue After)
    : Access(Database, Pattern, Path, UserId)
{
    /// <summary>Read only when a rule asks, so that refusing a stranger costs nothing.</summary>
    public DataValue Before => Stored.Value;

    public bool IsRemoval => !After.Exists;

    public bool IsServerTime => After.Kind == DataKind.ServerTime;

    /// <summary>By how much the write raises an integer leaf, a missing one counting as 0; null when it writes no integer.</summary>
    public Int128? Increase => (Int128?)After.Integer - (Before.Integer ?? 0);
}
