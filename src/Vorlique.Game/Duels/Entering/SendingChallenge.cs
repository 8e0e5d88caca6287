/*
 * Carries a new challenge to a friend from payment to the message that tells how it went. Submit
 * asks for the price and, once that is paid, Send turns the look into user data and hands it to
 * the server under an overlay. The result is a success, a wait for the connection or a refusal,
 * and ExplainRefusal looks for the likeliest reason in the state known by then. Each path ends on
 * the map, except when the player chooses to answer the friend's own challenge instead.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>The player is dressing to challenge a friend. She pays now, and the duel starts when the friend accepts.</summary>
public sealed record SendingChallenge(string PlayerToChallengeUID) : IFriendEntry
{
    /// <summary>Taken at the start, because the friend may be gone from the list by the time the challenge is refused.</summary>
    public string FriendName { get; } = FriendNames.Of(PlayerToChallengeUID);

    public bool IsFree => false;

    /// <summary>
    /// Checks only what stands between the two players. Challenges already open between them come
    /// to light in ExplainRefusal, after a refusal.
    /// </summary>
    public string? ObstacleIn(CompetitionObject competition) =>
        ChallengeDialogs.ObstacleBetween(PlayerToChallengeUID, FriendName, competition);

    public void Submit(CompetitionObject competition, LoadoutObject look)
    {
        if (!Transition.IsBusy)
        {
            // The callback gets false when the price was not paid; then nothing is sent and the
            // player stays where she is.
            competition.PayForCompetition(
                paid =>
                {
                    if (paid)
                    {
                        Send(competition, CompetitionEnterManager.GetUserDataFromLoadout(look)).Forget();
                    }
                },
                withFriend: true);
        }
    }

    private static void Tell(string title, string text) => AlertPopup.Show(title, text, ChallengeDialogs.ReturnToMap);

    private async Task Send(CompetitionObject competition, UIDUserData look)
    {
        // Whatever comes of it leads away from here.
        CompetitionEnterManager.Cleanup();
        switch (await MultiplayerController.WithOverlay(() => competition.SendChallengeToSpecificPlayer(PlayerToChallengeUID, look)))
        {
            case ServerConnectionCallback.Success:
                Tell(
                    "SUCCESS",
                    $"{competition.Name} challenge sent to {FriendName}! "
                    + "You will be notified when the other player accepts the challenge.");
                break;
            // Waiting is no failure: the challenge is kept and goes out later, so the player must
            // not be told to try again.
            case ServerConnectionCallback.Waiting:
                Tell("NO CONNECTION", $"Your {competition.Name} challenge goes to {FriendName} as soon as you are online.");
                break;
            case ServerConnectionCallback.RuleViolation:
                ExplainRefusal(competition);
                break;
        }
    }

    /// <summary>
    /// The order decides which reason is given when several hold: first an obstacle, then the
    /// friend's challenge, then the player's own, and last a general message.
    /// </summary>
    private void ExplainRefusal(CompetitionObject competition)
    {
        if (ObstacleIn(competition) is { } obstacle)
        {
            Tell("OOPS!", $"{obstacle} Your next entry in '{competition.Name}' is free.");
        }
        else if (CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenge(PlayerToChallengeUID, competition.ServerID) is { } hers)
        {
            // Yes starts an entry as AcceptingChallenge, which is free; no leads back to the map.
            YesNoAlertPopup.Ask(
                "OOPS!",
                $"{FriendName} has already challenged you to '{competition.Name}' competition. "
                + "Do you want to dressup for their challenge instead?",
                onYes: () => competition.BeginEnteringCompetitionWithFriendPlayer(hers),
                onNo: ChallengeDialogs.ReturnToMap,
                no: "Close");
        }
        else if (CompetitionPlayerChallenges.ChallengeExistsToPlayer(competition, PlayerToChallengeUID))
        {
            // A refused challenge may simply repeat one that is still open.
            Tell("OOPS!", $"You've already challenged {FriendName} to '{competition.Name}' competition.");
        }
        else
        {
            Tell("ERROR", $"Either {FriendName} hasn't viewed the previous competition results, or something went wrong");
        }
    }
}
