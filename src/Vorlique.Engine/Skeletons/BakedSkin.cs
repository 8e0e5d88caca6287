/*
 * Flattens a skeleton's layers into one texture atlas and one triangle mesh on construction, so
 * that drawing only has to move vertices. The constructor gathers the layers into sheets, packs
 * and paints them, and only then triangulates, since the mesh covers just the cells that turn out
 * to be painted. Positions and texels run parallel in sheet order, and the triangles index both.
 * Draw refills the positions from each sheet's points at rest, bends them to the skeleton's pose
 * and draws them.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A skeleton's layers as one texture and one mesh, so that a frame costs a single drawing call.</summary>
internal sealed class BakedSkin : IDisposable
{
    private static readonly int Helpers = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    private readonly List<Sheet> sheets = [];
    private readonly SKPaint paint = new();
    private readonly SKBitmap atlas;
    private readonly MeshRasteriser rasteriser = new();
    private readonly SKPoint[] positions;
    private readonly SKPoint[] texels;
    private readonly ushort[] triangles;

    public BakedSkin(SkeletonData data, IReadOnlyList<SkinEntry> layers, float scale)
    {
        Layers = layers;
        Scale = scale;
        if (Runtime.Current.Settings.UsesWorkers)
        {
            var options = new ParallelOptions { MaxDegreeOfParallelism = Helpers };
            // Only rasterises ahead: DrawPixels prepares whatever is still missing, so the atlas
            // comes out the same without workers.
            Parallel.ForEach(layers, options, layer => Artwork.Of(layer.Attachment).Prepare(scale));
        }

        GatherSheets(data);

        atlas = Artwork.NewBitmap(Pack());
        using (var canvas = new SKCanvas(atlas))
        {
            sheets.ForEach(sheet => sheet.Paint(canvas, scale));
        }

        var corners = new List<ushort>();
        var points = new List<SKPoint>();
        foreach (var sheet in sheets)
        {
            var first = points.Count;
            // Each sheet numbers its corners from 0, so after a sheet of 4 points the next one's
            // corner 0 becomes 4. Triangulate must run before the next line, because it is what
            // fills the sheet's Points. An index above 65535 throws here instead of wrapping round
            // to a wrong vertex.
            corners.AddRange(sheet.Triangulate(atlas, scale).Select(corner => checked((ushort)(first + corner))));
            points.AddRange(sheet.Points.Select(point => new SKPoint(point.X * scale, point.Y * scale) + sheet.Offset));
        }

        triangles = [.. corners];
        texels = [.. points];
        positions = new SKPoint[texels.Length];

        atlas.SetImmutable();
        using var image = SKImage.FromBitmap(atlas);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        paint.Shader = shader;
    }

    public IReadOnlyList<SkinEntry> Layers { get; }

    /// <summary>Texture pixels per unit of model space.</summary>
    public float Scale { get; }

    public void Draw(SKCanvas canvas, Skeleton skeleton, float alpha)
    {
        if (triangles.Length == 0)
        {
            return;
        }

        var remaining = AsVectors(positions);
        foreach (var sheet in sheets)
        {
            // Starts from rest in each frame; otherwise one frame's bend would be added to the
            // last.
            sheet.Points.CopyTo(remaining);
            // The slice has to be exactly as long as the sheet's points, because Bend uses that
            // length as the row stride of the weights.
            skeleton.Bend(sheet.Field, remaining[..sheet.Points.Length], sheet.Weights);
            remaining = remaining[sheet.Points.Length..];
        }

        paint.Color = SKColors.White.WithAlpha(Color.ToByte(alpha));
        if (canvas.Context is null)
        {
            var texture = new Pixels(atlas.GetPixelSpan(), atlas.Width, atlas.Info.Size);
            rasteriser.Draw(canvas, texture, AsVectors(texels), triangles, AsVectors(positions), paint.Color);
            return;
        }

        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, positions, texels, null, triangles);
        canvas.DrawVertices(vertices, SKBlendMode.Modulate, paint);
    }

    public void Dispose()
    {
        paint.Dispose();
        rasteriser.Dispose();
        atlas.Dispose();
    }

    private static Span<Vector2> AsVectors(Span<SKPoint> points) => MemoryMarshal.Cast<SKPoint, Vector2>(points);

    private void GatherSheets(SkeletonData data)
    {
        foreach (var layer in Layers)
        {
            var artwork = Artwork.Of(layer.Attachment);
            if (artwork.Bounds.IsEmpty)
            {
                continue;
            }

            var field = data.Slots[layer.SlotIndex].Field;
            // Compares with the last sheet alone, since joining an earlier one would break the
            // back-to-front order. Layers of fields A, A, B, A make three sheets.
            if (sheets.LastOrDefault()?.Field != field)
            {
                sheets.Add(new Sheet(field));
            }

            sheets[^1].Add(artwork);
        }
    }

    /// <summary>Stacks the sheets in columns as high as the highest of them, and returns the size of the atlas.</summary>
    private SKSizeI Pack()
    {
        var height = sheets.Select(sheet => sheet.PixelArea(Scale).Height).DefaultIfEmpty().Max();
        var (left, top, right) = (0, 0, 0);
        // Widest first, so the sheet that opens a column sets its width. Sheets of 30x10, 20x6 and
        // 10x4 make an atlas of 50x10, with the last two stacked in the second column. The list
        // itself keeps its drawing order.
        foreach (var sheet in sheets.OrderByDescending(sheet => sheet.PixelArea(Scale).Width))
        {
            var area = sheet.PixelArea(Scale);
            if (top + area.Height > height)
            {
                (left, top) = (right, 0);
            }

            sheet.Offset = new SKPointI(left - area.Left, top - area.Top);
            top += area.Height;
            right = Math.Max(right, left + area.Width);
        }

        return new SKSizeI(right, height);
    }
}
