using Vorlique.Game.Competition;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<CompetitionObject, CompetitionEntrySaveData> OnCompetitionEntered = new();
    public static readonly GameEvent<CompetitionCompletedEventArgs> OnCompetitionCompleted = new();
    public static readonly GameEvent<CompetitionObject> OnCompetitionNotificationClicked = new();

    public static void CompetitionEntered(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        OnCompetitionEntered.Raise(competition, entry);

    public static void CompetitionCompleted(CompetitionCompletedEventArgs args) => OnCompetitionCompleted.Raise(args);

    public static void CompetitionNotificationClicked(CompetitionObject competition) => OnCompetitionNotificationClicked.Raise(competition);
}
