/*
 * Connects competitions to the rest of the game. Register is the entry point: it allows the save
 * types, registers popups, scenes and launch steps, and calls the helpers for results, voting,
 * reactions and notices. What it registers runs later: the tables are read at launch, completed
 * competitions go into the statistics, and measured server times are passed on to the
 * competitions. At cleanup ForgetSession clears the state that static members hold for a session.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Registers the competitions, their results and voting.</summary>
public static class CompetitionsFeature
{
    public static void Register(GameSetup setup)
    {
        // The handler is added and never removed here, so a second call of Register would make it
        // run twice for each measurement.
        MultiplayerController.OnServerTimeMeasured += BringTimesBackTo;
        SaveRecords.Allow<CompetitionObjectSaveData>();
        SaveRecords.Allow<CompetitionEntrySaveData>();
        setup.Popup(PopupNames.CHECK_REQUIREMENTS_POPUP, PopupCanvas.Overlay, CheckRequirementsPopup.Build);
        setup.Popup(PopupNames.COMPETITION_SELECTION_POPUP_NAME, PopupCanvas.Overlay, CompetitionSelectionPopup.BuildStandAlone);
        setup.Popup(PopupNames.COMPETITION_INFO_POPUP_NAME, PopupCanvas.Overlay, CompetitionInfoPopup.BuildStandAlone);
        // The reader looks up cities, clothes and backgrounds by id and fails on an unknown one,
        // so those tables must be filled before this step runs.
        setup.OnLaunch(LaunchStep.Tables, () => new CompetitionsReader().Read());
        // The value is discarded. Reading the property here makes its work, and any failure in it,
        // happen at launch instead of at first use.
        setup.OnLaunch(LaunchStep.Tables, () => _ = VoteReward.Levels);
        setup.InSessionRoot(() => new EntryCompletion());
        setup.InSessionRoot(() => new FixForNotReceivedWonClothes());
        setup.OnCleanup(CleanupStep.CurrentCompetition, ForgetSession);
        RegisterResults(setup);
        RegisterVoting(setup);
        RegisterReactions();
        RegisterNotices();
    }

    /// <summary>
    /// The in-progress scene is registered along with the results, and CollectedDuel is allowed
    /// here because saves may hold it.
    /// </summary>
    private static void RegisterResults(GameSetup setup)
    {
        SaveRecords.Allow<CollectedDuel>();
        setup.Scene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME, RandomDuelResults.Build);
        setup.Scene(SceneNames.COMPETITION_IN_PROGRESS_SCENE_NAME, CompetitionInProgressManager.Build);
        setup.Popup(PopupNames.COMPETITION_COMPLETED_SUCCESS_POPUP_NAME, PopupCanvas.Overlay, CompetitionCompletedSuccessPopup.Build);
    }

    /// <summary>
    /// The popups are given as functions, so a text that depends on HasVoted is chosen when the
    /// popup is built, not when it is registered.
    /// </summary>
    private static void RegisterVoting(GameSetup setup)
    {
        SaveRecords.Allow<CompetitionVotingManagerSaveData>();
        SaveRecords.Allow<CastVote>();
        setup.Scene(SceneNames.VOTE_SCENE_NAME, CompetitionVotingManager.Build);
        setup.Popup(PopupNames.QUIT_VOTING_POPUP_NAME, PopupCanvas.Overlay, QuitVotingPopup.Build);
        setup.Popup(PopupNames.AFTER_VOTING_POPUP_NAME, PopupCanvas.Overlay, () => new AlertPopup()
            .Build(Icons.Sparkles, "Thanks for voting!", button: "Continue"));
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

    // These come before any listener that a launch or a scene adds, so those find the statistics up to date.
    private static void RegisterReactions()
    {
        // Only the outcome Win counts as won. Every other outcome is still recorded as a completed
        // competition, with its likes and stars.
        EventManager.OnCompetitionCompleted.SubscribeForGood(result =>
        {
            var won = result.Outcome == CompetitionOutcome.Win;
            Statistics.RecordCompleted(
                result.CompetitionObject.Id, won, result.LikesGathered, result.StarsReceived, result.EntrySaveData.isFriendDuel);
        });
        // The competition can be null, as after a cleanup. SetsOf then returns an empty list, so
        // no hand-picked set is passed on.
        CompetitionObject.OnCurrentChanged.SubscribeForGood(competition =>
            RequirementRuntimeFiltersSystem.TagHandPicked(CompetitionClothingObjectRequirementsList.All.SetsOf(competition)));
    }

    private static void RegisterNotices()
    {
        InGameNotificationSettings.Add(InGameNotificationType.Competition, CompetitionNotificationTracker.Build);
        InGameNotificationSettings.Add(
            InGameNotificationType.ExclusiveCompetition,
            () => new ExclusiveCompetitionInformationalNotificationTracker().Build(Icons.Trophy));
        InGameNotificationSettings.Add(
            InGameNotificationType.CompetitionItemReward,
            () => new CompetitionRewardAvailableNotificationTracker().Build(emblem: null));
        Notifications.AddSource(CompetitionNotifications.StateRows);
        // The instance is looked up only once the file database has loaded, and without one the
        // action is simply not added.
        FileDatabase.WhenLoaded(() => MobileNotifications.Instance?.AddNotificationAction("Competitions", CompetitionNotifications.Remind));
    }

    /// <summary>
    /// These values are static or belong to competitions that outlive the session, so without this
    /// step they would carry over into the next one. Each competition gets a new empty list of
    /// voting entries.
    /// </summary>
    private static void ForgetSession()
    {
        CompetitionObject.Current = null;
        CompetitionObject.LastCompetitionCompletedArgs = null;
        CompetitionEnterManager.Cleanup();
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.LoadedVotingEntries = [];
        }
    }

    /// <summary>
    /// Before the tables are read the list of competitions is empty, so an early measurement
    /// reaches only the voting manager.
    /// </summary>
    private static void BringTimesBackTo(long now)
    {
        CompetitionVotingManager.BringTimesBackTo(now);
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.BringTimesBackTo(now);
        }
    }
}
