using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>The text of a timer that is read every frame. It is rebuilt only when the units that it shows change.</summary>
/// <param name="phrase">Puts the remaining time into words.</param>
internal sealed class CountdownText(Func<string, string> phrase)
{
    private TimeSpan writtenFor = TimeSpan.MaxValue;
    private string text = "";

    public string For(long millisecondsLeft)
    {
        var left = TimeSpan.FromMilliseconds(Math.Max(0, millisecondsLeft));
        if (left > writtenFor || TimeFormatter.ShouldUpdateTimeString(writtenFor, left))
        {
            (writtenFor, text) = (left, phrase(TimeFormatter.FormatTimespanToString(left)));
        }

        return text;
    }
}
