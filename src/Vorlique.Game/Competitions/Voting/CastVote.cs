using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

/// <summary>What the player adds to a count of a duel, to which others add as well.</summary>
public sealed class CastVote : Outgoing
{
    /// <summary>The count's path below the competitions.</summary>
    public string count = "";
    public int more;
    public long seen;

    public override string Lane => count;

    /// <summary>A vote pays at once, so her other devices must know of it first. One upload serves a round.</summary>
    public override double Patience => 30;

    public override Task Send() => MultiplayerController.GetDatabaseReference(DatabaseShard.Default, $"Comps/{count}")
        .Once(id).RunTransactionAsync(now => now + more, seen);
}
