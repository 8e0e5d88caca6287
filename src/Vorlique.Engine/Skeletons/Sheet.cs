using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Neighbouring layers that bend alike, flattened into one region of an atlas and covered with one mesh.</summary>
internal sealed class Sheet(Field field)
{
    private readonly List<Artwork> layers = [];
    private SKRect bounds;

    public Field Field { get; } = field;

    /// <summary>The mesh's vertices at rest, in model space.</summary>
    public Vector2[] Points { get; private set; } = [];

    /// <summary>For each bone of the field, its weight at each vertex.</summary>
    public float[] Weights { get; private set; } = [];

    /// <summary>What to add to a pixel of model space to find it in the atlas.</summary>
    public SKPointI Offset { get; set; }

    /// <summary>The columns and rows of the field's grid that hold the layers. All sheets of a field share that grid.</summary>
    private SKRectI Cells => SKRectI.Ceiling(SKMatrix.CreateScale(1 / Field.Cell.X, 1 / Field.Cell.Y).MapRect(bounds), outwards: true);

    public void Add(Artwork layer)
    {
        bounds = layers.Count == 0 ? layer.Bounds : SKRect.Union(bounds, layer.Bounds);
        layers.Add(layer);
    }

    public SKRectI PixelArea(float scale) => PixelsOf(Cells, scale);

    public void Paint(SKCanvas atlas, float scale)
    {
        using var restore = new SKAutoCanvasRestore(atlas);
        atlas.Translate(Offset.X, Offset.Y);
        layers.ForEach(layer => layer.DrawPixels(atlas, scale));
        layers.Clear();
    }

    /// <summary>Covers the painted cells, and only those, with triangles, and returns their corners as indices of the points.</summary>
    public List<int> Triangulate(SKBitmap atlas, float scale)
    {
        var vertices = new OrderedDictionary<(int Column, int Row), int>();
        int Vertex(int column, int row) => vertices.TryAdd((column, row), vertices.Count, out var index) ? vertices.Count - 1 : index;

        var corners = new List<int>();
        var cells = Cells;
        for (var row = cells.Top; row < cells.Bottom; row++)
        {
            for (var column = cells.Left; column < cells.Right; column++)
            {
                var pixels = PixelsOf(SKRectI.Create(column, row, 1, 1), scale);
                pixels.Offset(Offset);
                if (Artwork.HasPaint(atlas, pixels))
                {
                    corners.AddRange(Vertex(column, row), Vertex(column + 1, row), Vertex(column, row + 1));
                    corners.AddRange(Vertex(column + 1, row), Vertex(column + 1, row + 1), Vertex(column, row + 1));
                }
            }
        }

        Points = [.. vertices.Keys.Select(vertex => new Vector2(vertex.Column, vertex.Row) * Field.Cell)];
        Weights = [.. Field.Bones.SelectMany(bone => Points.Select(bone.WeightAt))];
        return corners;
    }

    // One pixel more all round, which is as far as smooth sampling reads.
    private SKRectI PixelsOf(SKRectI cells, float scale) =>
        SKRectI.Inflate(Artwork.ToPixels(SKMatrix.CreateScale(Field.Cell.X, Field.Cell.Y).MapRect(cells), scale), 1, 1);
}
