/*
 * Turns the state of challenges into notices that the player can act on. StateReceived gives at
 * most one notice, which counts the open received challenges and leads to their popup.
 * StateRefunds gives one for each friend and competition with refunds due, and acting on it takes
 * all of that group. Both are iterators that read the state anew each time they are run.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using static System.FormattableString;

namespace Vorlique.Game.Duels;

public static partial class CompetitionPlayerChallenges
{
    public const string CompetitionPlayerChallengesNotificationID = "CompetitionPlayerChallengesNotification";

    private static readonly string[] PendingNoticeScenes =
    [
        SceneNames.COMPETITIONMAP_SCENE_NAME,
        SceneNames.ROOM_SCENE_NAME,
        SceneNames.COMPETITIONTOPS_SCENE_NAME,
        SceneNames.COMPETITIONTRENDS_SCENE_NAME,
        SceneNames.LEVEL_REWARDS_SCENE_NAME,
    ];

    /// <summary>
    /// Competition 12 and player "ab" give "declined12ab". The invariant format keeps the ID the
    /// same in every culture.
    /// </summary>
    public static string GetPlayerCompetitionCancelledNotificationID(int competitionID, string playerUID) =>
        Invariant($"declined{competitionID}{playerUID}");

    internal static IEnumerable<InGameNotification> StateReceived()
    {
        var open = GetCachedReceivedCompetitionPlayerChallenges();
        // Nothing is said before the tutorial is finished, even if challenges wait.
        if (open.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            // Subjects holds a single text made of all open challenges, such as "3ab 12cd", so it
            // changes when one comes or goes even if the count stays the same.
            yield return new ActionableInGameNotification(
                CompetitionPlayerChallengesNotificationID,
                Invariant($"You have {open.Count} pending {(open.Count == 1 ? "challenge" : "challenges")}"),
                "Check & Accept!",
                CompetitionPlayerChallengesPopup.Open,
                InGameNotificationType.CompetitionPlayerInfoChallenge)
            {
                ActiveInScenes = PendingNoticeScenes,
                Subjects = [string.Join(' ', open.Select(challenge => Invariant($"{challenge.CompetitionServerID}{challenge.UserData.UID}")))],
            };
        }
    }

    /// <summary>Those of one friend in one competition share a notice.</summary>
    internal static IEnumerable<InGameNotification> StateRefunds() =>
        from refund in Due
        group refund by (refund.competitionID, refund.playerUID) into owed
        let competition = FindCompetition(owed.Key.competitionID)
        where competition is not null
        select new ActionableInGameNotification(
            GetPlayerCompetitionCancelledNotificationID(owed.Key.competitionID, owed.Key.playerUID),
            competition.Name,
            ReasonOf(owed.Last()),
            () => owed.ToList().ForEach(Take),
            InGameNotificationType.CompetitionPlayerCancelledChallenge)
        {
            // Here each refund is a subject of its own, while the text gives the reason of the
            // last one only.
            Subjects = [.. owed.Select(refund => refund.key)],
        };

    /// <summary>
    /// The first match wins, so the arm for an ended friendship has to stay ahead of the one for a
    /// decline, or a refund that fits both would read as declined.
    /// </summary>
    private static string ReasonOf(UnconfirmedRefund refund) => refund switch
    {
        { reason: FriendAnswers.EndedWithFriendship } or { reason: "", key: "" } => "Your challenge ended with the friendship",
        { reason: "" } => $"{FriendNames.Of(refund.playerUID, "A player")} declined your challenge",
        _ => "Your challenge is no longer open",
    };
}
