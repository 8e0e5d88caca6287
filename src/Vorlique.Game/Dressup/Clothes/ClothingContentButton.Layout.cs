/*
 * Lays out one clothing tile and fits its labels around the picture. Build creates the tile with
 * its picture, labels, price tag and markers and binds them to fields, so ShowBadge can run only
 * after it. ShowBadge decides from the badge whether the lower text is a label or a price, then
 * sizes the picture to the room left over.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

public sealed partial class ClothingContentButton
{
    private const float LabelHeight = 44;
    private const float Frame = 8;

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

    public static Vector2 Size => new(248, 228);

    public static Node Build()
    {
        var tile = new ClothingContentButton();
        // The heart is bound apart from its toggle, so its picture can change without touching the
        // tap area.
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
                Kit.Text("", Theme.Small).OneLine().AlongTop(LabelHeight).Bind(out tile.topText),
                Kit.Text("", Theme.Small).AtMostLines(2).AlongBottom(offset: 6).Bind(out tile.bottomText),
                Kit.Badge(fill: Theme.White, ink: Theme.Ink).Padded(new Insets(Left: 4, Right: 12)).At(Anchor.BottomRight, -Frame, Frame)
                    .As(out tile.priceTag)
                    .Bind(out tile.priceText),
                Marker("Ad", Icons.Video, Theme.DeepLilac, 60).At(Anchor.BottomRight, -Frame, Frame).As(out tile.adsLock),
                tile.markers.Fill())
            .Sized(Size.X, Size.Y)
            .CenteredOn(Anchor.BottomLeft));
    }

    private void ShowBadge(LockBadge badge)
    {
        // Without a top text the bottom text moves to the price tag; with one it stays a label,
        // and the tag is empty and hidden.
        var hasTop = badge.Top is not null;
        // The texts are set first because the bottom label's measured height decides the picture's
        // size below.
        topText.Text = badge.Top ?? "";
        (bottomText.Text, priceText.Text) = hasTop ? (badge.Bottom ?? "", "") : ("", badge.Bottom ?? "");
        topText.Sprites = priceText.Sprites = [badge.Icon];
        priceTag.Active = priceText.Text != "";
        adsLock.Active = badge.IsAd;

        // A price hangs over the picture's corner; a prize's two labels take their room from it.
        var (above, below) = hasTop ? (LabelHeight, bottomText.MeasureHeight(Size.X) + 6) : (Frame, Frame);
        // With a top text and a measured height of 30, above is 44 and below 36, so the side is
        // 148 and the centre drops by 4. Without one both are 8: the side is 212 and the picture
        // stays centred.
        foregroundImage.Node.Square(Size.Y - above - below).Y = (below - above) / 2;
        // Both corner markers rest on the picture's lower edge.
        undoClothingIndicator.Y = removeClothingIndicator.Y = below;
        favoriteToggle.Y = hasTop ? -32 : 0;
    }
}
