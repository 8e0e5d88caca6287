using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The shop's tab. Its badge announces new offers until the player has looked at them.</summary>
public sealed class BottomMenuPremiumNavigationView() : BottomMenuBaseNavigationView("Shop", Icons.Bag)
{
    private static readonly SavedRecord<BoolSaveData> OffersSeen = new("OffersNotificationDisabled");

    public override bool InFocus() => IsOpen(PopupNames.IAP_SHOP_POPUP_NAME);

    public override void OnButtonClick() => TogglePopup(PopupNames.IAP_SHOP_POPUP_NAME, withBackdrop: false);

    public override void Setup()
    {
        base.Setup();
        var hasSale = ItemDiscountSystem.CurrentDiscountedItems.Count >= DiscountDraw.OfferCount;
        NotificationIndicator.Node.Active = hasSale && !OffersSeen.Data.value && !InFocus();
    }

    /// <summary>Makes the badge due again. Offers are also drawn while no tab bar is on screen.</summary>
    internal static void AnnounceOffers()
    {
        OffersSeen.Change(seen => seen.value = false);
        Stage.Find<BottomMenuPremiumNavigationView>()?.Setup();
    }

    protected override void OnPopupOpenedStateChanged(Popup popup, bool opened)
    {
        if (popup.PopupName == PopupNames.IAP_SHOP_POPUP_NAME)
        {
            OffersSeen.Change(seen => seen.value = true);
        }

        Setup();
    }
}
