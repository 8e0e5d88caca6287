/*
 * Remembers on which boards the player was last seen at the top, and turns a new arrival there
 * into an in-game notification. After a board is loaded, SetPlayerInTopOfLeaderboardStatus
 * compares her place with the saved one, and TellOfTop notes the period if it is news.
 * StateTrending offers the notification from those notes until OnBeginLoadScene clears them. Both
 * lists live in the one saved Record.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using static Vorlique.Game.Core.SceneNames;

namespace Vorlique.Game.Rankings;

// A player is told once when she reaches the top rows of a board, and again only after she has been seen outside them.
public static partial class MultiplayerLeaderboards
{
    private static readonly SavedRecord<MultiplayerLeaderboardsSaveData> Record = new("MultiplayerLeaderboards");

    private static readonly string[] NoticeScenes =
        [COMPETITIONMAP_SCENE_NAME, ROOM_SCENE_NAME, DRESSUP_SCENE_NAME, LEVEL_REWARDS_SCENE_NAME];

    public static bool WasPreviouslyInLeaderboardTop(LeaderboardDuration duration) =>
        Record.Data.previouslyRecordedInTheseLeaderboards.Contains(duration);

    /// <returns>Whether that was news.</returns>
    public static bool SetPlayerInTopOfLeaderboardStatus(LeaderboardDuration duration, bool status)
    {
        if (status == WasPreviouslyInLeaderboardTop(duration))
        {
            return false;
        }

        var boards = Record.Data.previouslyRecordedInTheseLeaderboards;
        // The status is known to differ here, so this is a toggle: Remove fails only when the
        // board is not listed, and then it is added.
        if (!boards.Remove(duration))
        {
            boards.Add(duration);
        }

        Record.Save();
        return true;
    }

    /// <summary>She sees for herself.</summary>
    public static void OnBeginLoadScene(string sceneName)
    {
        if (sceneName == COMPETITIONTRENDS_SCENE_NAME && Record.Data.periodsToTellOf.Count > 0)
        {
            Record.Change(data => data.periodsToTellOf.Clear());
        }
    }

    /// <summary>
    /// A note counts only while she is still at the top and its name matches the present period, so
    /// yesterday's daily note yields nothing today.
    /// </summary>
    internal static IEnumerable<InGameNotification> StateTrending() =>
        from duration in Enum.GetValues<LeaderboardDuration>()
            .Where(each => WasPreviouslyInLeaderboardTop(each) && Record.Data.periodsToTellOf.Contains(PeriodNameOf(each)))
            .Take(1) // A look at one board ends the news of all.
        select new ActionableInGameNotification(
            $"{duration}",
            $"{duration} leaderboard",
            "You're trending!",
            () => LeaderboardsUI.LoadLeaderboard(duration, LeaderboardType.AccruedLikes))
        {
            ActiveInScenes = NoticeScenes,
        };

    private static void TellOfTop(LeaderboardDuration duration) => Record.Change(data =>
    {
        // Notes of the same board's earlier periods go first, which leaves one note per board. The
        // prefix test relies on PeriodNameOf starting with the duration.
        data.periodsToTellOf.RemoveAll(period => period.StartsWith($"{duration}", StringComparison.Ordinal));
        data.periodsToTellOf.Add(PeriodNameOf(duration));
    });

    private static string PeriodNameOf(LeaderboardDuration duration) => $"{duration} {GetLeaderboardServerReferencePath(duration)}";
}
