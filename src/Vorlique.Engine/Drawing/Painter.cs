using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Walks the tree and draws it. A <see cref="Graphic"/> calls it in its node's own space, with y growing upward.</summary>
public sealed partial class Painter
{
    // Shadows and badges reach a little outside their node.
    private const float CullMargin = 64;

    private readonly SKPaint paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKRoundRect roundRect = new();
    private float pixelsPerUnit;
    private Rect clip;

    /// <summary>The innermost clip as it was given, which may be turned, unlike the bounds in <see cref="clip"/>.</summary>
    private (Rect Rect, Matrix3x2 Matrix) window;

    internal RasterCache Rasters { get; } = new();

    /// <summary>The canvas of the frame. Whoever draws on it sets its matrix first.</summary>
    internal SKCanvas Canvas { get; private set; } = null!;

    /// <summary>From the current node's space to pixels.</summary>
    internal Matrix3x2 Matrix { get; private set; }

    /// <summary>The opacity that the current node and its ancestors give.</summary>
    internal float Opacity { get; private set; }

    /// <summary>The part of the current node's space that can be seen.</summary>
    public Rect VisibleArea => Matrix3x2.Invert(Matrix, out var inverse) ? clip.Transform(inverse) : default;

    /// <summary>How many pixels one unit of the current node's space covers.</summary>
    public float PixelScale => MathF.Max(new Vector2(Matrix.M11, Matrix.M12).Length(), new Vector2(Matrix.M21, Matrix.M22).Length());

    private bool IsUpright => Matrix is { M12: 0, M21: 0, M11: > 0, M22: < 0 };

    /// <summary>Until the scope is disposed, draws moved, turned (degrees, anticlockwise) and scaled.</summary>
    public Scope Transform(Vector2 position, float rotation = 0, float scale = 1)
    {
        var scope = new Scope(this);
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(rotation));
        Matrix = Matrix3x2.CreateScale(scale) * turn * Matrix3x2.CreateTranslation(position) * Matrix;
        return scope;
    }

    /// <summary>Until the scope is disposed, draws only inside a rectangle.</summary>
    public Scope Clip(Rect rect, float radius = 0)
    {
        var scope = new Scope(this);
        Canvas.Save();
        Canvas.SetMatrix(Matrix.ToSkia());
        if (radius > 0)
        {
            Canvas.ClipRoundRect(Rounded(rect, radius), antialias: true);
        }
        else
        {
            Canvas.ClipRect(rect.ToSkia(), antialias: !IsUpright);
        }

        clip = clip.Intersect(rect.Transform(Matrix));
        window = (rect, Matrix);
        return scope;
    }

    internal void Paint(SKCanvas canvas, Node stage, Matrix3x2 stageToPixels, bool mayLag)
    {
        BeginFrame(mayLag);
        (Canvas, Matrix, Opacity) = (canvas, stageToPixels, 1);
        pixelsPerUnit = stageToPixels.M11;
        clip = stage.Rect.Transform(stageToPixels);
        using var scope = Clip(stage.Rect);
        DrawChildren(stage);
    }

    internal bool Shows(Rect rect) => rect.Transform(Matrix).Overlaps(clip);

    private void DrawChildren(Node parent)
    {
        var (matrix, opacity) = (Matrix, Opacity);
        for (var i = 0; i < parent.Children.Count; i++)
        {
            if (parent.Children[i] is not { Active: true, Opacity: > 0 } child)
            {
                continue;
            }

            (Matrix, Opacity) = (child.ToParent * matrix, opacity * child.Opacity);
            if (Matrix.GetDeterminant() != 0 && (parent.Layout is null || Shows(child.Rect.Inflate(CullMargin))))
            {
                Draw(child);
            }
        }

        (Matrix, Opacity) = (matrix, opacity);
    }

    private void Draw(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Graphic { IsRunning: true } graphic)
            {
                Draw(graphic);
            }
        }

        if (!node.ClipsChildren)
        {
            DrawChildren(node);
        }
        else if (Shows(node.Rect))
        {
            using var scope = Clip(node.Rect, node.ClipRadius);
            DrawChildren(node);
        }
    }

    private void Draw(Graphic graphic)
    {
        try
        {
            graphic.Draw(this);
        }
        catch (Exception error)
        {
            graphic.Enabled = false;
            Log.Error($"{graphic.GetType().Name} on \"{graphic.Node}\" failed to draw and was disabled.", error);
        }
    }

    private SKRoundRect Rounded(Rect rect, float radius)
    {
        radius = MathF.Min(radius, MathF.Min(rect.Width, rect.Height) / 2);
        roundRect.SetRect(rect.ToSkia(), radius, radius);
        return roundRect;
    }

    /// <summary>Undoes a <see cref="Transform"/> or a <see cref="Clip"/> when disposed.</summary>
    public readonly struct Scope(Painter painter) : IDisposable
    {
        private readonly Matrix3x2 matrix = painter.Matrix;
        private readonly Rect clip = painter.clip;
        private readonly (Rect, Matrix3x2) window = painter.window;
        private readonly int saves = painter.Canvas.SaveCount;

        public void Dispose()
        {
            (painter.Matrix, painter.clip, painter.window) = (matrix, clip, window);
            painter.Canvas.RestoreToCount(saves);
        }
    }
}
