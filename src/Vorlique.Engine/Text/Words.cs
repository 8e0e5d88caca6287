using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorlique.Engine;

internal enum WordKind
{
    Letters,
    Space,
    LineBreak,
    Sprite,
}

/// <summary>The least piece of text that line breaking moves: a word or a part of one in a single style.</summary>
internal sealed record Word(WordKind Kind, TextSpan Span, GlyphRun[] Runs, float Width);

/// <summary>Cuts styled text into shaped words, at a size of one unit.</summary>
internal static partial class Words
{
    public const float SpriteSize = 1.15f;

    private const float SpriteMargins = 0.15f;

    public static List<Word> From(IEnumerable<TextSpan> spans, TextStyle style)
    {
        var words = new List<Word>();
        foreach (var span in spans)
        {
            if (span.Sprite is not null)
            {
                words.Add(new Word(WordKind.Sprite, span, [], SpriteSize + SpriteMargins));
            }

            words.AddRange(Pieces().Matches(span.Text).Select(piece => piece.Value switch
            {
                "\n" => new Word(WordKind.LineBreak, span, [], 0),
                " " or "\t" => Shape(span with { Text = " " }, style) with { Kind = WordKind.Space },
                var letters => Shape(span with { Text = letters }, style),
            }));
        }

        return words;
    }

    public static Word Shape(TextSpan span, TextStyle style)
    {
        var bolder = style.Weight >= FontWeight.Bold ? FontWeight.ExtraBold : FontWeight.Bold;
        var runs = Runtime.Current.Typefaces.Shape(span.Text, span.Bold ? bolder : style.Weight, span.Italic || style.Italic);
        return new Word(WordKind.Letters, span, runs, runs.Sum(run => run.Width));
    }

    /// <summary>A word as its single characters, for one that is longer than a line.</summary>
    public static IEnumerable<Word> Spell(Word word, TextStyle style)
    {
        if (word.Kind != WordKind.Letters)
        {
            yield return word;
            yield break;
        }

        for (var letters = StringInfo.GetTextElementEnumerator(word.Span.Text); letters.MoveNext();)
        {
            yield return Shape(word.Span with { Text = letters.GetTextElement() }, style);
        }
    }

    [GeneratedRegex(@"[ \t\n]|[^ \p{Cc}]+")]
    private static partial Regex Pieces();
}
