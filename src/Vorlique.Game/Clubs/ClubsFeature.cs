using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>Registers the clubs: their service, tab, scene and popups.</summary>
public static class ClubsFeature
{
    public static void Register(GameSetup setup)
    {
        setup.OnSessionStart(OnlineModule.GuildsLoader, GuildsLoader.Initialize);
        setup.OnCleanup(CleanupStep.GuildsLoader, GuildsLoader.Dispose);
        BottomMenu.Add(BottomTab.Clubs, () => new BottomMenuGuildsNavigationView());
        setup.Scene(SceneNames.GUILD_SCENE_NAME, GuildPopUpManager.Build);

        setup.Template(PopupNames.UNLOCK_GUILDS_POPUP_NAME, () => new UnlockFeatureByCompetitionsEnteredPopup().Build(
            Icons.Club,
            "Clubs are locked",
            "Enter more competitions to join a club and win prizes together!"));
        setup.Template(PopupNames.WELCOME_TO_CLUBS_POPUP_NAME, WelcomeToClubsPopup.Build);
        setup.Template(PopupNames.CREATE_GUILD_POPUP, CreateGuildPopup.Build);
        setup.Template(PopupNames.JOIN_GUILD_POPUP_NAME, JoinGuildPopup.Build);
        setup.Template(PopupNames.DESCRIPTION_CHANGE_POPUP_NAME, DescriptionChangePopup.Build);
        setup.Template(PopupNames.CLUB_MENU_POPUP, GuildMenuPopup.Build);
        setup.Template(PopupNames.MEMBER_REQUESTS_POPUP, MemberRequestPopup.Build);
    }
}
