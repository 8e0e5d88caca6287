using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>One reward slot of a level, which remembers whether it was claimed. Its callers check that the level is reached.</summary>
public sealed class LevelRewardObject(int id, LevelReward reward) : IIdentifiable, IRewardable
{
    private readonly SavedRecord<LevelRewardObjectSaveData> record = new(Invariant($"{id}"));

    public int Id => id;

    public LevelReward LevelReward => reward;

    public bool IsClaimed => record.Data.isClaimed;

    public Picture? Visual => null;

    /// <summary>Always none; the slot's kind is that of its <see cref="LevelReward"/>.</summary>
    public RewardType RewardType => RewardType.None;

    public bool IsOwned() => IsClaimed;

    public void Reward()
    {
        if (!IsClaimed)
        {
            record.Change(data => data.isClaimed = true);
            reward.GiveRewardToPlayer();
            EventManager.RewardClaimed(this);
        }
    }

    public void Sell() => record.Change(data => data.isClaimed = false);

    internal void RestoreLastingUnlock()
    {
        if (IsClaimed && reward.IsLasting)
        {
            reward.GiveRewardToPlayer();
        }
    }
}
