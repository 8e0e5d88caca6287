using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A row of the cart: one missing piece, how it is obtained, and a button to take it off again.</summary>
public abstract class ShoppingCartItem : Component
{
    private const float PictureSize = 176;

    private Image itemImage = null!;
    private Label itemNameText = null!;
    private Label explanationText = null!;
    private Label priceText = null!;
    private Label buyButtonText = null!;
    private Node buyButtonRoot = null!;

    /// <summary>What the row's price and buy button refer to, which for a colour may be the item it belongs to.</summary>
    public IBuyable Buyable { get; private set; } = null!;

    public Node RemoveButton { get; private set; } = null!;

    public abstract void Setup(IBuyable piece);

    public abstract void BuyButtonClicked();

    public abstract void RemoveButtonClicked();

    protected static Offer AdOffer => new("WATCH AD") { Price = $"<sprite=0, color={Colors.PinkMain}>x1", Icon = Icons.Video };

    internal Node Build()
    {
        var picture = Kit.Layers(Kit.Art(null, Fit.Cover, 16).Fill(8).Bind(out itemImage))
            .Square(PictureSize)
            .Filled(Theme.PaleLilac, Theme.Gap);
        RemoveButton = Kit.Layers(Kit.Icon(Icons.Trash, 44, Theme.SoftInk)).Named("Remove").Square(Theme.TapSize).Tappable(RemoveButtonClicked);
        buyButtonRoot = Kit.OtherButton("Buy", BuyButtonClicked).Compact().Restyled(Theme.SmallStrong);
        buyButtonRoot.AtMostLines(2).Bind(out buyButtonText);
        buyButtonRoot.MinSize = new Vector2(168, 0);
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

    protected static Offer NoOffer()
    {
        Log.Warning("NOT IMPLEMENTED!");
        return new Offer();
    }

    protected static Action<bool> Announce(string message) => success => PurchaseNotice.Show(success, message);

    protected void Show(IBuyable buyable, string name, Picture? picture, Offer offer)
    {
        Buyable = buyable;
        Node.Name = itemNameText.Text = name;
        itemImage.ShowCounted(picture);
        DeterminePriceView(offer);
    }

    private static void ShowText(Label label, string? text, Picture? icon) =>
        (label.Text, label.Sprites, label.Node.Active) = (text ?? "", [icon], text is not null);

    private void DeterminePriceView(Offer offer)
    {
        ShowText(priceText, offer.Price, offer.Icon);
        ShowText(explanationText, offer.Explanation, offer.Icon);
        (buyButtonText.Text, buyButtonText.Color, buyButtonRoot.Active) = (offer.Action ?? "", offer.Kind.Ink, offer.Action is not null);
        buyButtonRoot.Get<ButtonLook>()!.Kind = offer.Kind;
        itemImage.Alpha = offer.OutOfReach ? 1 / 3f : 1;
    }

    /// <summary>The rich texts of a row; one that is missing is hidden, the buy button with its own.</summary>
    protected sealed record Offer(string? Action = null)
    {
        public ButtonKind Kind { get; init; } = ButtonKind.Other;

        public string? Price { get; init; }

        public string? Explanation { get; init; }

        /// <summary>The sprite of the price and the explanation.</summary>
        public Picture? Icon { get; init; }

        /// <summary>Fades the picture of what cannot be had here.</summary>
        public bool OutOfReach { get; init; }
    }
}
