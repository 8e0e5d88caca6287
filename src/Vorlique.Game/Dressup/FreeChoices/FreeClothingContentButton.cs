using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>A tile without a price: a tap puts its item on, and it is outlined while the item is worn.</summary>
public sealed class FreeClothingContentButton(float pictureSize) : ContentButton
{
    private const float InsetScale = 0.825f;

    private Image foregroundImage = null!;

    public ClothingObject? ClothingObject { get; private set; }

    public static Node Build(float size)
    {
        var tile = new FreeClothingContentButton(size - Theme.Gap);
        return tile.Attach(Kit.Layers(Kit.Art(null, radius: Theme.Gap).Bind(out tile.foregroundImage)).Square(size));
    }

    public void Setup(ClothingObject item)
    {
        ClothingObject = item;
        Node.Name = Invariant($"Item {item.Id}");
        SetForegroundImage(item.Visual, item.IsEmpty || item.ExternalType is ClothingType.Lipstick or ClothingType.EthnicityBody);

        // A wash of the item's colour: black hair would vanish on black.
        SetBackgroundImageColor(Color.Lerp(Theme.White, item.IconBackgroundColor, 0.4f));
        ShowWhetherWorn(LoadoutObject.Current);
    }

    public void SetForegroundImage(Picture? sprite, bool fullSize)
    {
        foregroundImage.ShowCounted(sprite);
        foregroundImage.Node.Square(fullSize ? pictureSize : pictureSize * InsetScale);
    }

    /// <summary>A tile that only displays its item lets taps through.</summary>
    public void SetButtonClickable(bool clickable) => Node.IgnoresPointer = !clickable;

    public void SetScale(Vector2 scale) => Node.Scale = scale;

    public override void Select() => Background.BorderWidth = 6;

    public override void Deselect() => Background.BorderWidth = 0;

    public override void InvokeActionOnClick() => EventManager.EquipClothingObject(ClothingObject);

    protected override void OnEnable() => this.Listen(EventManager.OnLoadoutContentsChanged, ShowWhetherWorn);

    private void ShowWhetherWorn(LoadoutObject? look) => SetSelected(look?.Loadout.Clothes.Contains(ClothingObject!) == true);
}
