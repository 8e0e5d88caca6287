using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

public class CompetitionVotingManagerSaveData : SaveData
{
    /// <summary>The server time from which the next batch is allowed, as decimal text.</summary>
    public string timer = "0";

    /// <summary>The likes that one vote gives.</summary>
    public int votingPower = 1;

    public bool onTrendsUnlocked;

    /// <summary>The votes of a round that she has not finished yet.</summary>
    public int votesInRound;
}
