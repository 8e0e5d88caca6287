/*
 * Checks markup, fitting, line balancing and drawing of a single Label that the tests of this
 * class configure in turn. Results are read from the label's own measurements or, where only the
 * picture can tell, from the pixels of a drawn frame that differ from its corner. The last test
 * feeds random and awkward strings and expects no logged error.
 */
using CsCheck;

namespace Vorlique.Engine.Tests;

public sealed class LabelTests : EngineTest
{
    private readonly Label label = new("", new TextStyle(40), Color.Black);

    [Theory]
    [InlineData("<b>Win</b> <color=#FF0000>now", "Win now")]
    [InlineData("5 <sprite=0, color=#FFFFFFFF><sprite=1>", "5 ")]
    [InlineData("a < b <3 </color></b><size=9>", "a < b <3 <size=9>")]
    public void TagsAreTakenOutAndEscapedTextReadsAsWritten(string text, string read)
    {
        // Known tags go, even closing ones without an opening. A bare < and the unknown size tag
        // are ordinary text.
        Assert.Equal(read, Markup.Strip(text));
        Assert.Equal(text, Markup.Strip(Markup.Escape(text)));
    }

    [Fact]
    public void ALineShrinksBeforeItIsCutAndOverflowIsReported()
    {
        Show(new Node().With(label).Sized(200, 52));
        label.Text = "Brunch party";
        // The box has room for one 52-high line, and this text needs two at size 40.
        Assert.True(label.Overflows);

        (label.MaxLines, label.MinSize) = (1, 30);
        // Limited to one line, the text may shrink down to 30, which is enough here.
        Assert.Equal((false, false), (label.Overflows, label.IsCut));

        label.Text = "Brunch party by the river";
        // Even at size 30 this is too long, so the text is cut. A cut text fits its box and
        // therefore does not count as overflowing.
        Assert.Equal((false, true), (label.Overflows, label.IsCut));
    }

    [Fact]
    public void CentredTextEvensOutItsLinesWithoutTakingAnother()
    {
        Show(new Node().With(label).Sized(800, 300));
        (label.Text, label.Color) = ("Unlock and travel to Vancouver to collect it!", new Color(1, 0, 0));
        // Both values must be taken before the alignment changes. The height of 104 is two lines
        // of 52.
        var (height, width) = (label.MeasureHeight(800), InkedWidth());

        label.Alignment = Anchor.Left;

        Assert.Equal([104, 104], [height, label.MeasureHeight(800)]);
        // Left-aligned text fills its first line as far as it can. Centred text spreads the words
        // over both lines, so its widest line is clearly shorter.
        Assert.InRange(width / InkedWidth(), 0.5, 0.7);

        double InkedWidth()
        {
            using var frame = Draw();
            var pixels = frame.Pixels;
            // The index modulo the width is the pixel's column. The corner pixel supplies the
            // background colour.
            var columns = pixels.Index().Where(pixel => pixel.Item != pixels[0]).Select(pixel => pixel.Index % frame.Width).ToList();
            return columns.Max() - columns.Min();
        }
    }

    [Theory]
    [InlineData("\u0301")]
    [InlineData("\u0301\u00ad")]
    public void AccentsDoNotPileUpBeyondTheLine(string accent)
    {
        Show(new Node().With(label).Sized(800, 900));
        label.Text = "Z" + string.Concat(Enumerable.Repeat(accent, 30));

        using var frame = Draw();
        var pixels = frame.Pixels;
        var rows = pixels.Index().Where(pixel => pixel.Item != pixels[0]).Select(pixel => pixel.Index / frame.Width).ToList();

        // Converts rows into layout units, 1920 to the full height. The Z alone needs at least 20,
        // and thirty accents may not take it beyond one line of 52.
        Assert.InRange((rows.Max() - rows.Min()) * 1920f / frame.Height, 20, 52);
    }

    [Fact]
    public void AnyStringIsLaidOutAndDrawn()
    {
        Show(new Node().With(label).Sized(120, 300));
        label.MaxLines = 3;
        string[] awkward = ["<b>", "<sprite=7>", " ", "\n", "\ud83d", "👩‍👩‍👧", "שלום", "e\u0301", "\0", "\u200b", "東京"];

        // Mixes up to eight pieces, random or from the list, which holds half a surrogate pair,
        // joined emoji, right-to-left text and a sprite number. One thread is needed because all
        // samples share the label and the runtime.
        Gen.OneOf(Gen.String[0, 6], Gen.Int[0, awkward.Length - 1].Select(index => awkward[index])).Array[0, 8].Sample(
            pieces =>
            {
                label.Text = string.Concat(pieces);
                Draw(54, 96).Dispose();
                Assert.Empty(Errors);
            },
            iter: 300,
            threads: 1);
    }
}
