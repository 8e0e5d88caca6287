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
    private (CompetitionObject Competition, CompetitionPlayerChallenge Challenge)? offer;

    private static CompetitionUserData LocalUser => CompetitionEnterManager.GetUserDataFromLoadout(Catalogue.PlayerLook);

    public void FinishEntering()
    {
        if (Transition.IsBusy || offer is not var (competition, challenge))
        {
            return;
        }

        offer = null;
        CompetitionEnterManager.Cleanup();
        TutorialState.Reach(TutorialStatus.FirstCompetitionOKButtonClicked);
        if (CompetitionPlayerChallenges.ChallengeExistsToPlayer(competition, challenge.UserData.UID))
        {
            AskToGiveWay(challenge);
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
        if (CompetitionEnterManager.FriendDuel is not AcceptingChallenge(var accepted) || accepted.Competition is not { } competition)
        {
            LocalCompetitor.LeaveOnceArrived().Forget();
            return;
        }

        // The friend may have sent another look while the player was dressing.
        var challenge = CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenge(accepted.UserData.UID, competition.ServerID)
            ?? accepted;
        titleText.Text = competition.Name;
        Show(competition, challenge);
        PlayerUsername.EvaluateAndOpenPopup(null);
    }

    private static async Task Enter(CompetitionObject competition, CompetitionPlayerChallenge challenge)
    {
        var entered = await MultiplayerController.WithOverlay(() => competition.FinalizeEnteringWithFriendOpponent(LocalUser, challenge));
        ChallengeDialogs.ReturnToMap();
        if (entered)
        {
            // The map shows a duel with a friend nowhere but in this list.
            await Clock.Until(() => !Transition.InTransition);
            Notifications.Instance?.Show();
            SoundManager.Instance.Play(Sound.CompetitionMavetteChallengeAccepted);
        }
    }

    private static void AskToGiveWay(CompetitionPlayerChallenge challenge) => BaseScene.Instance?.OpenPopup<YesNoAlertPopup>(
        PopupNames.YES_NO_TOP_DOWN_ALERT_POPUP_NAME,
        popup =>
        {
            popup.SetTitle("OOPS!");
            popup.SetBodyText(
                $"You and {FriendNames.Of(challenge)} have both challenged each other to the same competition. "
                + "One of you needs to decline the challenge to be able to continue!");
            popup.SetYesButtonText("Decline challenge");
            popup.SetNoButtonText("Close");
            popup.onClose += ChallengeDialogs.ReturnToMap;
            popup.AddYesButtonAction(() =>
            {
                popup.onClose -= ChallengeDialogs.ReturnToMap;
                ChallengeDialogs.Decline(challenge, then: ChallengeDialogs.ReturnToMap).Forget();
            });
        });

    private void Show(CompetitionObject competition, CompetitionPlayerChallenge challenge)
    {
        offer = (competition, challenge);
        stage.Show(LocalUser, challenge.UserData);
    }

    // Only the friend's latest look can be accepted.
    private void OnChallengeChanged(CompetitionPlayerChallenge challenge, bool stands)
    {
        if (stands && offer is var (competition, earlier) && earlier.Is(challenge.UserData.UID, challenge.CompetitionServerID))
        {
            Show(competition, challenge);
        }
    }
}
