namespace Vorlique.Game.Economy;

/// <summary>A reward as a competition's description names it. Nothing is granted from it directly.</summary>
public sealed class Reward
{
    public RewardType type;
    public int amount;
    public int rewardedClothingObjectID;
}
