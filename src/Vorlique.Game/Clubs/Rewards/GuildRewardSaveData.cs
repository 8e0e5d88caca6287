using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public class GuildRewardSaveData : SaveData
{
    /// <summary>The claim key of every season prize that was paid.</summary>
    public List<string> rewardsCollected = [];

    /// <summary>The claim key of every prize that waits for her, a colon, and what it pays.</summary>
    public List<string> rewardsWaiting = [];

    /// <summary>The club that may owe her more than that once she is out of it; empty when it has been asked.</summary>
    public string club = "";
}
