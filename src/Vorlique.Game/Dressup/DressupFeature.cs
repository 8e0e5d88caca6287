/*
 * Hooks dressing into the game during setup. Two record types are allowed for saving, scenes and
 * popups are registered under their names with the functions that build them, and the profile menu
 * gets an entry. Whatever needs running systems is left to the launch step.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Registers the two dressing scenes and the new arrivals.</summary>
public static class DressupFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<NewArrivalsSystemSaveData>();
        SaveRecords.Allow<NewContentWarningSaveData>();
        setup.Scene(SceneNames.DRESSUP_SCENE_NAME, DressupSceneController.Build);
        setup.Scene(SceneNames.ROOM_SCENE_NAME, DressupSceneController.BuildRoom);
        setup.Popup(PopupNames.NEW_ARRIVALS_POPUP_NAME, PopupCanvas.Overlay, NewArrivalsPopup.Build);
        setup.Popup(PopupNames.NEW_CONTENT_POPUP_NAME, PopupCanvas.Overlay, NewContentPopupRequester.BuildPopup);
        setup.Popup(PopupNames.UNLOCK_ROOM_POPUP_NAME, PopupCanvas.Overlay, () => new BaseUnlockFeaturePopup().Build(
            Icons.Hanger, "My Room is locked", "Travel to <b>Chicago</b> to get a room of your own, where you dress up just for fun!"));
        ContextualMenu.Add(MenuEntry.Profile, () => new NavigationViewProfileButton());
        // Removing the old record waits until the file database has loaded. Initialize defers its
        // own first look at saved data in the same way.
        setup.OnLaunch(LaunchStep.Systems, () =>
        {
            NewArrivalsSystem.Initialize();
            FileDatabase.WhenLoaded(NewContentPopupRequester.RemoveOldRecord);
        });
    }
}
