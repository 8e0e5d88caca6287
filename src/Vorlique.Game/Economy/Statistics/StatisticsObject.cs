namespace Vorlique.Game.Economy;

/// <summary>One stored entry of the player's statistics.</summary>
public class StatisticsObject
{
    public string fileDatabaseID = "";
}

/// <summary>The player's lifetime figures in one competition.</summary>
public sealed class CompetitionStatisticsObject : StatisticsObject
{
    public int totalLikesGathered;
    public int totalTimesEntered;
    public int totalTimesWon;
    public int totalTimesCompleted;

    /// <summary>How many of them were duels with friends.</summary>
    public int totalFriendDuelsCompleted;

    public float starsHighScore;
}

public sealed class LeaderboardStatisticsObject : StatisticsObject
{
    public LeaderboardDuration duration;
    public int highscore;
}

public enum LeaderboardDuration
{
    Daily = 0,
    Weekly = 1,
    Monthly = 2,
}
