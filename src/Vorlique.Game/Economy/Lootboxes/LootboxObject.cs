using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>A box of possible rewards. Its subclasses say how it is opened.</summary>
/// <param name="look">Names its pictures under <c>art/economy/boxes</c>.</param>
public class LootboxObject<T>(string look, IReadOnlyList<T> rewards) : IRewardable
    where T : CurrencyReward
{
    public event Action? OnLootboxClaimFinalized;

    public List<T> Rewards => [.. rewards];

    public Picture? Visual { get; } = EconomyArt.Load($"boxes/{look}");

    public Picture Lid { get; } = EconomyArt.Load($"boxes/{look}-lid");

    public RewardType RewardType => rewards.Count > 0 ? rewards[0].RewardType : RewardType.None;

    public virtual void Reward()
    {
    }

    public virtual bool IsOwned() => true;

    protected void FinalizeClaim() => OnLootboxClaimFinalized?.Invoke();
}
