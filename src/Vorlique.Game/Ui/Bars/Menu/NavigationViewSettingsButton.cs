/*
 * Toggles the settings popup over a backdrop, and is in focus while that popup is open.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public sealed class NavigationViewSettingsButton() : NavigationViewBaseButton("Settings", Icons.Settings)
{
    public override bool InFocus() => IsOpen(PopupNames.SETTINGS_POPUP_NAME);

    public override void OnButtonClick() => TogglePopup(PopupNames.SETTINGS_POPUP_NAME, withBackdrop: true);
}
