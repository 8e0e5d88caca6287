using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public class GuildRewardSaveData : SaveData
{
    /// <summary>The claim key of every season prize that was paid.</summary>
    public List<string> rewardsCollected = [];
}
