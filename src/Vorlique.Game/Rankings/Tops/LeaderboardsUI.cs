/*
 * Builds the leaderboards scene, a stand with a large monthly cover beside a column of the daily
 * and weekly ones, and opens a board's podium when its cover is tapped. A tap goes through
 * LoadLeaderboard to Open, which waits for the rows and leaves the choice in
 * CompetitionTrendsManager's static properties before it asks for the podium's scene.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>The news stand: each board is a magazine with its leader on the cover.</summary>
public static class LeaderboardsUI
{
    private const float Edge = 32;
    /// <summary>
    /// 1080 less 32 at either side is 1016. The small column takes 400 of that, and the monthly
    /// cover stretches over what the row has left.
    /// </summary>
    private const float Width = 1080 - 2 * Edge;
    private const float SmallCoverWidth = 400;
    private const float GreatestHeight = 1640;

    public static Node Build()
    {
        var small = Kit.Column(Cover(LeaderboardDuration.Daily).Flexible(), Cover(LeaderboardDuration.Weekly).Flexible());
        var stand = Kit.Row(Cover(LeaderboardDuration.Monthly).Flexible(), small.Sized(SmallCoverWidth)).Aligned(Align.Stretch);
        return StandardScene.BuildTitled(
            Showcase.Night(),
            Showcase.Exhibit(stand, Width, GreatestHeight, Showcase.Room with { Bottom = Showcase.Room.Bottom + Edge }),
            Showcase.Header("Leaderboards", "The most liked players make the covers"));
    }

    /// <summary>Opens the podium of a board.</summary>
    public static void LoadLeaderboard(LeaderboardDuration duration, LeaderboardType type)
    {
        if (!Transition.IsBusy)
        {
            Open(duration, type).Forget();
        }
    }

    private static async Task Open(LeaderboardDuration duration, LeaderboardType type)
    {
        var reading = MultiplayerLeaderboards.LoadDownToLocalPlayer(duration, type);
        // A read that has completed already goes straight on, so no overlay flashes up. The
        // overlay's result is not looked at.
        if (!reading.IsCompleted)
        {
            await MultiplayerController.WithOverlay(reading.Succeeds);
        }

        (CompetitionTrendsManager.DurationToShow, CompetitionTrendsManager.TypeToShow) = (duration, type);
        Transition.LoadScene(SceneNames.COMPETITIONTRENDS_SCENE_NAME);
    }

    private static Node Cover(LeaderboardDuration duration) =>
        TopCoverController.Build(duration).Tappable(() => LoadLeaderboard(duration, LeaderboardType.AccruedLikes));
}
