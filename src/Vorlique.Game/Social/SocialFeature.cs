/*
 * Hooks friends, chat and moderation into the game, one private method for each, all called by
 * Register. Session handlers, cleanup handlers and popup builders go to the given setup, while
 * save record types, menu entries, city buttons and notification sources go to static registries.
 * Services are not started here: their Initialize and Dispose methods are handed over for setup to
 * call.
 */
using Vorlique.Game.Competition;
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
        RegisterFriends(setup);
        RegisterChat(setup);
        RegisterModeration(setup);
    }

    private static void RegisterFriends(GameSetup setup)
    {
        SaveRecords.Allow<FriendListChange>();
        setup.OnSessionStart(OnlineModule.PlayerFriends, PlayerFriends.Initialize);
        setup.OnCleanup(CleanupStep.PlayerFriends, PlayerFriends.Dispose);
        setup.Popup(PopupNames.MANAGE_FRIENDS_POPUP_NAME, PopupCanvas.Normal, ManageFriendsPopup.Build);
        // Both profile popups go on the overlay canvas, whereas the friend list and the chats use
        // the normal one.
        setup.Popup(PopupNames.MANAGE_FRIENDS_PLAYER_PROFILE_POPUP_NAME, PopupCanvas.Overlay, ManageFriendsPlayerProfilePopup.Build);
        setup.Popup(PopupNames.CITY_CHAT_PLAYER_OPTIONS_POPUP_NAME, PopupCanvas.Overlay, ChatPlayerProfilePopup.Build);
        // The lambda makes a new popup on each run and supplies the texts that set it apart from
        // the locked chat's popup, which has the same class.
        setup.Popup(PopupNames.UNLOCK_FRIENDS_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () =>
            new UnlockFeatureByCompetitionsEnteredPopup().Build(
                Icons.Friends, "Friends are locked", "Enter more competitions to add friends, chat and duel with them."));
        ContextualMenu.Add(MenuEntry.Friends, () => new NavigationViewPlayerManagementButton());
        Notifications.AddSource(PlayerFriends.StateRequests);
        // Assigned rather than added, so this replaces a tag set earlier.
        ContextualMenuHeader.Tag = () => FriendCountTag.Build(own: true);
    }

    private static void RegisterChat(GameSetup setup)
    {
        SaveRecords.Allow<SentMessage>();
        SaveRecords.Allow<ReadMessages>();
        // Chat has two cleanup entries under separate steps: this one closes an open chat, and the
        // later one disposes of the chat service.
        setup.OnCleanup(CleanupStep.CityChat, ChatPopup.CloseAny);
        setup.OnSessionStart(OnlineModule.PlayerChat, PlayerChat.Initialize);
        setup.OnCleanup(CleanupStep.PlayerChat, PlayerChat.Dispose);
        setup.Popup(PopupNames.CITY_CHAT_POPUP_NAME, PopupCanvas.Normal, CityChatPopup.Build);
        setup.Popup(PopupNames.PLAYER_CHAT_POPUP_NAME, PopupCanvas.Normal, PlayerChatPopup.Build);
        setup.Popup(PopupNames.UNLOCK_CHAT_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () =>
            new UnlockFeatureByCompetitionsEnteredPopup().Build(
                Icons.Chat,
                "City chat",
                "Enter more competitions to open each city's chat, where you talk to people who play on the same server."));
        CityButton.Add(CityButtonPlace.Chat, () => new CityChatButton());
        Notifications.AddSource(PlayerChat.StateUnread);
    }

    /// <summary>
    /// Moderation adds no menu entry, button or notification source; its one popup is reached by
    /// name.
    /// </summary>
    private static void RegisterModeration(GameSetup setup)
    {
        SaveRecords.Allow<PlayerFeedbackSystemSaveData>();
        SaveRecords.Allow<PlayerFeedbackSaveData>();
        SaveRecords.Allow<SentReport>();
        setup.OnSessionStart(OnlineModule.MultiplayerModerator, MultiplayerModerator.Initialize);
        setup.OnCleanup(CleanupStep.MultiplayerModerator, MultiplayerModerator.Dispose);
        setup.Popup(PopupNames.PLAYER_OFFENSE_REASON_SELECTION_POPUP_NAME, PopupCanvas.Overlay, PlayerOffenseReasonSelectionPopup.Build);
    }
}
