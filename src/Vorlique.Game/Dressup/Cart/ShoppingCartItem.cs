using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A row of the cart: one missing piece, how it is obtained, and a button to take it off again.</summary>
public abstract partial class ShoppingCartItem : Component
{
    /// <summary>What the row's price and buy button refer to, which for a colour may be the item it belongs to.</summary>
    public IBuyable Buyable { get; private set; } = null!;

    public abstract void Setup(IBuyable piece);

    public abstract void BuyButtonClicked();

    public abstract void RemoveButtonClicked();

    protected static Offer AdOffer => new("WATCH AD") { Price = $"<sprite=0, color={Colors.PinkMain}>x1", Icon = Icons.Video };

    protected static Offer NoOffer()
    {
        Log.Warning("NOT IMPLEMENTED!");
        return new Offer();
    }

    protected static Action<bool> Announce(string message) => success =>
    {
        if (success)
        {
            PurchaseNotice.Show(message);
        }
    };

    protected void Show(IBuyable buyable, string name, Picture? picture, Offer offer)
    {
        Buyable = buyable;
        Node.Name = itemNameText.Text = name;
        itemImage.ShowCounted(picture);
        DeterminePriceView(offer);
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
