/*
 * Shows both looks and turns the player's confirmation into an accepted challenge. OnFirstFrame
 * takes the challenge from CompetitionEnterManager.FriendDuel and stores it in offer, which
 * OnChallengeChanged renews when the friend sends another look. FinishEntering uses up the offer
 * and goes one of two ways: straight to Enter, or through SettleCrossing when the player has an
 * open challenge to the same friend. Both Enter and SettleCrossing end on the map unless the
 * closed question's own callbacks take over.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>The scene that stands the player's look beside her challenger's, before she starts the duel.</summary>
public sealed partial class CompetitionFriendPlayerEnterManager : Component
{
    private DuelStage stage = null!;
    private Label titleText = null!;
    /// <summary>
    /// Null until the challenge is shown and again once the player has confirmed. It holds what is
    /// on the stage, so what she sees is what she accepts.
    /// </summary>
    private (CompetitionObject Competition, CompetitionPlayerChallenge Challenge)? offer;

    private static CompetitionUserData LocalUser => CompetitionEnterManager.GetUserDataFromLoadout(Catalogue.PlayerLook);

    public void FinishEntering()
    {
        if (Transition.IsBusy || offer is not var (competition, challenge))
        {
            return;
        }

        // With the offer gone, a second tap does nothing and a late change from the friend cannot
        // bring it back.
        offer = null;
        CompetitionEnterManager.Cleanup();
        TutorialState.Reach(TutorialStatus.FirstCompetitionOKButtonClicked);
        if (CompetitionPlayerChallenges.ChallengeExistsToPlayer(competition, challenge.UserData.UID))
        {
            SettleCrossing(competition, challenge).Forget();
        }
        else
        {
            Enter(competition, challenge).Forget();
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnUsernameChanged, name => stage.Own.UIController?.DisplayName(name));
        this.Listen(EventManager.OnCompetitionPlayerChallengeStatusChanged, OnChallengeChanged);
    }

    protected override void OnFirstFrame()
    {
        TutorialState.Reach(TutorialStatus.CompetitionEnterSceneOpened);
        // Without a challenge to accept, or a competition for it, there is nothing to show, so
        // offer stays null and the scene is left.
        if (CompetitionEnterManager.FriendDuel is not AcceptingChallenge(var accepted) || accepted.Competition is not { } competition)
        {
            LocalCompetitor.LeaveOnceArrived().Forget();
            return;
        }

        titleText.Text = competition.Name;
        // The friend may have replaced the look while the player was dressing.
        Show(competition, LatestOf(accepted));
        PlayerUsername.EvaluateAndOpenPopup(null);
    }

    private static async Task Enter(CompetitionObject competition, CompetitionPlayerChallenge challenge)
    {
        var entered = await MultiplayerController.WithOverlay(() => competition.FinalizeEnteringWithFriendOpponent(LocalUser, challenge));
        // The map loads whatever the outcome; entered only decides whether the notices open and
        // the sound plays.
        ChallengeDialogs.ReturnToMap();
        if (entered)
        {
            // The map shows a duel with a friend nowhere but in this list.
            await Clock.Until(() => !Transition.InTransition);
            Notifications.Instance?.Show();
            SoundManager.Instance.Play(Sound.CompetitionMavetteChallengeAccepted);
        }
    }

    /// <summary>The friend may be the first to give way. Then the question falls away, and the duel that both want starts.</summary>
    private static async Task SettleCrossing(CompetitionObject competition, CompetitionPlayerChallenge challenge)
    {
        var friendUID = challenge.UserData.UID;
        var question = YesNoAlertPopup.Ask(
            "OOPS!",
            $"You and {FriendNames.Of(challenge)} have both challenged each other to the same competition. "
            + "One of you needs to decline the challenge to be able to continue!",
            onYes: () => ChallengeDialogs.Decline(challenge, then: ChallengeDialogs.ReturnToMap).Forget(),
            onNo: ChallengeDialogs.ReturnToMap,
            yes: "Decline challenge",
            no: "Close");
        // The wait ends when the player closes the question, when something rules the duel out, or
        // when her own challenge to the friend is no longer open.
        await Clock.Until(() =>
            !IsOpen() || Obstacle() is not null || !CompetitionPlayerChallenges.ChallengeExistsToPlayer(competition, friendUID));
        if (!IsOpen())
        {
            return;
        }

        question?.Node.Destroy();
        // This has to come before Obstacle, which reports a running duel as an obstacle too. Here
        // it means that the duel has already started, so the map opens without an alert.
        if (competition.HasDuelWith(friendUID))
        {
            ChallengeDialogs.ReturnToMap();
        }
        else if (Obstacle() is { } obstacle)
        {
            AlertPopup.Show("OOPS!", obstacle, ChallengeDialogs.ReturnToMap);
        }
        else
        {
            // The friend's look is looked up again, as it may have changed while the question was
            // open.
            await Enter(competition, LatestOf(challenge));
        }

        // A question that is closing already counts as closed, so its answer is left to its
        // callbacks.
        bool IsOpen() => question.Exists() && question is { Closing: false };
        string? Obstacle() => new AcceptingChallenge(challenge).ObstacleIn(competition);
    }

    /// <summary>The friend may have sent another look meanwhile, and only that can be accepted.</summary>
    private static CompetitionPlayerChallenge LatestOf(CompetitionPlayerChallenge challenge) =>
        CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenge(challenge.UserData.UID, challenge.CompetitionServerID)
        ?? challenge;

    private void Show(CompetitionObject competition, CompetitionPlayerChallenge challenge)
    {
        offer = (competition, challenge);
        stage.Show(LocalUser, challenge.UserData);
    }

    // Only the friend's latest look can be accepted.
    private void OnChallengeChanged(CompetitionPlayerChallenge challenge, bool stands)
    {
        // A challenge that has gone leaves the offer standing, and changes for other friends or
        // competitions are passed over.
        if (stands && offer is var (competition, earlier) && earlier.Is(challenge.UserData.UID, challenge.CompetitionServerID))
        {
            Show(competition, challenge);
        }
    }
}
