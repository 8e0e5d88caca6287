using Vorlique.Game.Competition;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<CompetitionObject, CompetitionEntrySaveData> OnCompetitionEntered = new();
    public static readonly GameEvent<CompetitionCompletedEventArgs> OnCompetitionCompleted = new();
    public static readonly GameEvent<CompetitionObject> OnCompetitionNotificationClicked = new();
    public static readonly GameEvent OnVoteButtonClicked = new();
    public static readonly GameEvent<CompetitionUserData, int> OnVoted = new();
    public static readonly GameEvent<FinishedVotingEventArgs> OnFinishedVoting = new();
    public static readonly GameEvent<int> OnCompetitionPlayerVoteDirection = new();
    public static readonly GameEvent<bool> OnCompetitionGuessedVoteCorrectly = new();
    public static readonly GameEvent<bool> OnVotingAbusiveBehaviourChanged = new();

    public static void CompetitionEntered(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        OnCompetitionEntered.Raise(competition, entry);

    public static void CompetitionCompleted(CompetitionCompletedEventArgs args) => OnCompetitionCompleted.Raise(args);

    public static void CompetitionNotificationClicked(CompetitionObject competition) => OnCompetitionNotificationClicked.Raise(competition);

    public static void VoteButtonClicked() => OnVoteButtonClicked.Raise();

    public static void Voted(CompetitionUserData competitor, int likesGiven) => OnVoted.Raise(competitor, likesGiven);

    public static void FinishedVoting(FinishedVotingEventArgs args) => OnFinishedVoting.Raise(args);

    public static void CompetitionPlayerVoteDirection(int direction) => OnCompetitionPlayerVoteDirection.Raise(direction);

    public static void CompetitionGuessedVoteCorrectly(bool correct) => OnCompetitionGuessedVoteCorrectly.Raise(correct);

    public static void VotingAbusiveBehaviourChanged(bool value) => OnVotingAbusiveBehaviourChanged.Raise(value);
}
