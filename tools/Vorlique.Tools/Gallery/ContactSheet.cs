/*
 * Combines picture files into numbered PNG sheets of up to ten. WriteAll removes the old sheets,
 * splits the paths into chunks and hands each chunk to Write, which draws it on one Skia surface
 * and saves it. The pictures are read from disk, so they must be finished before WriteAll is
 * called.
 */
using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>Lays screenshots out side by side, each over its name.</summary>
internal static class ContactSheet
{
    private const int Columns = 5;
    private const int Rows = 2;
    private const int Gap = 12;
    private const int CaptionHeight = 28;
    private static readonly SKSizeI Cell = new(360, 640);

    /// <summary>Replaces the folder's sheets and returns how many there are.</summary>
    public static int WriteAll(IEnumerable<string> pictures, string folder)
    {
        // Deleting first keeps a run with fewer sheets from leaving stale ones behind.
        foreach (var old in Directory.CreateDirectory(folder).GetFiles("sheet-*.png"))
        {
            old.Delete();
        }

        var sheets = pictures.Chunk(Columns * Rows).ToList();
        foreach (var (index, sheet) in sheets.Index())
        {
            Write(sheet, Path.Combine(folder, $"sheet-{index + 1}.png"));
        }

        return sheets.Count;
    }

    private static void Write(string[] pictures, string path)
    {
        var pitch = new SKSizeI(Cell.Width + Gap, Cell.Height + CaptionHeight + Gap);
        // A short sheet shrinks to fit: 7 pictures give 5 columns and (7 + 4) / 5 = 2 rows, and 3
        // give 3 columns and 1 row.
        var (columns, rows) = (Math.Min(Columns, pictures.Length), (pictures.Length + Columns - 1) / Columns);
        using var surface = SKSurface.Create(new SKImageInfo(columns * pitch.Width + Gap, rows * pitch.Height + Gap));
        using var typeface = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-SemiBold.ttf"));
        using var font = new SKFont(typeface, 16);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        surface.Canvas.Clear(new SKColor(0x30, 0x2A, 0x36));
        foreach (var (index, picture) in pictures.Index())
        {
            // The pitch is 372 by 680, so index 7 falls in column 2, row 1, at x = 12 + 744 = 756
            // and y = 692.
            var cell = SKRect.Create(new SKPoint(Gap + index % Columns * pitch.Width, Gap + index / Columns * pitch.Height), Cell);
            using var image = SKImage.FromEncodedData(picture);
            surface.Canvas.DrawImage(image, cell.AspectFit(image.Info.Size), new SKSamplingOptions(SKCubicResampler.CatmullRom));
            surface.Canvas.DrawText(Path.GetFileNameWithoutExtension(picture), cell.MidX, cell.Bottom + 22, SKTextAlign.Center, font, ink);
        }

        using var sheet = surface.Snapshot();
        using var png = sheet.Encode();
        File.WriteAllBytes(path, png.ToArray());
    }
}
