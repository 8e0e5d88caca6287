/*
 * Holds reminders by key while the game runs and gives the system a fresh set at each pause.
 * Pausing runs the registered actions, schedules what still lies ahead, then restores the
 * dictionary; resuming cancels whatever was scheduled. One instance serves the game, and the
 * static reset does nothing without it.
 */
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Collects the features' reminders, hands them to the system when the game pauses and takes them back when it resumes.</summary>
public sealed class MobileNotifications : Component
{
    private const string AccentColor = "#FF1F83";

    private static readonly ReminderChannel Channel = new("VORLIQUE", "VORLIQUE", "Vorlique notifications", "High", "Private");

    private static readonly (int Hours, int Id)[] InactivityReminders = [(24, 242424000), (48, 484848000), (72, 727272000)];

    /// <summary>
    /// Replaced as a whole after each hand-over, so don't hold a reference to it across a pause.
    /// </summary>
    private Dictionary<string, Notification> notifications = [];
    private readonly OrderedDictionary<string, Action> actions = [];

    public static MobileNotifications? Instance { get; private set; }

    public static void ResetEverything()
    {
        Instance?.notifications.Clear();
        Instance?.actions.Clear();
        Instance?.CancelNotifications();
    }

    public void AddNotification(string id, Notification notification) => notifications[id] = notification;

    public void RemoveNotification(string id) => notifications.Remove(id);

    public bool NotificationExists(string id) => notifications.ContainsKey(id);

    /// <summary>Stores an action that runs just before the hand-over. Whatever it adds holds for that pause alone.</summary>
    public void AddNotificationAction(string id, Action action) => actions[id] = action;

    public void RemoveNotificationAction(string id) => actions.Remove(id);

    public void CancelNotifications() => LocalReminders.CancelAll();

    public void AddTimedReminderNotifications()
    {
        // The hours count from this call. Calling again overwrites the same keys, such as
        // "24Hours", and so moves the reminders later.
        foreach (var (hours, id) in InactivityReminders)
        {
            var text = $"You haven’t visited the app in {hours} hours.";
            AddNotification($"{hours}Hours", new Notification("It's been a while!", text, Clock.Now.AddHours(hours), id));
        }
    }

    protected override void OnWake()
    {
        if (Instance is not null)
        {
            // OnDestroy compares against Instance, so removing this duplicate leaves the first
            // one's reminders scheduled.
            Node.Destroy();
            return;
        }
        Instance = this;
        CancelNotifications();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            ScheduleAllNotifications();
        }
        else
        {
            CancelNotifications();
        }
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
            CancelNotifications();
        }
    }

    private void ScheduleAllNotifications()
    {
        // Taken before the actions run, so that their additions and removals can be undone below.
        var stored = notifications.ToDictionary();
        // The list is a copy, since an action may add or remove actions while it runs.
        foreach (var action in actions.Values.ToList())
        {
            Log.Guard(action);
        }

        // The system knows a reminder by its number alone, and two duels of one competition come with the same.
        var taken = new HashSet<int>();
        foreach (var (title, text, fireTime, smallIcon, largeIcon, id) in notifications.Values.Where(each => each.fireTime > Clock.Now))
        {
            var number = id;
            // Ids 5, 5 and 6 become 5, 6 and 7: each taken number moves on to the next free one.
            while (!taken.Add(number))
            {
                number++;
            }

            LocalReminders.Schedule(new Reminder(number, title, text, fireTime, smallIcon, largeIcon, AccentColor, Channel));
        }

        // Without this, reminders added by an action would still be there at the next pause, even
        // if the action no longer wanted them.
        notifications = stored;
    }
}
