using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>The streak and the special offers. Days are numbers of local calendar days.</summary>
public sealed class DailyRewardSettingsSaveData : SaveData
{
    public int absoluteLastLoginDay;
    public int absoluteLastRewardClaimedDay;

    /// <summary>The index of today's box; -1 on the day a streak is given up.</summary>
    public int consecutivePlayedDays;

    /// <summary>The last visit before one on any but the next day, which may come from a wrong clock; 0 for none.</summary>
    public int dayBeforeLeap;

    /// <summary>The index of that day's box.</summary>
    public int playedDaysBeforeLeap;

    public int absoluteDayWhenLastCompetitionRewardWasAssigned;
    public int previousRewardsMissedCount;
    public bool unlocked;
    public bool commitedToDailyReward = true;
    public bool refusedToCommit;
    public List<int> rewardsMissed = [];

    /// <summary>The indices of the streak's boxes that she left unopened on days when she played.</summary>
    public List<int> boxesLeft = [];
    public List<DynamicallyAssignedCompetitionReward> currentlyAssignedCompetitionRewards = [];

    /// <summary>Days whose box was taken before the clock was set back. They give no second one.</summary>
    public List<int> daysClaimedAhead = [];

    /// <summary>The index of a box of which an advertisement has paid for one more envelope; -1 for none.</summary>
    public int boxToReopen = -1;

    /// <summary>The places in that box whose envelopes she has opened.</summary>
    public List<int> openedEnvelopes = [];
}

/// <summary>A special offer: a clothing item put on a competition as an extra prize.</summary>
public sealed class DynamicallyAssignedCompetitionReward
{
    public int competitionID = -1;
    public int rewardID = -1;
    public int absoluteEntryDay;

    /// <summary>The player has followed its notice or entered the competition.</summary>
    public bool noticed;
}
