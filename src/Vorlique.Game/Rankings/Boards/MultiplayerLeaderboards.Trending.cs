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
        if (!boards.Remove(duration))
        {
            boards.Add(duration);
        }

        Record.Save();
        return true;
    }

    public static void OnBeginLoadScene(string sceneName)
    {
        if (sceneName == COMPETITIONTRENDS_SCENE_NAME)
        {
            Array.ForEach(Enum.GetNames<LeaderboardDuration>(), board => Notifications.Cancel(board));
        }
    }

    private static void ScheduleTrendingNotice(LeaderboardDuration duration, LeaderboardType type)
    {
        Notifications.ScheduleActionableNotification(
            $"{duration} leaderboard", "You're trending!", Clock.Now, ShowBoard, id: $"{duration}", NoticeScenes);

        void ShowBoard()
        {
            if (GetLoadedRows(duration).Count >= RowsOfAContest)
            {
                LeaderboardsUI.LoadLeaderboard(duration, type);
            }
        }
    }
}
