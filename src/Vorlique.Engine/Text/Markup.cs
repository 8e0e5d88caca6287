using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Vorlique.Engine;

/// <summary>A stretch of text in one style, or one inline picture.</summary>
internal readonly record struct TextSpan(string Text, bool Bold, bool Italic, Color? Color, int? Sprite = null);

/// <summary>
/// The tags of rich text: b, i, color=#RRGGBB[AA] or a colour's name, and sprite=N with an optional colour.
/// A tag may be left open, and anything else in angle brackets is plain text.
/// </summary>
public static partial class Markup
{
    // An invisible character after a bracket keeps it from starting a tag.
    private const string EscapedBracket = "<\u2060";

    /// <summary>Makes text that a player wrote safe to join into rich text.</summary>
    public static string Escape(string text) => text.Replace("<", EscapedBracket, StringComparison.Ordinal);

    public static string Colored(string text, Color color) => $"<color={color}>{text}</color>";

    public static string Strip(string text) => Parse(text).Aggregate(new StringBuilder(), (all, span) => all.Append(span.Text)).ToString();

    internal static List<TextSpan> Parse(string text)
    {
        var spans = new List<TextSpan>();
        var colors = new Stack<Color?>([null]);
        var (bold, italic, position) = (0, 0, 0);
        void AddText(int end) =>
            spans.Add(new(text[position..end].Replace(EscapedBracket, "<", StringComparison.Ordinal), bold > 0, italic > 0, colors.Peek()));

        foreach (Match tag in Tags().Matches(text))
        {
            AddText(tag.Index);
            position = tag.Index + tag.Length;
            var color = tag.Groups["color"].Success ? ParseColor(tag.Groups["color"].Value) : null;
            switch (tag.Value)
            {
                case "<b>" or "</b>":
                    bold = Math.Max(0, bold + (tag.Value == "<b>" ? 1 : -1));
                    break;
                case "<i>" or "</i>":
                    italic = Math.Max(0, italic + (tag.Value == "<i>" ? 1 : -1));
                    break;
                case "</color>" when colors.Count > 1:
                    colors.Pop();
                    break;
                case "</color>":
                    break;
                case var _ when tag.Groups["sprite"] is { Success: true } sprite:
                    spans.Add(new("", false, false, color, int.Parse(sprite.Value, CultureInfo.InvariantCulture)));
                    break;
                default:
                    colors.Push(color ?? colors.Peek());
                    break;
            }
        }

        AddText(text.Length);
        return spans;
    }

    private static Color? ParseColor(string value) => value switch
    {
        "green" => Color.Hex(0x1E8264),
        "red" => Color.Hex(0xC92A2A),
        "yellow" => Color.Hex(0xF2B33D),
        "white" => Color.White,
        "black" => Color.Black,
        _ => Color.TryParse(value, out var color) ? color : null,
    };

    [GeneratedRegex(@"</?[bi]>|</color>|<color=(?<color>#?\w+)>|<sprite=(?<sprite>[0-9]{1,4})(,? *color=(?<color>#?\w+))?>")]
    private static partial Regex Tags();
}
