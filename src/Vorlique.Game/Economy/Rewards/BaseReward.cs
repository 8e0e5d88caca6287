namespace Vorlique.Game.Economy;

/// <summary>The root of the reward classes: a kind, and a grant that subclasses widen.</summary>
public class BaseReward
{
    public RewardType Type { get; set; }

    public virtual RewardType RewardType => Type;

    public virtual void GiveRewardToPlayer()
    {
    }
}
