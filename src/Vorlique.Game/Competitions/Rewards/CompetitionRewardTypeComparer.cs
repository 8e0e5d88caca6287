namespace Vorlique.Game.Competition;

/// <summary>Takes two rewards for equal when they grant the same thing, whatever the amounts.</summary>
public sealed class CompetitionRewardTypeComparer : IEqualityComparer<CompetitionReward>
{
    public static CompetitionRewardTypeComparer Instance { get; } = new();

    public bool Equals(CompetitionReward? x, CompetitionReward? y) => x?.Type == y?.Type && x?.RewardedObject == y?.RewardedObject;

    public int GetHashCode(CompetitionReward reward) => HashCode.Combine(reward.Type, reward.RewardedObject);
}
