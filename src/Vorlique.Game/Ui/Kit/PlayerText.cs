using System.Globalization;

namespace Vorlique.Game.Ui;

/// <summary>What a player wrote, made fit to stand inside one of the game's own sentences.</summary>
public static class PlayerText
{
    private const int LongestName = 24;

    /// <summary>The text on one line, cut short with an ellipsis if it is long, and with nothing in it that reads as a tag.</summary>
    public static string Inline(string? text, int longest = LongestName)
    {
        var line = new StringInfo((text ?? "").ReplaceLineEndings(" "));
        return Markup.Escape(line.LengthInTextElements > longest ? line.SubstringByTextElements(0, longest - 1) + "…" : line.String);
    }

    public static string Bold(string? name) => $"<b>{Inline(name)}</b>";
}
