/*
 * Connects the leaderboards and the winning looks to the game's scenes, popups, menus and events.
 * `Register` calls one method for each of the two. They mostly hand over builders and handlers,
 * which do their work later, when a scene or popup is opened or an event is raised.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>Registers the leaderboards and the recent winning looks.</summary>
public static class RankingsFeature
{
    public static void Register(GameSetup setup)
    {
        RegisterLeaderboards(setup);
        RegisterWinningLooks(setup);
    }

    private static void RegisterLeaderboards(GameSetup setup)
    {
        // Both types are allowed as save records: the state of the leaderboards, and results on
        // their way to the player's row.
        SaveRecords.Allow<MultiplayerLeaderboardsSaveData>();
        SaveRecords.Allow<UncountedLikes>();
        setup.Scene(SceneNames.COMPETITIONTOPS_SCENE_NAME, LeaderboardsUI.Build);
        setup.Scene(SceneNames.COMPETITIONTRENDS_SCENE_NAME, CompetitionTrendsManager.Build);
        setup.Popup(PopupNames.UNLOCK_LEADERBOARDS_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () =>
            new UnlockFeatureByCompetitionsEnteredPopup().Build(
                Icons.Podium,
                "Leaderboards are locked",
                "Enter more competitions to see who is at the top. From then on, your own likes count too!"));
        // The leaderboards are initialised at the start of a session, not during this
        // registration.
        setup.OnSessionStart(OnlineModule.MultiplayerLeaderboards, MultiplayerLeaderboards.Initialize);
        ContextualMenu.Add(MenuEntry.Leaderboards, () => new NavigationViewLeaderboardsButton());
        EventManager.OnBeginLoadScene.SubscribeForGood(MultiplayerLeaderboards.OnBeginLoadScene);
        Notifications.AddSource(MultiplayerLeaderboards.StateTrending);
        // Turns each completed competition into a row worth that one result, with 1 or 0 wins and
        // the votes received. The update runs in the background, so the event's other handlers do
        // not wait for it.
        EventManager.OnCompetitionCompleted.SubscribeForGood(result =>
            MultiplayerLeaderboards.UpdateLeaderboards(TrendingUserData.Of(result)).InBackground());
    }

    private static void RegisterWinningLooks(GameSetup setup)
    {
        setup.Scene(SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME, CompetitionRecentWinningLooksSceneManager.Build);
        // The text is put together inside the lambda, so the competition's name is read when the
        // popup is built and not at registration.
        setup.Popup(PopupNames.UNLOCK_TRENDS_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () => new BaseUnlockFeaturePopup().Build(
            Icons.Trend,
            "Trends are locked",
            $"Complete <b>{CityTrendsButton.CompetitionThatMustBeCompleted.Name}</b> in Vancouver to see which looks are winning!"));
        ContextualMenu.Add(MenuEntry.Trends, () => new NavigationViewTrendsButton());
        CityButton.Add(CityButtonPlace.Trends, () => new CityTrendsButton());
    }
}
