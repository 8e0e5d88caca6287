/*
 * Lays out a cart row and fills in its offer. Build must run before anything is shown, since it
 * binds the labels, the image and the button that DeterminePriceView writes to. The taps on the
 * buy and remove buttons go to the methods that each kind of row supplies.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

public abstract partial class ShoppingCartItem
{
    private const float PictureSize = 176;

    private Image itemImage = null!;
    private Label itemNameText = null!;
    private Label explanationText = null!;
    private Label priceText = null!;
    private Label buyButtonText = null!;
    private Node buyButtonRoot = null!;

    public Node RemoveButton { get; private set; } = null!;

    internal Node Build()
    {
        var picture = Kit.Layers(Kit.Art(null, Fit.Cover, 16).Fill(8).Bind(out itemImage))
            .Square(PictureSize)
            .Filled(Theme.PaleLilac, Theme.Gap);
        RemoveButton = Kit.Layers(Kit.Icon(Icons.Trash, 44, Theme.SoftInk)).Named("Remove").Square(Theme.TapSize).Tappable(RemoveButtonClicked);
        buyButtonRoot = Kit.OtherButton("Buy", BuyButtonClicked).Compact().Restyled(Theme.SmallStrong);
        // Two lines leave room for an action with a price below it.
        buyButtonRoot.AtMostLines(2).Bind(out buyButtonText);
        buyButtonRoot.MinSize = new Vector2(168, 0);
        // The button has its own sprite list, so sprite 0 in its text is the buck, whatever icon
        // the offer has.
        buyButtonText.Sprites = [Icons.Buck];
        var details = Kit.Column(8,
            Kit.Row(Kit.Text("", Theme.Strong).AlignedLeft().Flexible().Bind(out itemNameText)).Padded(new Insets(0, 12, 72, 12)),
            Kit.Caption().AlignedLeft().Bind(out explanationText),
            Kit.Row(8, Kit.Text("", Theme.Strong).OneLine().Bind(out priceText), Kit.Spacer(), buyButtonRoot));
        return Kit.Row(picture, details.Flexible(), RemoveButton.At(Anchor.TopRight))
            .Aligned(Align.Start)
            .Padded(16)
            .Filled(Theme.White, Theme.CardRadius)
            .Shadowed()
            .With(this);
    }

    /// <summary>
    /// Null hides the label, but an empty text leaves it active. The icon is the list's single
    /// entry, which the rich texts address as sprite 0.
    /// </summary>
    private static void ShowText(Label label, string? text, Picture? icon) =>
        (label.Text, label.Sprites, label.Node.Active) = (text ?? "", [icon], text is not null);

    /// <summary>
    /// Each value is set on every call, so a row that is filled again keeps nothing of its former
    /// offer.
    /// </summary>
    private void DeterminePriceView(Offer offer)
    {
        ShowText(priceText, offer.Price, offer.Icon);
        ShowText(explanationText, offer.Explanation, offer.Icon);
        (buyButtonText.Text, buyButtonText.Color, buyButtonRoot.Active) = (offer.Action ?? "", offer.Kind.Ink, offer.Action is not null);
        buyButtonRoot.Get<ButtonLook>()!.Kind = offer.Kind;
        // The picture drops to a third of its opacity when out of reach and otherwise returns to
        // full.
        itemImage.Alpha = offer.OutOfReach ? 1 / 3f : 1;
    }
}
