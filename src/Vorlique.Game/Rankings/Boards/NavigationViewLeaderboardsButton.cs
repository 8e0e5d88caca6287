/*
 * Opens the leaderboards from the menu once their rows are loaded. A click on the boards' own
 * scene goes straight there; from elsewhere Open loads the boards under an overlay and then
 * changes the scene. If the month has too few rows, the player stays where she is and may get an
 * alert instead.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>The menu's way to the leaderboards, which it loads first.</summary>
public sealed class NavigationViewLeaderboardsButton() : NavigationViewBaseButton(
    "Leaderboards", Icons.Podium, SceneNames.COMPETITIONTOPS_SCENE_NAME, SceneNames.COMPETITIONTRENDS_SCENE_NAME)
{
    public override bool IsLocked() => !MultiplayerLeaderboards.IsOpenToPlayer;

    public override void OnButtonClick()
    {
        if (SceneNames.IsCurrentScene(SceneNames.COMPETITIONTOPS_SCENE_NAME))
        {
            GoTo(SceneNames.COMPETITIONTOPS_SCENE_NAME);
        }
        else if (MultiplayerController.RequireServed(closeOnBackgroundClick: false))
        {
            Open().Forget();
        }
    }

    protected override void ExplainLock() => UnlockFeatureByCompetitionsEnteredPopup.Show(
        PopupNames.UNLOCK_LEADERBOARDS_FEATURE_POPUP_NAME, MultiplayerLeaderboards.COMPETITIONS_TO_ENTER_AMOUNT);

    private static async Task Open()
    {
        // The scene loads only after LoadBoards has returned true, so its rows are already in
        // memory. On false, RequireOnline is asked first, and the alert appears only if it returns
        // true.
        if (await MultiplayerController.WithOverlay(LoadBoards))
        {
            Transition.LoadScene(SceneNames.COMPETITIONTOPS_SCENE_NAME);
        }
        else if (MultiplayerController.RequireOnline(closeOnBackgroundClick: false))
        {
            AlertPopup.Show("OOPS!", "It's too early to tell who is at the top right now! Check back later.");
        }
    }

    /// <summary>The month has the most rows, so it alone decides whether there is anything to show.</summary>
    private static async Task<bool> LoadBoards()
    {
        // The load must come before the count, which reads the rows that it stored. With 2 rows in
        // the month this returns false, and the week and the day are not read.
        if (!await Load(LeaderboardDuration.Monthly)
            || MultiplayerLeaderboards.GetLoadedRows(LeaderboardDuration.Monthly).Count < MultiplayerLeaderboards.RowsOfAContest)
        {
            return false;
        }

        // The results of these two are ignored, so an empty week or day does not keep the boards
        // closed.
        await Load(LeaderboardDuration.Weekly);
        await Load(LeaderboardDuration.Daily);
        return true;
    }

    /// <summary>
    /// No notification is asked for, but the load can still record that she is at the top. An
    /// arrival first noticed here is therefore not news to a later load.
    /// </summary>
    private static Task<bool> Load(LeaderboardDuration duration) => MultiplayerLeaderboards
        .LoadTopTrendingUsersFromServer(duration, createNotifications: false, LeaderboardType.AccruedLikes)
        .OrDefault();
}
