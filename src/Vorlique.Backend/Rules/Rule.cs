namespace Vorlique.Backend;

/// <summary>
/// One row of a feature's access table; what no row grants is denied. The right to read covers everything below the node. The
/// right to write covers that very node only, so a rule always sees the whole value it has to judge.
/// </summary>
public sealed record Rule(PathPattern Nodes, Func<ReadAccess, bool>? Read = null, Func<WriteAccess, bool>? Write = null);

/// <summary>Who asks for which node.</summary>
/// <param name="UserId">Null before sign-in.</param>
public abstract record Access(IDatabaseReader Database, PathPattern Pattern, NodePath Path, string? UserId)
{
    public bool IsSignedIn => UserId is not null;

    /// <summary>The client is the player whose id stands for {uid}.</summary>
    public bool IsOwner => this["uid"] == UserId;

    /// <summary>The key that stands for a name of the rule's pattern.</summary>
    public string this[string name] => Pattern.KeyOf(name, Path);
}

public sealed record ReadAccess(IDatabaseReader Database, PathPattern Pattern, NodePath Path, string? UserId, Selection Selection)
    : Access(Database, Pattern, Path, UserId);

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
