using Vorlique.Services;

namespace Vorlique.Desktop;

/// <summary>Shows the reminders that the game has handed over as they fall due, for as long as its window is minimised.</summary>
internal sealed class ReminderAlarm(INotifier notifier, TimeProvider time)
{
    private Queue<(DateTimeOffset FiresAt, Reminder Reminder)> waiting = [];

    /// <summary>Takes the reminders' local times for moments, which a change of the time zone does not move.</summary>
    public void Set(IEnumerable<Reminder> reminders)
    {
        var now = time.GetLocalNow();
        waiting = new(
            from reminder in reminders
            where reminder.FireTime > now.DateTime
            orderby reminder.FireTime
            select (now + (reminder.FireTime - now.DateTime), reminder));
    }

    public void ShowDue()
    {
        while (waiting.TryPeek(out var next) && next.FiresAt <= time.GetUtcNow())
        {
            waiting.Dequeue();
            notifier.Show(next.Reminder.Title, next.Reminder.Text);
        }
    }

    public void Cancel()
    {
        waiting.Clear();
        notifier.Withdraw();
    }
}
