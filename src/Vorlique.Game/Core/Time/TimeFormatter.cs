using static System.FormattableString;

namespace Vorlique.Game.Core;

/// <summary>The remaining-time text of every timer.</summary>
public static class TimeFormatter
{
    /// <summary>The two largest units, such as "5d 3h" or "12m 5s"; the second is left out when it is 0.</summary>
    public static string FormatTimespanToString(TimeSpan timespan) => timespan switch
    {
        { Days: >= 1 } => Units(timespan.Days, 'd', timespan.Hours, 'h'),
        { Hours: >= 1 } => Units(timespan.Hours, 'h', timespan.Minutes, 'm'),
        { Minutes: >= 1 } => Units(timespan.Minutes, 'm', timespan.Seconds, 's'),
        _ => Invariant($"{timespan.Seconds}s"),
    };

    /// <inheritdoc cref="FormatTimespanToString"/>
    public static string FormatMilliseconds(long milliseconds) => FormatTimespanToString(TimeSpan.FromMilliseconds(milliseconds));

    /// <summary>Whether a text shown for <paramref name="previous"/> must be rebuilt as the timer counts down.</summary>
    public static bool ShouldUpdateTimeString(TimeSpan previous, TimeSpan current)
    {
        if (previous.Days != current.Days || previous.Hours != current.Hours)
        {
            return true;
        }

        var minutesChanged = previous.Minutes >= 1 && previous.Minutes != current.Minutes;
        var secondsChanged = previous.Hours < 1 && previous.Seconds >= 1 && previous.Seconds != current.Seconds;
        return minutesChanged || secondsChanged;
    }

    private static string Units(int large, char largeUnit, int small, char smallUnit) =>
        small == 0 ? Invariant($"{large}{largeUnit}") : Invariant($"{large}{largeUnit} {small}{smallUnit}");
}
