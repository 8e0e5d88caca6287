/*
 * Builds the view of the card selection popup and fills the component's fields on the way. The
 * popup object comes first, because the buttons and the binding calls refer to it, and is attached
 * to the root last. The result panel, the rays and the corner close button are created at once but
 * start out of sight.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class LootboxCardSelectionPopup
{
    public static Node Build()
    {
        var popup = new LootboxCardSelectionPopup();
        popup.bottomGroup = new AppearDisappear { AppearedPosition = new(0, 96), DisappearedPosition = new(0, -600), Speed = 0.3f };
        // The panel starts at the group's DisappearedPosition, 600 below the edge, so changing
        // that value moves its starting place too.
        var result = Kit.Column(32,
                Kit.Row(16, Kit.Heading(out popup.rewardsClaimedText), Kit.Icon(null, 80).Bind(out popup.rewardsClaimedIcon)),
                Kit.EvenRow(Kit.QuietButton("Pick another", popup.WatchAdButtonClicked, Icons.Video), Kit.MainButton("Done", popup.Close))
                    .As(out popup.watchAdButton),
                Kit.MainButton("Close", popup.Close).As(out popup.bottomCloseButton))
            .Padded(48)
            .Filled(Theme.Paper, 56)
            .AlongBottom(offset: popup.bottomGroup.DisappearedPosition.Y, sideMargin: Theme.Margin)
            .With(popup.bottomGroup);

        var root = Kit.Layers(
            new Node("Backdrop").Filled(Theme.Ink).Graded(Theme.DeepLilac).Solid().Fill(),
            Kit.Twinkles(10).Fill(),
            Kit.Rays(1300).CenteredOn(Anchor.Center, 0, 110).Set(rays => rays.Opacity = 0).As(out popup.rays),
            Kit.Title().Tinted(Theme.White).AlongTop(96, 216).Bind(out popup.hintText),
            new Node("Box").CenteredOn(Anchor.Bottom, BoxOutside.X, BoxOutside.Y).As(out popup.boxCarrier),
            new Node("Table").CenteredOn(Anchor.Center, 0, 110).As(out popup.table),
            Kit.Confetti().Bind(out popup.confetti),
            result,
            Kit.CloseButton(popup.Close).At(Anchor.TopRight, -48, -176).Hidden().As(out popup.popupCloseButton)).Fill();

        // Set before the fade, so that the popup does not flash at full opacity.
        root.Opacity = 0;
        root.FadeTo(1, 0.3f);
        // Holds the view at full opacity for 0.55 seconds and fades it over the remaining 0.35.
        var close = new Clip("Close", 0.9f).Track(opacity => root.Opacity = opacity, (0, 1), (0.55f, 1), (0.9f, 0));
        return root.With(new Animator(close)).With(popup);
    }
}
