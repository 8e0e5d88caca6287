using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>Registers friends and chat.</summary>
public static class SocialFeature
{
    public static void Register(GameSetup setup)
    {
        setup.OnSessionStart(OnlineModule.PlayerFriends, PlayerFriends.Initialize);
        setup.OnCleanup(CleanupStep.PlayerFriends, PlayerFriends.Dispose);
        setup.Template(PopupNames.MANAGE_FRIENDS_POPUP_NAME, ManageFriendsPopup.Build);
        setup.Template(PopupNames.MANAGE_FRIENDS_PLAYER_PROFILE_POPUP_NAME, ManageFriendsPlayerProfilePopup.Build);
        setup.Template(PopupNames.CITY_CHAT_PLAYER_OPTIONS_POPUP_NAME, ChatPlayerProfilePopup.Build);
        setup.Template(PopupNames.UNLOCK_FRIENDS_FEATURE_POPUP_NAME, NavigationViewPlayerManagementButton.BuildUnlockPopup);
        ContextualMenu.Add(MenuEntry.Friends, () => new NavigationViewPlayerManagementButton());
    }
}
