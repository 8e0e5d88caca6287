using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Duels;

public static partial class CompetitionPlayerChallenges
{
    public const string CompetitionPlayerChallengesNotificationID = "CompetitionPlayerChallengesNotification";

    /// <summary>Milliseconds for which changes are gathered into one notice.</summary>
    private const int PendingNoticeDelay = 1000;

    private static readonly string[] PendingNoticeScenes =
    [
        SceneNames.COMPETITIONMAP_SCENE_NAME,
        SceneNames.ROOM_SCENE_NAME,
        SceneNames.COMPETITIONTOPS_SCENE_NAME,
        SceneNames.COMPETITIONTRENDS_SCENE_NAME,
        SceneNames.LEVEL_REWARDS_SCENE_NAME,
    ];

    private static bool showNewChallengesNotificationScheduled;

    public static string GetPlayerCompetitionCancelledNotificationID(int competitionID, string playerUID) =>
        Invariant($"declined{competitionID}{playerUID}");

    private static void ShowNewChallengesNotification()
    {
        Notifications.Cancel(CompetitionPlayerChallengesNotificationID);
        if (!showNewChallengesNotificationScheduled)
        {
            CountChallengesSoon().Forget();
        }
    }

    private static async Task CountChallengesSoon()
    {
        showNewChallengesNotificationScheduled = true;
        await Clock.Delay(PendingNoticeDelay);
        showNewChallengesNotificationScheduled = false;
        if (heard is not null && Received.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            Notifications.ScheduleCompetitionPlayerChallengeNotification(
                Invariant($"You have {Received.Count} pending {(Received.Count == 1 ? "challenge" : "challenges")}"),
                "Check & Accept!",
                Clock.Now,
                CompetitionPlayerChallengesPopup.Open,
                CompetitionPlayerChallengesNotificationID,
                PendingNoticeScenes);
        }
    }

    private static void ShowDeclinedNotification(CompetitionObject competition, UnconfirmedRefund refund, Action onTap) =>
        Notifications.ScheduleCompetitionPlayerChallengeCancelledNotification(
            competition.Name,
            refund.key == ""
                ? "Your challenge ended with the friendship"
                : $"{FriendNames.Of(refund.playerUID, "A player")} declined your challenge",
            Clock.Now,
            onTap,
            GetPlayerCompetitionCancelledNotificationID(competition.ServerID, refund.playerUID));
}
