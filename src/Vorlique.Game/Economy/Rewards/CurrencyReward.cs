using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>An amount of a currency. It keeps no record, so every grant pays again.</summary>
public class CurrencyReward : BaseReward, IRewardable
{
    public CurrencyReward()
    {
    }

    public CurrencyReward(RewardType type, int amount) => (Type, Amount) = (type, amount);

    public int Amount { get; set; }

    /// <summary>The amount as screens show it.</summary>
    public string AmountText => Invariant($"{Amount}");

    /// <summary>Whether an amount of its kind gives anything. Content may promise no others.</summary>
    public bool Pays => Amount > 0 && Grant is not null;

    public virtual Picture? Visual => Type.Icon() ?? Type.Illustration();

    private Action<int>? Grant => Wallet.Of(Type) is { } wallet ? wallet.Add : null;

    public void OverrideAmount(int amount) => Amount = amount;

    public override void GiveRewardToPlayer() => Grant?.Invoke(Amount);

    public void Reward() => GiveRewardToPlayer();

    public virtual bool IsOwned() => false;
}
