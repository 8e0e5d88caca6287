/*
 * Draws one page of look pairs as a PNG for a judge. Write divides the page into equal cells,
 * gives the first to the competition's card and the others to the pairs, and DrawLook places each
 * dressed model in its half of a cell. Canvas state is saved and restored around each part, so
 * that one part's shifts and clips do not reach the next.
 */
using SkiaSharp;
using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>A competition's card and pairs of looks on the same model, and nothing else that could sway a judge.</summary>
internal static class PairSheet
{
    /// <summary>
    /// With the card this fills 6 cells, or 3 columns by 2 rows. One more than this number must
    /// stay a multiple of Columns, or the page height cuts off the last row. JuryPairsTool also
    /// draws this many pairs for each contest.
    /// </summary>
    public const int Pairs = 5;

    private const int Columns = 3;
    private const int Margin = 16;
    private const int LineHeight = 36;
    private const int WordsToALine = 6;

    private static readonly SKSizeI Cell = new(600, 720);
    private static readonly SKFont Font = new(ShotSheet.Font.Typeface, 26);
    private static readonly SKPaint Ink = new() { Color = new SKColor(0xFF3B2140), IsAntialias = true };

    /// <summary>Inside the game only.</summary>
    public static void Write(string folder, LookPair[] pairs)
    {
        // The first pair speaks for the page, so the pairs must share one competition.
        var competition = CompetitionObjectList.All.Single(each => each.ServerID == pairs[0].Competition);
        using var surface = SKSurface.Create(new SKImageInfo(Cell.Width * Columns, Cell.Height * (Pairs + 1) / Columns));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        DrawCard(canvas, competition);
        foreach (var (index, pair) in pairs.Index())
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            // Cell 0 is the card's, hence the added one: index 2 goes to column 0 of row 1, at (0,
            // 720).
            canvas.Translate((index + 1) % Columns * Cell.Width, (index + 1) / Columns * Cell.Height);
            canvas.ClipRect(SKRect.Create(Margin / 2, Margin / 2, Cell.Width - Margin, Cell.Height - Margin));
            canvas.DrawColor(new SKColor(0xFFE4DFE6));
            DrawLook(canvas, Invariant($"{pair.Number} A"), pair.A, Cell.Width * 0.26f);
            DrawLook(canvas, Invariant($"{pair.Number} B"), pair.B, Cell.Width * 0.74f);
        }

        using var image = surface.Snapshot();
        using var png = image.Encode();
        File.WriteAllBytes(Path.Combine(folder, Invariant($"pairs-{pairs[0].Number:000}.png")), png.ToArray());
    }

    private static void DrawCard(SKCanvas canvas, CompetitionObject competition)
    {
        var picture = SKRect.Create(Margin, Margin + LineHeight * 1.5f, Cell.Width - 2 * Margin, (Cell.Width - 2 * Margin) * 400 / 640f);
        canvas.DrawText(competition.Name, Margin, Margin + LineHeight, SKTextAlign.Left, Font, Ink);
        foreach (var (line, words) in competition.Description.Split(' ').Chunk(WordsToALine).Index())
        {
            canvas.DrawText(string.Join(' ', words), Margin, picture.Bottom + (line + 1) * LineHeight, SKTextAlign.Left, Font, Ink);
        }

        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(picture);
        competition.Sprite.DrawOn(canvas, picture);
    }

    private static void DrawLook(SKCanvas canvas, string label, int[] ids, float middle)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        var view = Shot.Views["full"];
        var sitter = Catalogue.PlayerLook.Loadout.Clothes
            .Where(item => item.ExternalType != ClothingType.Haircut && !Catalogue.RemovableTypes.Contains(item.ExternalType));
        var skin = Stylist.SkinOf([.. sitter, .. Stylist.HairUp, .. ids.Select(id => Catalogue.FindClothing(id)!)]);
        canvas.DrawText(label, middle, Cell.Height - Margin, SKTextAlign.Center, Font, Ink);
        // The last transform meets the drawing first: the view's top centre moves to the origin,
        // is scaled, then lands at the given middle, 8 below the cell's top. The view's height
        // becomes 720 - 16 - 36 = 668, so it ends at 676, above the label's baseline at 704.
        canvas.Translate(middle, Margin / 2);
        canvas.Scale((Cell.Height - Margin - LineHeight) / view.Height);
        canvas.Translate(-view.MidX, -view.Top);
        Shot.Of(label, AssetBundleWrapper.ClothesBundle, skin).Draw(canvas);
    }
}
