using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>The countdown to the next voting batch. Each of its last three seconds ticks, once in its life.</summary>
public sealed class VotingTimerText(Label timerText) : Component
{
    private readonly HashSet<int> secondsToTick = [3, 2, 1];

    public bool PlaySounds { get; init; } = true;

    public void DisplayTimer(long milliseconds) => FormatTimeLeftText(milliseconds);

    /// <summary>Shows and gives the two largest of hours, minutes and seconds; whole days are left out.</summary>
    public string FormatTimeLeftText(long milliseconds)
    {
        var left = TimeSpan.FromMilliseconds(milliseconds);
        if (PlaySounds && left is { Hours: 0, Minutes: 0 } && secondsToTick.Remove(left.Seconds))
        {
            Tick(last: left.Seconds == 1);
        }

        return timerText.Text = left switch
        {
            { Hours: > 0 } => Invariant($"{left.Hours:D2}:{left.Minutes:D2}"),
            { Minutes: > 0 } => Invariant($"{left.Minutes:D2}:{left.Seconds:D2}"),
            _ => Invariant($"{left.Seconds:D2}"),
        };
    }

    private void Tick(bool last)
    {
        SoundManager.Instance.Play(Sound.VotingMavetteTimerCountClick);
        if (last)
        {
            Tween.Delay(Node, 1, () => SoundManager.Instance.Play(Sound.VotingMavetteTimerEndNotification));
        }
    }
}
