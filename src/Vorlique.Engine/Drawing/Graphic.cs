namespace Vorlique.Engine;

/// <summary>A component that draws. A node's graphics are drawn in the order they were added, then its children.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Keeps the pointer from whatever lies behind the node's rectangle.</summary>
    public bool BlocksPointer { get; set; }

    /// <summary>Draws in the node's own space, where <see cref="Node.Rect"/> is its rectangle.</summary>
    public abstract void Draw(Painter painter);
}
