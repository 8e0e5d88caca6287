using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>Registers the clubs: their service, tab, scene and popups.</summary>
public static class ClubsFeature
{
    public static void Register(GameSetup setup)
    {
        setup.OnSessionStart(OnlineModule.GuildsLoader, GuildsLoader.Initialize);
        setup.OnCleanup(CleanupStep.GuildsLoader, GuildsLoader.Dispose);
        setup.OnLaunch(LaunchStep.Tables, () => _ = GuildRewards.Instance);
        SaveRecords.Allow<GuildRewardSaveData>();
        SaveRecords.Allow<UncountedShare>();
        SaveRecords.Allow<FoundedClub>();
        EventManager.OnCompetitionCompleted.SubscribeForGood(GuildCompetitionAndChallegeInfo.OnCompetitionCompleted);
        BottomMenu.Add(BottomTab.Clubs, () => new BottomMenuGuildsNavigationView());
        setup.Scene(SceneNames.GUILD_SCENE_NAME, GuildPopUpManager.Build);

        setup.Popup(PopupNames.UNLOCK_GUILDS_POPUP_NAME, PopupCanvas.Overlay, () => new UnlockFeatureByCompetitionsEnteredPopup().Build(
            Icons.Club,
            "Clubs are locked",
            "Enter more competitions to join a club and win prizes together!"));
        setup.Popup(PopupNames.WELCOME_TO_CLUBS_POPUP_NAME, PopupCanvas.Overlay, WelcomeToClubsPopup.Build);
        setup.Popup(PopupNames.CREATE_GUILD_POPUP, PopupCanvas.Overlay, CreateGuildPopup.Build);
        setup.Popup(PopupNames.JOIN_GUILD_POPUP_NAME, PopupCanvas.Overlay, JoinGuildPopup.Build);
        setup.Popup(PopupNames.DESCRIPTION_CHANGE_POPUP_NAME, PopupCanvas.Overlay, DescriptionChangePopup.Build);
        setup.Popup(PopupNames.Guild_CHAT_POPUP_NAME, PopupCanvas.Normal, GuildChatPopup.Build);
        setup.Popup(PopupNames.CLUB_MENU_POPUP, PopupCanvas.Overlay, GuildMenuPopup.Build);
        setup.Popup(PopupNames.MEMBER_REQUESTS_POPUP, PopupCanvas.Overlay, MemberRequestPopup.Build);
        setup.Popup(PopupNames.DIFFICULTY_SELECTION_POPUP, PopupCanvas.Overlay, GuildChallengeDifficultySelectionPopup.Build);
        setup.Popup(PopupNames.CHALLENGE_SELECTED_POPUP_NAME, PopupCanvas.Overlay, ChallengeSelectedPopup.Build);
        setup.Popup(PopupNames.GUILD_REWARDS_POPUP, PopupCanvas.Overlay, GuildRewardsPopup.Build);
        setup.Popup(PopupNames.GUILD_GIFT_POPUP, PopupCanvas.Overlay, GuildGiftPopup.Build);
        setup.Popup(PopupNames.GUILD_PLAYER_PROFILE_POPUP_NAME, PopupCanvas.Overlay, GuildPlayerProfilePopup.Build);
    }
}
