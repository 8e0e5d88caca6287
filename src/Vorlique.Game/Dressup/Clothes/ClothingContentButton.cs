/*
 * Shows one item as a reusable tile and turns taps into outfit changes. Build makes the nodes and
 * Setup gives the tile its item, which must come before the display methods or a tap.
 * DisplayButtonLock redraws the badge and then the indicators; ResolveIndicatorStates redraws the
 * indicators alone, for changes that leave lock and price as they are. A tap equips, unequips or
 * undoes through EventManager and does not redraw the tile itself, so a later
 * ResolveIndicatorStates call has to.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>An item's tile. A tap tries the item on, takes it off, or undoes the try-on; buying happens in the cart.</summary>
public sealed class ClothingContentButton : ContentButton
{
    private const float LabelHeight = 44;
    private const float Frame = 8;
    private const float PriceRoom = 36;

    private readonly Image foregroundImage = new() { Radius = Theme.Gap, MayLag = true };
    private Image favoritedItemIndicator = null!;
    private Label topText = null!;
    private Label bottomText = null!;
    private Label priceText = null!;
    private Node priceTag = null!;
    private Node markers = null!;
    private Node adsLock = null!;
    private Node favoriteToggle = null!;
    private Node unlockedIndicator = null!;
    private Node newItemIndicator = null!;
    private Node premiumItemIndicator = null!;
    private Node undoClothingIndicator = null!;
    private Node removeClothingIndicator = null!;

    public ClothingObject ClothingObject { get; private set; } = null!;

    public static Vector2 Size => new(248, 228);

    /// <summary>
    /// The first name resolves to the type, for its static Current, and the second to this tile's
    /// property.
    /// </summary>
    private bool IsFocused => ClothingObject.Current == ClothingObject;

    public static Node Build()
    {
        var tile = new ClothingContentButton();
        var heart = Kit.Emblem(Icons.Heart, 60, Theme.Rose, Theme.White).Bind(out tile.favoritedItemIndicator);
        tile.markers = Kit.Layers(
            Marker("Owned", Icons.Check, Theme.Mint).At(Anchor.TopLeft, 12, -12).As(out tile.unlockedIndicator),
            Marker("Premium", Icons.Crown, Theme.DeepGold).At(Anchor.TopLeft, 12, -60).As(out tile.premiumItemIndicator),
            new Node("New").Square(32).Filled(Theme.Rose, Box.Round).Bordered(Theme.White).At(Anchor.TopRight, -16, -16)
                .As(out tile.newItemIndicator),
            Marker("Undo", Icons.Undo, Theme.Rose, 56).At(Anchor.BottomLeft, Frame).As(out tile.undoClothingIndicator),
            Marker("Take off", Icons.Close, Theme.Rose, 56).At(Anchor.BottomLeft, Frame).As(out tile.removeClothingIndicator),
            Kit.Layers(heart.At(Anchor.TopRight, -12, -12))
                .Named("Favorite")
                .Square(Theme.TapSize)
                .At(Anchor.TopRight)
                .Tappable(tile.ToggleFavoriteClothingObject)
                .As(out tile.favoriteToggle));

        return tile.Attach(Kit.Layers(
                new Node("Picture").With(tile.foregroundImage),
                Kit.Text("", Theme.SmallCapitals).AlongTop(LabelHeight).Bind(out tile.topText),
                Kit.Text("", Theme.Small).AtMostLines(2).AlongBottom(offset: 6, sideMargin: Frame).Bind(out tile.bottomText),
                Kit.Badge(fill: Theme.White, ink: Theme.Ink).Padded(new Insets(Left: 4, Right: 12)).At(Anchor.BottomRight, -Frame, Frame)
                    .As(out tile.priceTag)
                    .Bind(out tile.priceText),
                Marker("Ad", Icons.Video, Theme.DeepLilac, 60).At(Anchor.BottomRight, -Frame, Frame).As(out tile.adsLock),
                tile.markers.Fill())
            .Sized(Size.X, Size.Y)
            .CenteredOn(Anchor.BottomLeft));
    }

    public void Setup(ClothingObject item)
    {
        ClothingObject = item;
        Node.Name = Invariant($"Item {item.Id}");
        foregroundImage.Color = item.IsEmpty ? Theme.Disabled : Theme.White;
        DisplayButtonLock();
    }

    public void DisplayButtonLock()
    {
        ShowBadge(ClothingObject.IsOwned() ? default : LockBadge.Of(ClothingObject));
        ResolveIndicatorStates();
    }

    public void ResolveIndicatorStates()
    {
        var item = ClothingObject;
        var worn = WornVariant() is not null;
        foregroundImage.Picture = (WornVariant() ?? item).Visual;
        markers.Active = !item.IsEmpty;
        unlockedIndicator.Active = item.IsOwned();
        // Owned but not yet marked Worn; an item now in the look is left out even if that mark is
        // still missing.
        newItemIndicator.Active = item.IsOwned() && !item.Worn && !worn;
        premiumItemIndicator.Active = item.Price.IsPremium;
        undoClothingIndicator.Active = IsFocused;
        // Shares its corner with the undo marker, so the focus test keeps the two apart. A
        // mandatory type's default piece offers no removal.
        removeClothingIndicator.Active = worn && !IsFocused && !Catalogue.MandatoryTypes.IsDefaultClothingObject(item);

        // On the other tiles the heart is only a marker, so that it never takes a tap meant for trying on.
        favoriteToggle.Active = worn || item.IsFavorite();
        favoriteToggle.IgnoresPointer = !worn;
        favoritedItemIndicator.Picture = item.IsFavorite() ? Icons.HeartFilled : Icons.Heart;
        SetSelected(worn);
    }

    public override void InvokeActionOnClick()
    {
        var item = ClothingObject;
        item.DetermineAlternativesUnlockedState();
        // Tested before WornVariant, because a focused item that is also worn would otherwise be
        // unequipped instead of giving way to the previous clothes.
        if (IsFocused)
        {
            EventManager.EquipPreviousClothes();
        }
        else if (WornVariant() is { } worn && (worn != item || !Catalogue.MandatoryTypes.IsDefaultClothingObject(item)))
        {
            // Passes worn and not item, because the look may hold another colour. For a mandatory
            // default, a worn other colour is taken off here, while a tap on the worn default
            // itself falls through to equip.
            EventManager.UnequipClothingObject(worn);
        }
        else
        {
            EventManager.EquipClothingObject(item);
        }

        Node.Get<PulseOnTutorialState>()?.Stop();
        // Only a tap on an unowned item moves the tutorial on; an owned one merely stops the
        // pulse.
        if (!item.IsOwned() && TutorialState.TutorialStatus == TutorialStatus.BeforeClothingBought)
        {
            TutorialState.IncreaseTutorialStatusAfterClothingClicked();
        }
    }

    public void ToggleFavoriteClothingObject()
    {
        ClothingObject.SetAsFavorite(!ClothingObject.IsFavorite());
        ToastSystem.Show(ClothingObject.IsFavorite() ? "Item favorited" : "Item unfavorited");
        ResolveIndicatorStates();
    }

    /// <summary>The tile's tutorial pulse. A tap stops it, and it ends when the tile goes back to the pool.</summary>
    public PulseOnTutorialState AddTutorialPulser()
    {
        // Asking again while a pulse exists returns the same one, so its removal is registered
        // once.
        if (Node.Get<PulseOnTutorialState>() is not { } pulse)
        {
            pulse = Node.Add(new PulseOnTutorialState(TutorialStatus.BeforeClothingBought));
            WhenDisabled(pulse.Remove);
        }

        return pulse;
    }

    /// <summary>The item itself or the one of its other colours that the look holds.</summary>
    private ClothingObject? WornVariant() =>
        LoadoutObject.Current?.Loadout.Clothes.Find(worn => worn == ClothingObject || worn.AlternativeParent == ClothingObject);

    /// <summary>
    /// Places the badge's texts, then divides the tile's 228 height between labels and picture. The
    /// texts and the tag must be set before that split, since it reads priceTag.Active and measures
    /// bottomText.
    /// </summary>
    private void ShowBadge(LockBadge badge)
    {
        var hasTop = badge.Top is not null;
        topText.Text = badge.Top ?? "";
        (bottomText.Text, priceText.Text) = badge.HasTag ? ("", badge.Bottom ?? "") : (badge.Bottom ?? "", "");
        topText.Sprites = priceText.Sprites = [badge.Icon];
        priceTag.Active = priceText.Text != "";
        adsLock.Active = badge.IsAd;

        // A price hangs over the picture's corner, where it must not hide a pendant; a prize's two labels take their room from the picture.
        var above = hasTop ? LabelHeight : Frame;
        // An untagged badge makes room for its bottom label, measured at the 232 left between the
        // margins. A shown price without a top text takes 36, and other tagged badges just the 8
        // of the frame.
        var below = !badge.HasTag ? bottomText.MeasureHeight(Size.X - 2 * Frame) + 6 : priceTag.Active && !hasTop ? PriceRoom : Frame;
        // A price alone gives 8 above and 36 below, so the side is 184 and the centre rises by 14;
        // a top text with a tag gives 44 and 8, so the side is 176 and the centre drops by 18.
        foregroundImage.Node.Square(Size.Y - above - below).Y = (below - above) / 2;
        undoClothingIndicator.Y = removeClothingIndicator.Y = below;
        favoriteToggle.Y = hasTop ? -32 : 0;
    }
}
