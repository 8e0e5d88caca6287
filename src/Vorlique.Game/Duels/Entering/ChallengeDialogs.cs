using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Social;

namespace Vorlique.Game.Duels;

/// <summary>What the screens that offer a received challenge ask and say.</summary>
internal static class ChallengeDialogs
{
    public static void ReturnToMap() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);

    public static string? ObstacleBetween(string friendUID, string friendName, CompetitionObject competition) =>
        competition.HasDuelWith(friendUID) ? $"You're already participating in this competition with {friendName}!"
        : CompetitionPlayerChallenges.IsAccepted(friendUID, competition.ServerID) ? DuelWaits(friendName)
        : !PlayerFriends.IsFriend(friendUID) ? $"You and {friendName} are no longer friends, so there can be no duel."
        : null;

    public static string DuelWaits(string friendName) => $"Your duel with {friendName} starts as soon as you are online.";

    /// <summary>A second tap while the first is being answered does nothing.</summary>
    public static void Answer(CompetitionPlayerChallenge challenge, bool accept)
    {
        if (Transition.IsBusy || BaseScene.Shows<YesNoAlertPopup>() || challenge.Competition is not { } competition)
        {
            return;
        }

        if (accept)
        {
            competition.BeginEnteringCompetitionWithFriendPlayer(challenge);
        }
        else
        {
            YesNoAlertPopup.Ask(
                "CANCEL CHALLENGE",
                $"Are you sure you want to cancel {competition.Name} challenge from {FriendNames.Of(challenge)}?",
                () => Decline(challenge).Forget());
        }
    }

    /// <param name="then">Follows the decline or, when that fails, the alert that says so.</param>
    public static async Task Decline(CompetitionPlayerChallenge challenge, Action? then = null)
    {
        var declined = await MultiplayerController.WithOverlay(
            () => CompetitionPlayerChallenges.DeclineCompetitionChallengeFromPlayer(challenge).Succeeds());

        // It may have ended with the friendship just before.
        if (declined || !CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Contains(challenge))
        {
            then?.Invoke();
        }
        else
        {
            AlertPopup.Show("ERROR", "Failed to decline the challenge. Try again later", then);
        }
    }
}
