using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Social;

/// <summary>Registers the player's identity.</summary>
public static class SocialFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<UsernamePickerSaveData>();
        SaveRecords.Allow<PlayerIconSaveData>();
        SaveRecords.Allow<PickPlayerIconSaveData>();
        setup.Template(PopupNames.PICK_NAME_POPUP_NAME, PickNamePopup.Build);
        setup.Template(PopupNames.PICK_PLAYER_ICON_POPUP_NAME, PickPlayerIconPopup.Build);
        setup.OnSessionStart(OnlineModule.PlayerFriends, PlayerFriends.Initialize);
        setup.OnCleanup(CleanupStep.PlayerFriends, PlayerFriends.Dispose);
    }
}
