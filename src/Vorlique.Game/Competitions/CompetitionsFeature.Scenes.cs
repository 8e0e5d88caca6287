/*
 * Registers what results and voting need: the types allowed in saves, the scenes, the popups and
 * the voting tab. Scenes and popups are handed over as builders, so nothing is built during
 * registration. The popup before voting leads on through ProceedToVotingScene.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public static partial class CompetitionsFeature
{
    private static void RegisterResults(GameSetup setup)
    {
        SaveRecords.Allow<CollectedDuel>();
        setup.Scene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME, RandomDuelResults.Build);
        setup.Scene(SceneNames.COMPETITION_IN_PROGRESS_SCENE_NAME, CompetitionInProgressManager.Build);
        setup.Popup(PopupNames.COMPETITION_COMPLETED_SUCCESS_POPUP_NAME, PopupCanvas.Overlay, CompetitionCompletedSuccessPopup.Build);
    }

    private static void RegisterVoting(GameSetup setup)
    {
        // Both the manager's save data and the single votes are allowed by type, so a new type
        // stored for voting needs its own line here.
        SaveRecords.Allow<CompetitionVotingManagerSaveData>();
        SaveRecords.Allow<CastVote>();
        setup.Scene(SceneNames.VOTE_SCENE_NAME, CompetitionVotingManager.Build);
        setup.Popup(PopupNames.QUIT_VOTING_POPUP_NAME, PopupCanvas.Overlay, QuitVotingPopup.Build);
        setup.Popup(PopupNames.AFTER_VOTING_POPUP_NAME, PopupCanvas.Overlay, () => new AlertPopup()
            .Build(Icons.Sparkles, "Thanks for voting!", button: "Continue"));
        // HasVoted is read inside the builder, so the wording follows its value when the popup is
        // built. A first-time voter gets the rules as well as the rewards, and others get the
        // rewards alone.
        setup.Popup(PopupNames.BEFORE_VOTING_POPUP_NAME, PopupCanvas.Overlay, () => new AlertPopup()
            .Build(
                Icons.HeartFilled,
                CompetitionVotingManager.HasVoted ? "Ready to vote?" : "Be the judge!",
                (CompetitionVotingManager.HasVoted ? "" : "Two looks, one theme: tap the one that wears it best. ")
                    + "Your votes earn you coins and cherries.",
                "Start voting",
                ProceedToVotingScene.OnButtonClick)
            .Set(root => root.Get<AlertPopup>()!.DisplayClosePopupButton(true)));
        setup.Popup(PopupNames.UNLOCK_VOTING_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () => new BaseUnlockFeaturePopup().Build(
            Icons.Heart,
            "Voting is locked",
            "Travel to <b>Chicago</b> to vote on other players' looks and earn rewards!"));
        BottomMenu.Add(BottomTab.Vote, () => new BottomMenuVoteNavigationView());
    }
}
