/*
 * Wires the duels into the game's setup in one call to Register. It allows the save records, ties
 * CompetitionPlayerChallenges to session start and cleanup, and names the builders for the scenes
 * and popups. It then adds the city and menu buttons, a test for special offers, and the sources
 * and row builders of the notices. Most of what it passes on are delegates, which the receivers
 * call later.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>Registers the duels between friends: their challenges, the ways into them, and their results.</summary>
public static class DuelsFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<CompetitionPlayerChallengesSaveData>();
        SaveRecords.Allow<AcceptedChallenge>();
        SaveRecords.Allow<EndedDuel>();
        SaveRecords.Allow<SentChallenge>();
        SaveRecords.Allow<TakenRefund>();
        setup.OnSessionStart(OnlineModule.CompetitionPlayerChallenges, CompetitionPlayerChallenges.Initialize);
        setup.OnCleanup(CleanupStep.CompetitionPlayerChallenges, CompetitionPlayerChallenges.Dispose);

        setup.Scene(SceneNames.COMPETITIONENTER_SCENE_NAME, CompetitionFriendPlayerEnterManager.Build);
        setup.Scene(SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME, FriendDuelResults.Build);
        setup.Popup(PopupNames.COMPETITION_CHOOSE_FRIEND_POPUP, PopupCanvas.Normal, CompetitionChooseFriendPopup.Build);
        // CompetitionPlayerChallengesPopup.Open and the menu button ask for the popup by this same
        // name.
        setup.Popup(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME, PopupCanvas.Normal, CompetitionPlayerChallengesPopup.Build);
        // This Build needs an icon and texts, so a lambda wraps it where the other popups pass
        // their method directly.
        setup.Popup(PopupNames.UNLOCK_CHALLENGES_FEATURE_POPUP_NAME, PopupCanvas.Overlay, () =>
            new UnlockFeatureByCompetitionsEnteredPopup().Build(
                Icons.Duel, "Challenges are locked", "Enter more competitions to challenge your friends to a duel of looks!"));
        CityButton.Add(CityButtonPlace.Duel, () => new CityDuelChallengeButton());
        ContextualMenu.Add(MenuEntry.Challenges, () => new NavigationViewPlayerChallengesButton());
        // The count is taken at each call, so the answer follows challenges as they are sent and
        // settled.
        SpecialOffers.AwaitsFriend = competition =>
            CompetitionPlayerChallenges.GetSentCompetitionChallengeCount(competition.ServerID) > 0;

        // StateReceived and StateRefunds yield notices of the types CompetitionPlayerInfoChallenge
        // and CompetitionPlayerCancelledChallenge, whose rows are registered below.
        Notifications.AddSource(CompetitionPlayerChallenges.StateReceived);
        Notifications.AddSource(CompetitionPlayerChallenges.StateRefunds);
        InGameNotificationSettings.Add(InGameNotificationType.PlayerCompetition, CompetitionPlayerChallengeNotificationTracker.Build);
        InGameNotificationSettings.Add(
            InGameNotificationType.CompetitionPlayerInfoChallenge,
            () => new ActionableNotificationTracker().Build(Icons.Duel));
        InGameNotificationSettings.Add(
            InGameNotificationType.CompetitionPlayerCancelledChallenge,
            () => new ActionableNotificationTracker().Build(Icons.Undo));
    }
}
