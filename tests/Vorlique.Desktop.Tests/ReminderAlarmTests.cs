/*
 * Runs ReminderAlarm on a fake clock, with the test class itself as the notifier: showing a
 * reminder adds its title to a list, and withdrawing empties that list.
 */
using Microsoft.Extensions.Time.Testing;
using Vorlique.Services;

namespace Vorlique.Desktop.Tests;

public sealed class ReminderAlarmTests : INotifier
{
    private readonly FakeTimeProvider time = new();
    private readonly List<string> showing = [];

    [Fact]
    public void EachReminderShowsOnceAtItsMomentInAnyTimeZoneUntilThePlayerIsBack()
    {
        time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), null, null));
        var alarm = new ReminderAlarm(this, time);
        alarm.Set([In(30, "streak"), In(-1, "missed"), In(5, "landed"), In(90, "results")]);

        // The reminders were built and set at UTC+9, so their local times now lie nine hours ahead
        // of the clock, yet they must still fall due at the same instants.
        time.SetLocalTimeZone(TimeZoneInfo.Utc);
        Assert.Equal([], After(4));
        Assert.Equal(["landed"], After(1));
        Assert.Equal(["landed", "streak"], After(40));
        alarm.Cancel();
        // By now 105 minutes have passed, so "results", set for minute 90, would show if Cancel
        // had left it pending.
        Assert.Equal([], After(60));

        List<string> After(int minutes)
        {
            time.Advance(TimeSpan.FromMinutes(minutes));
            alarm.ShowDue();
            return showing;
        }
    }

    void INotifier.Show(string title, string text) => showing.Add(title);

    void INotifier.Withdraw() => showing.Clear();

    private Reminder In(int minutes, string title) =>
        new(minutes, title, "", time.GetLocalNow().DateTime.AddMinutes(minutes), "", "", "", new ReminderChannel("", "", "", "", ""));
}
