using Vorlique.Services;

namespace Vorlique.Desktop;

/// <summary>Shows the reminders that the game has handed over as they fall due, for as long as its window is minimised.</summary>
internal sealed class ReminderAlarm(INotifier notifier, TimeProvider time)
{
    private Queue<Reminder> waiting = [];

    private DateTime Now => time.GetLocalNow().DateTime;

    public void Set(IEnumerable<Reminder> reminders) =>
        waiting = new(reminders.Where(reminder => reminder.FireTime > Now).OrderBy(reminder => reminder.FireTime));

    public void ShowDue()
    {
        while (waiting.TryPeek(out var next) && next.FireTime <= Now)
        {
            waiting.Dequeue();
            notifier.Show(next.Title, next.Text);
        }
    }

    public void Cancel()
    {
        waiting.Clear();
        notifier.Withdraw();
    }
}
