/*
 * Makes a tappable tile that shows one picture and passes itself to a callback. Build creates it
 * blank; Setup then supplies picture and callback, and may be called again to reuse the tile. A
 * tap before Setup, or with a null callback, does nothing.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>One tile of a picture picker.</summary>
public sealed class SpriteObjectSelection : Component
{
    private readonly Image image = new(fit: Fit.Cover) { Radius = Box.Round };
    private Action<SpriteObjectSelection>? onClick;

    public SpriteObject? SpriteObject { get; private set; }

    public static Node Build()
    {
        var tile = new SpriteObjectSelection();
        return new Node("Picture").With(tile.image).With(tile).Tappable(tile.OnClick);
    }

    public void Setup(SpriteObject spriteObject, Action<SpriteObjectSelection>? onClick)
    {
        SpriteObject = spriteObject;
        this.onClick = onClick;
        Node.Name = FormattableString.Invariant($"Picture {spriteObject.Id}");
        image.ShowCounted(spriteObject.Sprite);
    }

    public void OnClick() => onClick?.Invoke(this);
}
