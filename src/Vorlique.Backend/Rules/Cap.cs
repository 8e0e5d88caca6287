namespace Vorlique.Backend;

/// <summary>Refuses a client's write that would give one of these lists more children than this. Functions are not held to it.</summary>
public sealed record Cap(PathPattern Lists, int MaxChildren);

/// <summary>
/// Holds each account to a rate of writes to these nodes, removals aside. Like all limits on time it applies on a server only: the
/// backend inside a game trusts its one player.
/// </summary>
public sealed record Pace(PathPattern Nodes, Rate Rate);
