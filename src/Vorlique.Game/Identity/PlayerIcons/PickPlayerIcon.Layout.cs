/*
 * Builds the icon picker: a scrolling grid for the tiles, a Confirm button, a purchase button and
 * the marker for the selected tile, the last two hidden at first. The picker is created before the
 * layout, so that the calls can fill its fields, and is attached to the finished column as its
 * component.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Identity;

public sealed partial class PickPlayerIcon
{
    private const int Columns = 3;
    private const float TileSide = 248;
    private const float ViewHeight = 940;

    /// <param name="onConfirmed">Runs after the choice has been stored.</param>
    public static Node Build(Action onConfirmed)
    {
        var picker = new PickPlayerIcon();
        var tiles = Kit.Grid(Columns, TileSide).Padded(Insets.Symmetric(Theme.Gap, 16)).Spaced(16).As(out picker.tileHolder);
        return Kit.Column(
                32,
                Kit.ScrollDown(tiles).Sized(height: ViewHeight).Bind(out picker.scrollView),
                Kit.MainButton("Confirm", Confirm).As(out picker.submitSelectionButton),
                Kit.Button(
                        ButtonKind.Other,
                        picker.BuyButtonClicked,
                        Kit.Text("", Theme.Subheading, Theme.White).OneLine().Bind(out picker.unlockText),
                        Kit.Amount(Icons.Buck, "", Theme.Subheading, Theme.White).Bind(out picker.priceText))
                    .Hidden()
                    .As(out picker.purchaseButton),
                BuildMarker().Hidden().As(out picker.selectionMarker))
            .With(picker);

        void Confirm()
        {
            // The choice is stored first, because onConfirmed may close the popup that holds the
            // picker. With no tile selected nothing is stored, yet onConfirmed still runs.
            picker.ConfirmChoice();
            onConfirmed();
        }
    }

    private static Node BuildMarker() => Kit.Layers(
            new Node("Ring").With(new Box(Theme.Rose, Box.Round) { Hollow = true }).Bordered(Theme.Rose, 10).Fill(),
            Kit.Emblem(Icons.Check, 72, Theme.White, Theme.Rose).At(Anchor.BottomRight))
        .Named("Selected")
        .Fill(-10);
}
