/*
 * Carries one spin from its result to its reward. The constructor settles the segment, the prize
 * and the payout in that order, as each step reads the one before. PrizeWon runs once the wheel
 * has stopped: currency is paid on the spot with an effect and a toast, while anything else goes
 * to a popup that calls back to Describe for its text and to RewardCollected at the end.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>One spin that is paid for. It is won from the start; the prize is handed over with ceremony, unless the player leaves first.</summary>
public sealed class WheelSpin
{
    private const float SecondsBeforePayout = 1.5f;

    private readonly WheelPrizeManager manager;
    private readonly Payout payout;

    public WheelSpin(WheelPrizeManager manager)
    {
        this.manager = manager;
        Segment = manager.GetPrizeToGet();
        // WheelReward is a struct, so this is a copy, and a later layout of the wheel does not
        // alter what was won.
        Prize = Winner.Reward;
        payout = new Payout(DrawRewards());
    }

    /// <summary>The winning segment.</summary>
    public int Segment { get; }

    public WheelReward Prize { get; }

    private WheelPrize Winner => manager.WheelPrizes[Segment];

    public IEnumerable<Wait> PrizeWon()
    {
        yield return Wait.Seconds(SecondsBeforePayout);
        // Goes by the prize shown on the segment, not by what was drawn, so currency that replaces
        // missing clothes is still presented in the popup.
        if (Prize.Type.IsCurrency())
        {
            payout.Pay();
            CurrencyEffect.CreateEffect(Prize.Type, Winner.Icon);
            SoundManager.Instance.Play(Sound.Reward);
            ToastSystem.Show($"You won {Prize.Type.Counted(Prize.Amount).ToLowerInvariant()}!", Winner.Node.WorldPosition);
        }
        else
        {
            SoundManager.Instance.Play(Sound.WheelRewardAppear);
            RewardsPopup.Present("Congratulations!", payout, Describe, RewardCollected);
        }
    }

    private void Describe(RewardsPopup popup)
    {
        (var what, popup.FinishSound) = payout.Rewards switch
        {
            [ClothingCategoryObject] => ("an exclusive clothes pack", Sound.WheelRewardClothesPack),
            [ClothingObject] => ("a fabulous clothing item", Sound.None),
            [ClothingObject, ..] => ("a fabulous selection of clothes", Sound.WheelRewardClothes),
            _ => ("a fabulous prize", Sound.None),
        };
        popup.SetBodyText($"The wheel of fortune has revealed {what} for You!");
        popup.SetHeight(payout.Rewards is [ClothingCategoryObject] ? 1115 : 1000);
    }

    // Clothes that ran out since the layout are made up for with the tier's first prize.
    private List<IRewardable> DrawRewards()
    {
        // The pattern fails for null as well as for an empty list, and both lead to the currency
        // below.
        if (!Prize.Type.IsCurrency() && WheelClothes.Draw(Winner.Tier, Prize.Type) is { Count: > 0 } clothes)
        {
            return clothes;
        }

        var currency = Prize.Type.IsCurrency() ? Prize : WheelTable.Instance.Prizes[Winner.Tier][0];
        return [new CurrencyReward(currency.Type, currency.Amount)];
    }

    private void RewardCollected()
    {
        ToastSystem.Show(payout.Rewards switch
        {
            [ClothingCategoryObject pack] => $"{pack.DisplayName} pack unlocked!",
            [ClothingObject] => "New item unlocked!",
            [ClothingObject, ..] => "New items unlocked!",
            _ => "Claimed!",
        });
        // When that was the last of such clothes, the wheel is laid out again so that it stops
        // offering them.
        if (!WheelClothes.CanGive(Winner.Tier, Prize.Type))
        {
            manager.SetupWheelPrizes();
        }
    }
}
