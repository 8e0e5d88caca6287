/*
 * Lays shots out in a grid of equal cells and saves it as a PNG. Write first tries each number of
 * columns for the largest scale, then draws every shot clipped to its cell above its label. It
 * needs at least one shot, since there is no best column count among none.
 */
using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>Writes shots side by side, each with its label, into one picture.</summary>
internal static class ShotSheet
{
    private const int SheetWidth = 1900;
    private const int SheetHeight = 1400;
    private const int LabelHeight = 26;

    public static SKFont Font { get; } =
        new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts/OpenSans-SemiBold.ttf")), 14);

    /// <summary>Shows the same part of model space in every cell, as large as the sheet allows.</summary>
    public static void Write(string file, IReadOnlyList<Shot> shots, SKRect view)
    {
        // Division rounded up: 7 shots in 3 columns need 3 rows.
        int Rows(int columns) => (shots.Count + columns - 1) / columns;
        float Scale(int columns) =>
            Math.Min(SheetWidth / (columns * view.Width), (SheetHeight / Rows(columns) - LabelHeight) / view.Height);
        // With 30 shots in a view of 780 by 1960, 10 columns win: their three rows allow a scale
        // of 0.224, while 11 columns are held to 0.221 by the width.
        var columns = Enumerable.Range(1, shots.Count).MaxBy(Scale);
        var cell = new SKSizeI((int)(view.Width * Scale(columns)), (int)(view.Height * Scale(columns)) + LabelHeight);

        using var surface = SKSurface.Create(new SKImageInfo(cell.Width * columns, cell.Height * Rows(columns)));
        using var ink = new SKPaint { Color = new SKColor(0xFF3B2140), IsAntialias = true };
        var canvas = surface.Canvas;
        foreach (var (index, shot) in shots.Index())
        {
            // Undoes the cell's clips, shift and scale at the end of each turn; otherwise they
            // would add up from shot to shot.
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(index % columns * cell.Width, index / columns * cell.Height);
            canvas.ClipRect(SKRect.Create(cell));
            canvas.DrawColor(new SKColor((index % columns + index / columns) % 2 == 0 ? 0xFFF1E6E4 : 0xFFE9E1EC));
            canvas.DrawText(shot.Label, cell.Width / 2f, cell.Height - 8, SKTextAlign.Center, Font, ink);
            // Narrows the clip so that the model cannot cover the label. It must follow the text,
            // which it would cut off, and precede the scaling, as it is in pixels.
            canvas.ClipRect(SKRect.Create(cell.Width, cell.Height - LabelHeight));
            canvas.Scale(Scale(columns));
            // After the scaling, this shift is in model units and brings the view's top left
            // corner to that of the cell.
            canvas.Translate(-view.Left, -view.Top);
            shot.Draw(canvas);
        }

        using var image = surface.Snapshot();
        using var png = image.Encode();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, png.ToArray());
    }
}
