using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The ways of getting something that the player does not own. Each tells its callback whether it was bought.</summary>
public static class IBuyableObjectHelper
{
    /// <summary>What it costs now, anywhere. What the daily sale gives for an advertisement keeps its price outside the shop.</summary>
    public static int PriceNow(this IBuyable buyable) => ItemDiscountSystem.OfferOf(buyable)?.DiscountedPrice ?? buyable.Price.Amount;

    public static void TryBuyIBuyableForCurrency(IBuyable buyable, Action<bool>? successCallback = null)
    {
        var bought = Wallet.Of(buyable.Price.ContentLock) is { Currency: not RewardType.Tokens } wallet
            && wallet.TryPay(buyable.PriceNow());
        if (bought)
        {
            buyable.Buy();
        }

        successCallback?.Invoke(bought);
    }

    public static void TryBuyIBuyableForAd(IBuyable buyable, Action<bool>? successCallback = null, string? overridenAdLocation = null)
    {
        var location = string.IsNullOrEmpty(overridenAdLocation) ? buyable.GetDefiningString() : overridenAdLocation;
        if (!RewardedAd.Show(Ads.AdLocation.KEYWORD_DRESS_UP_ITEM, location, onReported: Claim))
        {
            AlertPopup.Show("Oops!", RewardedAd.NoAdsText);
            successCallback?.Invoke(false);
        }

        void Claim(bool success)
        {
            if (success)
            {
                buyable.Buy();
            }

            successCallback?.Invoke(success);
        }
    }

    /// <summary>Leaves for the level screen, at the reward that gives the item. The callback hears only of a refusal.</summary>
    public static void TryHandleUnclaimedLevelingReward(IBuyable buyable, Action<bool>? successCallback = null)
    {
        if (buyable.Price.ContentLock != ContentLockType.LevelingReward || Transition.IsBusy)
        {
            successCallback?.Invoke(false);
        }
        else if (buyable is IRewardable rewardable)
        {
            PlayerLevelRewardsScene.FocusedRewardable = SlotForColoursOf(buyable) ?? rewardable;
            Transition.LoadScene(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        }
    }

    public static int GetDiscountedPrice(float originalPrice, float discountPercent) =>
        Maths.RoundToInt((1 - discountPercent) * originalPrice);

    public static int GetDiscountPercentage(int originalPrice, int discountedPrice) =>
        originalPrice == 0 ? 0 : Maths.RoundToInt((1 - discountedPrice / (float)originalPrice) * 100);

    private static LevelRewardObject? SlotForColoursOf(IBuyable buyable) =>
        buyable is ClothingObject { IsAlternative: true } item ? PlayerLevelSystem.ColourRewardOf(item.ExternalType) : null;
}
