using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>One spin that is paid for. Its prize is handed over with ceremony, or quietly when the player leaves first.</summary>
public sealed class WheelSpin
{
    private const float SecondsBeforePayout = 1.5f;

    private readonly WheelPrizeManager manager;
    private readonly Payout payout;
    private int? segment;
    private WheelReward? prize;

    public WheelSpin(WheelPrizeManager manager)
    {
        this.manager = manager;
        payout = manager.Node.Add(new Payout(() => DrawRewards().ForEach(reward => reward.Reward())));
    }

    /// <summary>The winning segment, decided when it is first asked for.</summary>
    public int Segment => segment ??= manager.GetPrizeToGet();

    /// <summary>What that segment held when this was first asked; a later layout does not change it.</summary>
    public WheelReward Prize => prize ??= Winner.Reward;

    private WheelPrize Winner => manager.WheelPrizes[Segment];

    public IEnumerable<Wait> PrizeWon()
    {
        var type = Prize.Type;
        yield return Wait.Seconds(SecondsBeforePayout);
        if (type.IsCurrency())
        {
            payout.Pay();
            CurrencyEffect.CreateEffect(type, Winner.Icon);
            SoundManager.Instance.Play(Sound.Reward);
        }
        else if (payout.TryWaive())
        {
            SoundManager.Instance.Play(Sound.WheelRewardAppear);
            var rewards = DrawRewards();
            RewardsPopup.Present("Congratulations!", rewards, popup => Describe(popup, rewards), () => RewardCollected(rewards));
        }

        payout.Remove();
    }

    private static void Describe(RewardsPopup popup, List<IRewardable> rewards)
    {
        (var what, popup.FinishSound) = rewards switch
        {
            [ClothingCategoryObject] => ("an exclusive clothes pack", Sound.WheelRewardClothesPack),
            [ClothingObject] => ("a fabulous clothing item", Sound.None),
            [ClothingObject, ..] => ("a fabulous selection of clothes", Sound.WheelRewardClothes),
            _ => ("a fabulous prize", Sound.None),
        };
        popup.SetBodyText($"The wheel of fortune has revealed {what} for You!");
        popup.SetHeight(rewards is [ClothingCategoryObject] ? 1115 : 1000);
    }

    // Clothes that ran out since the layout are made up for with the tier's first prize.
    private List<IRewardable> DrawRewards()
    {
        if (!Prize.Type.IsCurrency() && WheelClothes.Draw(Winner.Tier, Prize.Type) is { Count: > 0 } clothes)
        {
            return clothes;
        }

        var currency = Prize.Type.IsCurrency() ? Prize : WheelTable.Instance.Prizes[Winner.Tier][0];
        return [new CurrencyReward(currency.Type, currency.Amount)];
    }

    private void RewardCollected(List<IRewardable> rewards)
    {
        ToastSystem.Show(rewards switch
        {
            [ClothingCategoryObject pack] => $"{pack.DisplayName} pack unlocked!",
            [ClothingObject] => "New item unlocked!",
            [ClothingObject, ..] => "New items unlocked!",
            _ => "Claimed!",
        });
        if (!WheelClothes.CanGive(Winner.Tier, Prize.Type))
        {
            manager.SetupWheelPrizes();
        }
    }
}
