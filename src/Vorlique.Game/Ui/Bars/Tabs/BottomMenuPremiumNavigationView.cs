using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The shop's tab. Its badge announces new offers until the player has looked at them.</summary>
public sealed class BottomMenuPremiumNavigationView() : BottomMenuBaseNavigationView("Shop", Icons.Bag)
{
    public override bool InFocus() => IsOpen(PopupNames.IAP_SHOP_POPUP_NAME);

    public override bool CanClick() => IsIdle;

    public override void OnButtonClick() => TogglePopup(PopupNames.IAP_SHOP_POPUP_NAME, withBackdrop: false);
}
