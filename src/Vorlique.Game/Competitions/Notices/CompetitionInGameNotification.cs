/*
 * Describes one competition entry to the notification list: an ID and type for the row, a subject
 * and a place taken from the entry's state, and the data for its tracker. Subject and place are
 * worked out once, in the constructor, so later progress shows only in a newly built record.
 */
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The row of an entry. Its subject changes half-way through and at the end, so the list opens then.</summary>
internal sealed record CompetitionInGameNotification : InGameNotification
{
    private readonly CompetitionObject competition;
    private readonly CompetitionEntrySaveData entry;

    public CompetitionInGameNotification(CompetitionObject competition, CompetitionEntrySaveData entry)
        : base(
            CompetitionNotifications.GetCompetitionEntryID(competition, entry),
            entry.isFriendDuel ? InGameNotificationType.PlayerCompetition : InGameNotificationType.Competition)
    {
        (this.competition, this.entry) = (competition, entry);
        // The cast cuts off the fraction: a progress of 0.3 gives "0", 0.5 gives "1" and 1 gives
        // "2".
        Subjects = [$"{(int)(2 * competition.Progress(entry))}"];
        StaysOnTop = competition.GetStatus(entry) == CompetitionCompletionStatus.Completed;
    }

    public override bool IsOngoing => true;

    /// <summary>
    /// A row of another type is left as it is, since the cast then gives null.
    /// </summary>
    public override void SetUp(NotificationTracker row) =>
        (row as CompetitionNotificationTracker)?.Setup(competition, entry, CityObjectList.All.FindCityFromCompetition(competition));
}
