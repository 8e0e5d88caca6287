/*
 * Shows one clothing pack, sells it for currency and leads to its clothes. Setup stores the pack
 * and refreshes the card through Show. A tap hands the pack's clothes to the filter and then
 * switches the panel, whether or not the pack is owned.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>A pack's card. A tap opens the wardrobe on its clothes.</summary>
public sealed class ClothingCategoryContentButton : ShelfCard<ClothingCategoryObject>
{
    private readonly Node premiumIndicator = Marker("Premium", Icons.Crown, Theme.DeepGold, 64);
    private readonly Node newIndicator = Kit.Badge("NEW");
    private ClothingCategoryObject pack = null!;

    public static Node Build()
    {
        var card = new ClothingCategoryContentButton();
        return card.Build(440, ButtonKind.Other, card.premiumIndicator, card.newIndicator);
    }

    /// <summary>What the button says that buys a pack; null when there is nothing to buy.</summary>
    public static string? OfferOf(ClothingCategoryObject? pack) => pack?.Price.ContentLock == ContentLockType.Bucks && !pack.IsOwned()
        ? Invariant($"Unlock for <sprite=0, color={Colors.White}>{pack.PriceNow()}")
        : null;

    public override void Setup(ClothingCategoryObject thing)
    {
        pack = thing;
        Show(pack.DisplayName, pack.Sprite);
    }

    public override void DisplayButtonLock()
    {
        // Both markers are set on each refresh, as a reused card still carries the state of its
        // last pack.
        premiumIndicator.Active = pack.Price.IsPremium;
        newIndicator.Active = pack is { ShowNewIndicator: true, ViewedTimes: 0 };
        // OfferOf gives null for an owned pack and for one not locked by Bucks, so the note takes
        // the button's place.
        ShowLock(pack.IsOwned(), pack.IsOwned() ? "In your wardrobe" : "Locked", OfferOf(pack), Icons.Buck);
    }

    public override void InvokeActionOnClick()
    {
        // Without a scroller, or during a transition, the tap does nothing and does not count as a
        // view.
        if (PanelScroller.Instance is { InTransition: false } scroller)
        {
            ClothingObjectFilterHelper.SetAvailableClothes(pack.Clothes);
            scroller.SwitchPickerPanel(new PickerPanelOptions(PickerPanelType.ClothingPackClothes));
            // The first view takes the count from 0 to 1, which hides the NEW badge from the next
            // DisplayButtonLock on.
            pack.ViewedTimes++;
        }
    }

    public override void OnBottomBuyButtonClicked() => IBuyableObjectHelper.TryBuyIBuyableForCurrency(pack, HandleBuySuccessFailure);

    protected override void HandleBuySuccessFailure(bool success)
    {
        base.HandleBuySuccessFailure(success);
        PurchaseNotice.Celebrate(success, pack);
    }
}
