namespace Vorlique.Services;

/// <summary>What a listener hears: a snapshot, or else the error that ended the listener.</summary>
public sealed record DatabaseEventArgs(DataSnapshot? Snapshot, DatabaseException? Error)
{
    /// <summary>
    /// Nobody is known to have deleted the removed child: it left the query's limit, or the backend pruned it. For what went while the
    /// connection was down, only a <see cref="ListFollower"/> can tell for certain.
    /// </summary>
    public bool SlidOut { get; init; }
}
