using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

public sealed partial class ClothingContentButton
{
    private const float LabelHeight = 48;

    private readonly Image foregroundImage = new() { Radius = Theme.Gap, MayLag = true };
    private Image favoritedItemIndicator = null!;
    private Label topText = null!;
    private Label bottomText = null!;
    private Node markers = null!;
    private Node adsLock = null!;
    private Node favoriteToggle = null!;
    private Node unlockedIndicator = null!;
    private Node newItemIndicator = null!;
    private Node premiumItemIndicator = null!;
    private Node undoClothingIndicator = null!;
    private Node removeClothingIndicator = null!;

    public static Vector2 Size => new(248, 244);

    public static Node Build()
    {
        var tile = new ClothingContentButton();
        var heart = Kit.Emblem(Icons.Heart, 60, Theme.Rose, Theme.White).Bind(out tile.favoritedItemIndicator);
        tile.markers = Kit.Layers(
            Marker("Owned", Icons.Check, Theme.Mint).At(Anchor.TopLeft, 12, -12).As(out tile.unlockedIndicator),
            Marker("Premium", Icons.Crown, Theme.DeepGold).At(Anchor.TopLeft, 12, -60).As(out tile.premiumItemIndicator),
            Kit.Badge("NEW").At(Anchor.BottomLeft, 12, 12).As(out tile.newItemIndicator),
            Marker("Undo", Icons.Undo, Theme.Rose, 56).At(Anchor.BottomRight, -12, LabelHeight).As(out tile.undoClothingIndicator),
            Marker("Take off", Icons.Close, Theme.Rose, 56).At(Anchor.BottomRight, -12, LabelHeight).As(out tile.removeClothingIndicator),
            Kit.Layers(heart.At(Anchor.TopRight, -12, -12))
                .Named("Favorite")
                .Square(Theme.TapSize)
                .At(Anchor.TopRight)
                .Tappable(tile.ToggleFavoriteClothingObject)
                .As(out tile.favoriteToggle));

        return tile.Attach(Kit.Layers(
                new Node("Picture").With(tile.foregroundImage),
                Kit.Text("", Theme.Small).OneLine().AlongTop(LabelHeight).Bind(out tile.topText),
                Kit.Text("", Theme.SmallStrong).AtMostLines(2).AlongBottom(offset: 6).Bind(out tile.bottomText),
                Kit.Icon(Icons.Video, LabelHeight, Theme.Rose).Named("Ad").At(Anchor.Bottom, y: 4).As(out tile.adsLock),
                tile.markers.Fill())
            .Sized(Size.X, Size.Y)
            .CenteredOn(Anchor.BottomLeft));
    }

    private void ShowBadge(LockBadge badge)
    {
        var (hasTop, hasBottom) = (badge.Top is not null, badge.Bottom is not null || badge.IsAd);
        (topText.Text, bottomText.Text) = (badge.Top ?? "", badge.Bottom ?? "");
        topText.Sprites = bottomText.Sprites = [badge.Icon];
        bottomText.Style = hasTop ? Theme.Small : Theme.SmallStrong;
        adsLock.Active = badge.IsAd;

        // The picture takes the room that the labels leave.
        var above = hasTop ? LabelHeight : 12;
        var below = hasTop ? MathF.Max(LabelHeight, bottomText.MeasureHeight(Size.X) + 6) : hasBottom ? LabelHeight : 12;
        foregroundImage.Node.Square(MathF.Min(Size.Y - above - below, Size.Y - 40)).Y = (below - above) / 2;
        favoriteToggle.Y = hasTop ? -32 : 0;
    }
}
