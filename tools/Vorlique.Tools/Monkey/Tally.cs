using Vorlique.Game.Core;

namespace Vorlique.Tools;

/// <summary>Compares at quiet moments what a player has done with what has been counted of it.</summary>
internal sealed class Tally(Player player, Refusals backend)
{
    /// <summary>A vote may wait half a minute for the others of its round.</summary>
    private const double LongestAnswer = 50;

    private (string UserId, int Entries, int Votes)? last;

    /// <summary>For what lets a count go astray honestly: no connection, a crash, a short cut.</summary>
    public void BeginAnew() => last = null;

    /// <summary>Throws if an entry or a vote has got lost since the last call.</summary>
    public void Check()
    {
        if (player.Get(Ties.Take) is not { Id: var userId } || player.Scene == SceneNames.VOTE_SCENE_NAME)
        {
            last = null;
            return;
        }

        if (last is var (knownId, entries, votes) && knownId == userId)
        {
            Require(() => Entries() >= entries, "An entry does not count among her lifetime entries.");
            Require(() => Votes(userId) >= votes, "Votes that she has cast were never sent.");
        }

        last = (userId, Entries(), Votes(userId));
    }

    private int Entries() => player.Get(() => Dues.EntriesToSpare);

    private int Votes(string userId) => backend.VotesOf(userId) - player.Get(() => Dues.VotesCast);

    private void Require(Func<bool> holds, string complaint)
    {
        if (!player.World.RunUntil(holds, LongestAnswer))
        {
            throw new PlayException(complaint);
        }
    }
}
