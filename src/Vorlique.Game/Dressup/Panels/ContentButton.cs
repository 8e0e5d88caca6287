using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Base of the pickers' tiles and tabs.</summary>
public abstract class ContentButton : Component
{
    protected static Color TileColor { get; } = Color.Lerp(Theme.Paper, Theme.PaleLilac, 0.75f);

    protected Button Button { get; private set; } = null!;

    protected Box Background { get; } = new(TileColor, Theme.CardRadius) { BorderColor = Theme.Rose };

    public abstract void InvokeActionOnClick();

    /// <summary>Makes a tile that leaves the pool like a new one.</summary>
    public virtual void ResetButton()
    {
        Node.Scale = Vector2.One;
        Deselect();
    }

    public virtual void Select() => (Background.Color, Background.BorderWidth) = (Theme.Blush, 6);

    public virtual void Deselect() => (Background.Color, Background.BorderWidth) = (TileColor, 0);

    public void SetSelected(bool selected)
    {
        if (selected)
        {
            Select();
        }
        else
        {
            Deselect();
        }
    }

    public Color GetBackgroundImageColor() => Background.Color;

    public void SetBackgroundImageColor(Color color) => Background.Color = color;

    public bool IsOutOfBounds(Vector2 left, Vector2 right) => Node.WorldPosition.X < left.X || Node.WorldPosition.X > right.X;

    /// <summary>A small disc with a white icon, for a tile's corner.</summary>
    protected static Node Marker(string name, Picture icon, Color fill, float size = 44) =>
        Kit.Emblem(icon, size, Theme.White, fill).Named($"{name} marker");

    /// <summary>Makes a node this tile: gives it the background and the tap.</summary>
    protected Node Attach(Node face)
    {
        Button = face.With(Background).With(this).Tappable(InvokeActionOnClick).Get<Button>()!;
        return face;
    }
}
