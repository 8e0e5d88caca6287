using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>An amount of a currency. It keeps no record, so every grant pays again.</summary>
public class CurrencyReward : BaseReward, IRewardable
{
    public CurrencyReward()
    {
    }

    public CurrencyReward(RewardType type, int amount) => (Type, Amount) = (type, amount);

    public int Amount { get; set; }

    public virtual Picture? Visual => Type.Icon();

    public void OverrideAmount(int amount) => Amount = amount;

    public override void GiveRewardToPlayer() => Wallet.Of(Type)?.Add(Amount);

    public void Reward() => GiveRewardToPlayer();

    public virtual bool IsOwned() => false;
}
