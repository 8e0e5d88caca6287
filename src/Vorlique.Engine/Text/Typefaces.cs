/*
 * Gives each word as runs of placed glyphs and keeps the results. On a cache miss the word is
 * walked rune by rune and cut wherever the typeface changes, and each stretch is shaped on its own
 * with HarfBuzz. The faces, shaping tools and fallbacks found on the way are kept too and, unlike
 * the words, never dropped. The caches are plain dictionaries without locks, so calls must not
 * overlap on several threads.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Vorlique.Engine;

/// <summary>Glyphs of one typeface with their places, at a size of one unit.</summary>
internal sealed record GlyphRun(SKTypeface Typeface, ushort[] Glyphs, SKPoint[] Places, float Width);

/// <summary>Turns words into glyphs: in the game's typeface where it has them, else in one of the system's.</summary>
internal sealed class Typefaces
{
    private const float ShapingSize = 100;
    private const int CachedWords = 8192;

    /// <summary>Any number of accents may follow a letter, and a pile of them would reach across the screen.</summary>
    private const int MostMarksOnALetter = 2;

    private readonly Dictionary<string, SKTypeface> faces = [];
    private readonly Dictionary<SKTypeface, (SKFont Font, SKShaper Shaper)> shapers = [];
    /// <summary>
    /// A null is kept as well, so a character that no font has is searched for only once.
    /// </summary>
    private readonly Dictionary<int, SKTypeface?> fallbacks = [];
    private readonly Dictionary<(string, FontWeight, bool), GlyphRun[]> words = [];

    private SKFont[] SystemFonts =>
        field ??= [.. SKFontManager.Default.FontFamilies.Select(name => SKTypeface.FromFamilyName(name).ToFont())];

    public static SKFont FontOf(SKTypeface typeface, float size) =>
        new(typeface, size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };

    public GlyphRun[] Shape(string word, FontWeight weight, bool italic)
    {
        if (!words.TryGetValue((word, weight, italic), out var runs))
        {
            // A full cache is emptied whole, not trimmed. Runs handed out earlier stay usable, as
            // only the dictionary lets go of them.
            if (words.Count >= CachedWords)
            {
                words.Clear();
            }

            words[(word, weight, italic)] = runs = [.. SplitByTypeface(word, Face(weight, italic))];
        }

        return runs;
    }

    private IEnumerable<GlyphRun> SplitByTypeface(string word, SKTypeface own)
    {
        var stretch = new StringBuilder();
        var current = own;
        var marks = 0;
        foreach (var rune in word.EnumerateRunes())
        {
            // A format character, such as a zero-width joiner, leaves the count as it is. A letter
            // with three accents counts 0, 1, 2, 3, and the third accent is dropped.
            marks = Rune.GetUnicodeCategory(rune) switch
            {
                UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => marks + 1,
                UnicodeCategory.Format => marks,
                _ => 0,
            };
            if (marks > MostMarksOnALetter)
            {
                continue;
            }

            // The own typeface is also the last resort, so a character found nowhere still yields
            // a glyph, the one for missing characters.
            var typeface = ToolsFor(own).Font.ContainsGlyph(rune.Value) ? own : Fallback(rune.Value) ?? own;
            if (typeface != current && stretch.Length > 0)
            {
                yield return Shape(stretch.ToString(), current);
                stretch.Clear();
            }

            current = typeface;
            stretch.Append(rune.ToString());
        }

        if (stretch.Length > 0)
        {
            yield return Shape(stretch.ToString(), current);
        }
    }

    private GlyphRun Shape(string text, SKTypeface typeface)
    {
        var (font, shaper) = ToolsFor(typeface);
        var shaped = shaper.Shape(text, font);
        // Dividing by the shaping size brings everything to one unit: a width of 55 becomes 0.55,
        // which a text of size 40 scales to 22.
        return new GlyphRun(
            typeface,
            Array.ConvertAll(shaped.Codepoints, glyph => (ushort)glyph),
            Array.ConvertAll(shaped.Points, point => new SKPoint(point.X / ShapingSize, point.Y / ShapingSize)),
            shaped.Width / ShapingSize);
    }

    private (SKFont Font, SKShaper Shaper) ToolsFor(SKTypeface typeface) => shapers.TryGetValue(typeface, out var tools)
        ? tools
        : shapers[typeface] = (FontOf(typeface, ShapingSize), new SKShaper(typeface));

    private SKTypeface? Fallback(int codePoint) => fallbacks.TryGetValue(codePoint, out var typeface)
        ? typeface
        : fallbacks[codePoint] = SKFontManager.Default.MatchCharacter(codePoint)
            ?? Array.Find(SystemFonts, font => font.ContainsGlyph(codePoint))?.Typeface;

    /// <summary>
    /// Every italic weight but Regular shares BoldItalic. Upright weights put their enum name into
    /// the file name, so renaming a member changes the file that is looked for.
    /// </summary>
    private SKTypeface Face(FontWeight weight, bool italic)
    {
        // The family's regular cut is too thin at the size of a desktop window.
        var name = weight == FontWeight.Regular ? (italic ? "MediumItalic" : "Medium") : italic ? "BoldItalic" : weight.ToString();
        if (!faces.TryGetValue(name, out var face))
        {
            var file = Path.Combine(AppContext.BaseDirectory, "fonts", $"OpenSans-{name}.ttf");
            faces[name] = face = SKTypeface.FromFile(file) ?? throw new FileNotFoundException("A font is missing.", file);
        }

        return face;
    }
}
