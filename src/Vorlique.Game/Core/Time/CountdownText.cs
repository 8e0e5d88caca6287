namespace Vorlique.Game.Core;

/// <summary>The text of a timer that is read every frame. It is rebuilt only when the units that it shows change.</summary>
/// <param name="phrase">Puts the remaining time into words; without it the text is the time alone.</param>
internal sealed class CountdownText(Func<string, string>? phrase = null)
{
    private TimeSpan writtenFor = TimeSpan.MaxValue;
    private string text = "";

    public string For(long millisecondsLeft)
    {
        var left = TimeSpan.FromMilliseconds(Math.Max(0, millisecondsLeft));
        if (left > writtenFor || TimeFormatter.ShouldUpdateTimeString(writtenFor, left))
        {
            var time = TimeFormatter.FormatTimespanToString(left);
            (writtenFor, text) = (left, phrase?.Invoke(time) ?? time);
        }

        return text;
    }
}
