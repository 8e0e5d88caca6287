using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Registers the competitions, their results and voting.</summary>
public static partial class CompetitionsFeature
{
    public static void Register(GameSetup setup)
    {
        MultiplayerController.OnServerTimeMeasured += BringTimesBackTo;
        SaveRecords.Allow<CompetitionObjectSaveData>();
        SaveRecords.Allow<CompetitionEntrySaveData>();
        setup.Popup(PopupNames.CHECK_REQUIREMENTS_POPUP, PopupCanvas.Overlay, CheckRequirementsPopup.Build);
        setup.Popup(PopupNames.COMPETITION_SELECTION_POPUP_NAME, PopupCanvas.Overlay, CompetitionSelectionPopup.BuildStandAlone);
        setup.Popup(PopupNames.COMPETITION_INFO_POPUP_NAME, PopupCanvas.Overlay, CompetitionInfoPopup.BuildStandAlone);
        setup.OnLaunch(LaunchStep.Tables, () => new CompetitionsReader().Read());
        setup.InSessionRoot(() => new EntryCompletion());
        setup.InSessionRoot(() => new FixForNotReceivedWonClothes());
        setup.OnCleanup(CleanupStep.CurrentCompetition, ForgetSession);
        RegisterResults(setup);
        RegisterVoting(setup);
        RegisterReactions();
        RegisterNotices();
    }

    // These come before any listener that a launch or a scene adds, so those find the statistics up to date.
    private static void RegisterReactions()
    {
        EventManager.OnCompetitionCompleted.SubscribeForGood(result =>
        {
            var won = result.Outcome == CompetitionOutcome.Win;
            Statistics.RecordCompleted(
                result.CompetitionObject.Id, won, result.LikesGathered, result.StarsReceived, result.EntrySaveData.isFriendDuel);
        });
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
            () => new CompetitionRewardAvailableNotificationTracker().Build(Icons.Gift));
        Notifications.AddSource(CompetitionNotifications.StateRows);
        FileDatabase.WhenLoaded(() => MobileNotifications.Instance?.AddNotificationAction("Competitions", CompetitionNotifications.Remind));
    }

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

    private static void BringTimesBackTo(long now)
    {
        CompetitionVotingManager.BringTimesBackTo(now);
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.BringTimesBackTo(now);
        }
    }
}
