using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>The player's own record of one duel, from entering it until she has taken its rewards.</summary>
public class CompetitionEntrySaveData : SaveData
{
    /// <summary>The duel's key in the database: the player's user id, or for a friend duel the combined id of both.</summary>
    public string id = "";

    public CompetitionCompletionStatus status;

    /// <summary>The server time at which the wait began; skips move it back.</summary>
    public long entryTimestamp;

    /// <summary>As the competition's stood when she entered, before any halving. Older saves do not tell.</summary>
    public long fullDuration;

    public int skippedTimes;
    public bool doubleRewards;
    public bool halfDuration;
    public bool canSkip = true;
    public bool isFriendDuel;
    public List<string> competitorUIDS = [];
    public EntryFee? fee;
    public bool inProgressShown = true;

    /// <summary>The duel as last downloaded; it has no key until then.</summary>
    public CompetitionEntry loadedCompetitionEntry = new();

    /// <summary>The likes that her results show, however often she looks at them; -1 until she first does.</summary>
    public int shownLikes = -1;

    /// <summary>The look that she entered in, until the database is known to have taken the duel.</summary>
    public List<int> unconfirmedLook = [];

    /// <summary>The database has yet to take the duel, and may refuse it.</summary>
    public bool IsUnderway { get; set; }

    /// <summary>A copy that shares the downloaded duel.</summary>
    public CompetitionEntrySaveData Copy()
    {
        var copy = (CompetitionEntrySaveData)MemberwiseClone();
        copy.competitorUIDS = [.. competitorUIDS];
        return copy;
    }

    public void Reset()
    {
        (id, status, entryTimestamp, fullDuration, skippedTimes) = ("", CompetitionCompletionStatus.None, 0, 0, 0);
        (doubleRewards, halfDuration, isFriendDuel) = (false, false, false);
        (canSkip, inProgressShown) = (true, true);
        (competitorUIDS, fee, loadedCompetitionEntry, unconfirmedLook, shownLikes) = ([], null, new CompetitionEntry(), [], -1);
    }
}
