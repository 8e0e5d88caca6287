using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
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
        setup.Popup(PopupNames.MANAGE_FRIENDS_POPUP_NAME, PopupCanvas.Normal, ManageFriendsPopup.Build);
        setup.Popup(PopupNames.MANAGE_FRIENDS_PLAYER_PROFILE_POPUP_NAME, PopupCanvas.Overlay, ManageFriendsPlayerProfilePopup.Build);
        setup.Popup(PopupNames.CITY_CHAT_PLAYER_OPTIONS_POPUP_NAME, PopupCanvas.Overlay, ChatPlayerProfilePopup.Build);
        setup.Popup(PopupNames.UNLOCK_FRIENDS_FEATURE_POPUP_NAME, PopupCanvas.Overlay, BuildFriendsUnlockPopup);
        ContextualMenu.Add(MenuEntry.Friends, () => new NavigationViewPlayerManagementButton());
        ContextualMenuHeader.Tag = () => FriendCountTag.Build(own: true);
    }

    private static Node BuildFriendsUnlockPopup() => new UnlockFeatureByCompetitionsEnteredPopup().Build(
        Icons.Friends, "Friends", "Enter more competitions to add friends, chat with them and challenge them to duels.");
}
