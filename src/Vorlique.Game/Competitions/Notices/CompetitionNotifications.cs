using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

/// <summary>Gives each of the player's entries a row in the notification list, and a reminder while the game is closed.</summary>
public static class CompetitionNotifications
{
    private static IEnumerable<(CompetitionObject Competition, CompetitionEntrySaveData Entry)> Entries =>
        CompetitionObjectList.All
            .SelectMany(competition => competition.GetAllEntries(), (competition, entry) => (competition, entry))
            .Where(each => each.competition.GetStatus(each.entry) != None);

    public static string GetCompetitionEntryID(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        FormattableString.Invariant($"{competition.Id}{entry.id}");

    /// <summary>Later rows lie on top, so the entries that most want the player's attention come last.</summary>
    internal static IEnumerable<InGameNotification> StateRows() =>
        from each in Entries
        orderby each.Competition.CanSkip(each.Entry),
            each.Competition.GetStatus(each.Entry) == Completed,
            each.Competition.TimeLeft(each.Entry) descending
        select new CompetitionInGameNotification(each.Competition, each.Entry);

    /// <summary>Runs at each pause.</summary>
    internal static void Remind()
    {
        if (!MultiplayerController.ServerTimeAvailable || !Settings.GetSettingState(Setting.CompetitionNotification))
        {
            return;
        }

        foreach (var (competition, entry) in Entries.Where(each => each.Competition.GetStatus(each.Entry) == Entered))
        {
            var end = Clock.Now.AddMilliseconds(competition.TimeLeft(entry));
            MobileNotifications.Instance?.AddNotification(
                GetCompetitionEntryID(competition, entry),
                new($"{competition.Name} Competition has Ended!", "Tap to check out the results.", end, competition.Id));
        }
    }
}
