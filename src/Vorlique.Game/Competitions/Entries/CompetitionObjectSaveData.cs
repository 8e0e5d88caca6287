using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>The player's state in one competition.</summary>
public class CompetitionObjectSaveData : SaveData
{
    // Older saves hold their single entry in these seven fields.
    public CompetitionCompletionStatus status;
    public long entryTimestamp;
    public CompetitionEntry? loadedLocalUserCompetitionEntry = new();
    public int skippedTimes;
    public bool skippedTimeByWatchingAd;
    public bool doubleRewards;
    public bool halfDuration;

    /// <summary>The opponents drawn for the entry that is being prepared.</summary>
    public List<CompetitionUserData> loadedUsers = [];

    /// <summary>The entry price is paid and no entry has used it yet.</summary>
    public bool isBought;

    /// <summary>What was paid then. Older saves do not tell.</summary>
    public EntryFee? fee;

    public bool notificationShown;

    /// <summary>The clothes in which she has won prizes here. Older saves hold those of the last one, with its accessories.</summary>
    public List<int>? wonIn;
    public List<CompetitionEntrySaveData> entries = [];

    /// <summary>Turns the single entry of an older save into a record under the player's id, and tells whether there was one.</summary>
    public bool MoveOldLayout(string userId)
    {
        entries ??= [];

        // Every competition is asked in every frame, so this captures no variable, which would allocate.
        if (status == CompetitionCompletionStatus.None || userId == "" || entries.Select(entry => entry.id).Contains(userId))
        {
            return false;
        }

        entries.Add(new CompetitionEntrySaveData
        {
            id = userId,
            status = status,
            entryTimestamp = entryTimestamp,
            skippedTimes = skippedTimes,
            doubleRewards = doubleRewards,
            halfDuration = halfDuration,
            loadedCompetitionEntry = loadedLocalUserCompetitionEntry ?? new CompetitionEntry(),
        });
        (status, entryTimestamp, loadedLocalUserCompetitionEntry) = (CompetitionCompletionStatus.None, 0, null);
        (skippedTimes, doubleRewards, halfDuration) = (0, false, false);
        return true;
    }
}
