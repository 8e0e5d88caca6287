/*
 * Plugs the identity features into the game at setup: it allows their save records, registers the
 * two popups by name with their builders, and hands over the menu header and the local player's
 * face through static properties.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Identity;

/// <summary>Registers the player's identity.</summary>
public static class IdentityFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<UsernamePickerSaveData>();
        SaveRecords.Allow<PlayerIconSaveData>();
        SaveRecords.Allow<PickPlayerIconSaveData>();
        SaveRecords.Allow<ChangedFace>();
        setup.Popup(PopupNames.PICK_NAME_POPUP_NAME, PopupCanvas.Overlay, PickNamePopup.Build);
        setup.Popup(PopupNames.PICK_PLAYER_ICON_POPUP_NAME, PopupCanvas.Overlay, PickPlayerIconPopup.Build);
        ContextualMenu.Header = ContextualMenuHeader.Build;
        PlayerProfiles.LocalFace = new SavedFace();
    }
}
