namespace Vorlique.Services;

/// <summary>How the system presents the reminders sent on one channel.</summary>
public sealed record ReminderChannel(string Id, string Name, string Description, string Importance, string LockScreenVisibility);

public sealed record Reminder(
    int Id, string Title, string Text, DateTime FireTime, string SmallIcon, string LargeIcon, string Color, ReminderChannel Channel);

/// <summary>The reminders that a paused game has handed over. They are kept in the data folder, for its host to show.</summary>
public static class LocalReminders
{
    private const string FileName = "reminders.json";

    public static IReadOnlyList<Reminder> Scheduled => DeviceFiles.Read<List<Reminder>>(FileName);

    /// <summary>Replaces any reminder of the same id.</summary>
    public static void Schedule(Reminder reminder) => DeviceFiles.Change<List<Reminder>>(FileName, all =>
    {
        all.RemoveAll(other => other.Id == reminder.Id);
        all.Add(reminder);
    });

    public static void CancelAll()
    {
        if (Scheduled.Count > 0)
        {
            DeviceFiles.Change<List<Reminder>>(FileName, all => all.Clear());
        }
    }
}
