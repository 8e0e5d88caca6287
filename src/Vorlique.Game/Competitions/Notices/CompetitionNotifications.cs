using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

/// <summary>Gives each of the player's entries a row in the notification list, and a reminder while the game is closed.</summary>
public static class CompetitionNotifications
{
    public static string GetCompetitionEntryID(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        FormattableString.Invariant($"{competition.Id}{entry.id}");

    public static void Cancel(CompetitionObject competition, CompetitionEntrySaveData entry) =>
        Notifications.Cancel(GetCompetitionEntryID(competition, entry));

    /// <summary>Later rows lie on top, so the entries that most want the player's attention come last.</summary>
    internal static void ShowCompetitionNotifications()
    {
        var entries =
            from competition in CompetitionObjectList.All
            from entry in competition.GetAllEntries()
            orderby competition.CanSkip(entry), competition.GetStatus(entry) == Completed, competition.TimeLeft(entry) descending
            select (competition, entry);
        foreach (var (competition, entry) in entries)
        {
            ShowSingleCompetitionNotification(competition, entry);
        }
    }

    internal static void ShowSingleCompetitionNotification(CompetitionObject competition, CompetitionEntrySaveData entry)
    {
        var id = GetCompetitionEntryID(competition, entry);
        MobileNotifications.Instance?.AddNotificationAction(id, () => UpdateReminder(id, competition, entry));
        var type = entry.isFriendDuel ? InGameNotificationType.PlayerCompetition : InGameNotificationType.Competition;
        if (competition.GetStatus(entry) == None
            || Notifications.Instance is not { } centre
            || centre.Holder.AddRow(id, type) is not CompetitionNotificationTracker row)
        {
            return;
        }

        row.Setup(competition, entry, CityObjectList.All.FindCityFromCompetition(competition));

        // The list opens by itself half-way through or, when that has passed, at the end.
        var untilEnd = (competition.TimeLeft(entry) - CompetitionObject.CompletionMargin) / 1000f;
        var half = (competition.Duration(entry) - CompetitionObject.CompletionMargin) / 2000f;
        if (untilEnd > 0)
        {
            centre.ShowAfter(untilEnd >= half ? untilEnd - half : untilEnd);
        }
    }

    private static void UpdateReminder(string id, CompetitionObject competition, CompetitionEntrySaveData entry)
    {
        if (!MultiplayerController.ServerTimeAvailable || MobileNotifications.Instance is not { } reminders)
        {
            return;
        }

        if (competition.GetStatus(entry) == Entered && Settings.GetSettingState(Setting.CompetitionNotification))
        {
            var end = Clock.Now.AddMilliseconds(competition.TimeLeft(entry));
            var title = $"{competition.Name} Competition has Ended!";
            reminders.AddNotification(id, new(title, "Tap to check out the results.", end, competition.Id));
        }
        else
        {
            reminders.RemoveNotification(id);
        }
    }
}
