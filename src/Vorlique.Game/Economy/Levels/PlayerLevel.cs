namespace Vorlique.Game.Economy;

/// <summary>One row of the level table.</summary>
/// <param name="ScoreRequired">The stars between the level before and this one.</param>
/// <param name="Cheer">What the popup says of her when she has reached it.</param>
public sealed record PlayerLevel(
    int LevelID, int ScoreRequired, string Cheer, LevelRewardObject? FreeTierReward, LevelRewardObject? PremiumTierReward)
{
    /// <summary>The free slot, then the premium one. Every player may claim both.</summary>
    public IEnumerable<LevelRewardObject> Rewards => new[] { FreeTierReward, PremiumTierReward }.OfType<LevelRewardObject>();
}
