/*
 * Breaks shaped words into lines and later places their glyphs and pictures. All line widths are
 * counted in units of the font size and multiplied by it only for Size and in Place. The
 * constructor breaks the words first, then either cuts surplus lines and adds an ellipsis or evens
 * the lines out, and measures last, because both steps change the lines. Break starts the lines
 * afresh on every call, which lets Balance try several limits.
 */
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Words broken into lines at one size and width.</summary>
internal sealed class TextBlock
{
    public const float LineHeight = 1.3f;

    private const float Baseline = 1.01f;
    /// <summary>
    /// Keeps rounding from pushing out a word that just fits; Balance also uses it as its step.
    /// </summary>
    private const float Slack = 0.01f;

    private readonly TextStyle style;
    /// <summary>
    /// A width of 200 at size 20 gives 10.01.
    /// </summary>
    private readonly float room;
    private List<List<Word>> lines = [];

    /// <param name="balanced">Evens out the lines, so that no word is left alone on the last.</param>
    public TextBlock(List<Word> words, TextStyle style, float width, bool wraps, int maxLines, bool balanced)
    {
        this.style = style;
        room = width / style.Size + Slack;
        // Without wrapping, only explicit line breaks start a new line.
        Break(words, wraps ? room : float.MaxValue);
        IsCut = lines.Count > maxLines;
        if (IsCut)
        {
            // At least one line has to remain, as the last one kept takes the ellipsis.
            lines.RemoveRange(maxLines, lines.Count - maxLines);
            EndWithEllipsis(lines[^1]);
        }
        else if (balanced && !SplitsWord && lines.Count > 1 + words.Count(word => word.Kind == WordKind.LineBreak))
        {
            // Reached only when wrapping added lines beyond the explicit breaks; otherwise there
            // is nothing to even out.
            Balance(words);
        }

        // Break leaves at least one line, so empty text still has the height of one.
        Size = new Vector2(lines.Max(WidthOf), lines.Count * LineHeight) * style.Size;
    }

    public Vector2 Size { get; }

    /// <summary>Some of the text was left out.</summary>
    public bool IsCut { get; }

    /// <summary>A word was longer than a line and had to be split.</summary>
    public bool SplitsWord { get; private set; }

    /// <summary>The glyphs by colour, and the inline pictures, placed from the block's upper left corner downward.</summary>
    public (List<(SKTextBlob Blob, Color? Color)> Glyphs, List<(Rect Area, TextSpan Span)> Sprites) Place(float alignment)
    {
        var builders = new List<(Color? Color, SKTextBlobBuilder Builder)>();
        var sprites = new List<(Rect, TextSpan)>();
        foreach (var (row, line) in lines.Index())
        {
            // Shares out the line's spare width: a line of 6 in a block of 10 starts at 2 when the
            // alignment is 0.5.
            var x = (Size.X / style.Size - WidthOf(line)) * alignment;
            foreach (var word in line)
            {
                if (word.Kind == WordKind.Sprite)
                {
                    // Pictures get negative y going down, while glyphs get positive y. At size 20
                    // the first row's pictures are centred at -13 and its baseline lies at 20.2.
                    var center = new Vector2(x + word.Width / 2, -(row + 0.5f) * LineHeight) * style.Size;
                    sprites.Add((Rect.Around(center, new Vector2(Words.SpriteSize * style.Size)), word.Span));
                }
                else if (word.Kind == WordKind.Letters)
                {
                    // Neighbouring words of one colour share a blob, even across lines; red, blue,
                    // red makes three.
                    if (builders.Count == 0 || builders[^1].Color != word.Span.Color)
                    {
                        builders.Add((word.Span.Color, new SKTextBlobBuilder()));
                    }

                    AddGlyphs(builders[^1].Builder, word, new SKPoint(x, row * LineHeight + Baseline));
                }

                x += word.Width;
            }
        }

        // Build gives null for a builder without glyphs, hence the filter. ToList builds every
        // blob before the builders are disposed. The caller owns the blobs and must dispose them.
        var glyphs = builders.Select(entry => (Blob: entry.Builder.Build()!, entry.Color)).Where(entry => entry.Blob is not null).ToList();
        builders.ForEach(entry => entry.Builder.Dispose());
        return (glyphs, sprites);
    }

    private static float WidthOf(List<Word> words) => words.Sum(word => word.Width);

    private static void TrimEnd(List<Word> line)
    {
        // Spaces at the end would otherwise count towards the width and shift aligned lines.
        while (line is [.., { Kind: WordKind.Space }])
        {
            line.RemoveAt(line.Count - 1);
        }
    }

    private void AddGlyphs(SKTextBlobBuilder builder, Word word, SKPoint origin)
    {
        foreach (var run in word.Runs)
        {
            using var font = Typefaces.FontOf(run.Typeface, style.Size);
            var places = Array.ConvertAll(run.Places, p => new SKPoint((origin.X + p.X) * style.Size, (origin.Y + p.Y) * style.Size));
            builder.AddPositionedRun(run.Glyphs, font, places);
            // The point is a copy, so this moves only the following runs of the same word.
            origin.X += run.Width;
        }
    }

    /// <summary>Narrows the text for as long as that costs no further line.</summary>
    private void Balance(List<Word> words)
    {
        var count = lines.Count;
        float widest;
        do
        {
            widest = lines.Max(WidthOf);
            // A limit just below the widest line forces something off it. Four words of width 3,
            // spaces aside, in lines of 9 and 3 become 6 and 6; the next try, at 5.99, needs four
            // lines and ends the loop.
            Break(words, widest - Slack);
        }
        while (lines.Count == count && !SplitsWord && lines.Max(WidthOf) < widest);

        // The last try went too far, so the lines are broken again at the last width that worked.
        Break(words, widest + Slack);
    }

    private void Break(List<Word> words, float limit)
    {
        (lines, SplitsWord) = ([[]], false);
        var used = 0f;
        void Append(List<Word> unbreakable)
        {
            var width = WidthOf(unbreakable);
            // A space never opens a wrapped line; it stays at the end of the full one and is
            // trimmed later. The first item of a line is taken however wide it is.
            if (used > 0 && used + width > limit && unbreakable[0].Kind != WordKind.Space)
            {
                lines.Add([]);
                used = 0;
            }

            lines[^1].AddRange(unbreakable);
            used += width;
        }

        for (var start = 0; start < words.Count;)
        {
            var end = words.FindIndex(start, word => word.Kind is WordKind.Space or WordKind.LineBreak);
            // A space or line break is a group of its own. Otherwise the group runs up to the next
            // one, which keeps a word together when its parts differ in colour.
            var group = words[start..(end == start ? start + 1 : end < 0 ? words.Count : end)];
            start += group.Count;
            if (group[0].Kind == WordKind.LineBreak)
            {
                lines.Add([]);
                used = 0;
            }
            else if (WidthOf(group) > limit)
            {
                SplitsWord = true;
                // Letters go on filling the current line and wrap one by one.
                group.SelectMany(word => Words.Spell(word, style)).ToList().ForEach(letter => Append([letter]));
            }
            else
            {
                Append(group);
            }
        }

        lines.ForEach(TrimEnd);
    }

    private void EndWithEllipsis(List<Word> line)
    {
        // Takes over the last word's span, and with it the colour; an empty line gives a default
        // one.
        var ellipsis = Words.Shape((line.LastOrDefault()?.Span ?? default) with { Text = "…" }, style);
        var letters = line.SelectMany(word => Words.Spell(word, style)).ToList();
        // Letters go from the end until the ellipsis fits; if it never does, it stands alone.
        while (letters.Count > 0 && WidthOf(letters) + ellipsis.Width > room)
        {
            letters.RemoveAt(letters.Count - 1);
        }

        line.Clear();
        line.AddRange([.. letters, ellipsis]);
    }
}
