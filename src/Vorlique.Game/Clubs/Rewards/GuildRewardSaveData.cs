using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public class GuildRewardSaveData : SaveData
{
    /// <summary>The claim key of every season prize that was paid.</summary>
    public List<string> rewardsCollected = [];

    /// <summary>The claim key of every prize that waits in her club, a colon, and what it pays.</summary>
    public List<string> rewardsWaiting = [];

    /// <summary>The club that may still owe her prizes if she is put out; empty once she has left it or been paid.</summary>
    public string club = "";
}
