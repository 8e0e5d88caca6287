/*
 * Builds one tile of the sale and keeps it in step with whether its item is owned. Build makes the
 * node tree with this component attached, OnEnable subscribes to purchases and paints the current
 * state, and a tap starts a claim, an advertisement or a currency purchase. The tap handler never
 * touches the tile's look; that waits until OnBoughtItem hears that this item was bought, then
 * celebrates, reports the offer as claimed and repaints. BuildTile fills the node fields, so it
 * has to run before SetupUI reads them.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>One offer of the sale. A tap on its price claims or buys it.</summary>
public sealed class IAPShopPopupDiscountedItemView(DiscountedIBuyable offer, IBuyable item) : Component
{
    private Button button = null!;
    private Image itemImage = null!;
    private Node claimedOverlay = null!;
    private Node discountCorner = null!;
    private Node regularPrice = null!;
    private Box pricePill = null!;
    private Label priceText = null!;
    private ParticleEmitter sparkles = null!;

    /// <summary>
    /// True for offers that cost no currency, which have no price to strike out and are announced
    /// as claimed, not bought.
    /// </summary>
    private bool IsGift => offer.DiscountType is DiscountedItemType.Free or DiscountedItemType.Ad;

    /// <summary>The tile; null for an offer whose item has left the catalogue.</summary>
    public static Node? Build(DiscountedIBuyable offer) =>
        offer.IBuyable is { } item ? new IAPShopPopupDiscountedItemView(offer, item).BuildTile() : null;

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnBoughtItem, OnBoughtItem);
        SetupUI();
    }

    /// <summary>
    /// Attaches the component in the last call, once the node fields are set and both labels have
    /// their sprites.
    /// </summary>
    private Node BuildTile()
    {
        var premium = offer.DiscountType == DiscountedItemType.Premium;
        var strike = new Node("Strike").Filled(Theme.SoftInk).AlongTop(2, 20);
        var buy = Kit.Layers(
                Kit.Row(Kit.Text("", Theme.Strong, Theme.White).OneLine().Bind(out priceText))
                    .Filled(Theme.Rose, Box.Round).AlongBottom(76, 16, 16).Bind(out pricePill))
            .Named($"{offer.DiscountType} offer")
            .Tappable(OnButtonClicked)
            .Bind(out button);
        var tile = Kit.Layers(
            Kit.Column(0,
                    Kit.Art((item as IRewardable)?.Visual).Flexible().Bind(out itemImage),
                    Kit.Text((item as ClothingObject)?.DesignName ?? "", Theme.Small).AtMostLines(2),
                    Kit.Row(Kit.Caption(Invariant($"<sprite=0> {item.Price.Amount}")).OneLine().Bind(out Label fullPrice), strike)
                        .Padded(Insets.Symmetric(6, 0)).FitContent().As(out regularPrice))
                .Fill(new Insets(12, 20, 12, 96)),
            buy.AlongBottom(Theme.TapSize),
            Kit.Badge(Invariant($"-{offer.PercentOff}%"), premium ? Theme.Gold : Theme.Rose, premium ? Theme.Ink : Theme.White)
                .At(Anchor.TopLeft, 12, -12).As(out discountCorner),
            Kit.Emblem(Icons.Check, 104, Theme.White, Theme.Mint).CenteredOn(Anchor.Center, 0, 56).As(out claimedOverlay),
            Kit.Sparkles().Bind(out sparkles));
        // Both labels get the same one-icon list, so sprite 0 in the full price, and in the text
        // that SetupUI writes later, is the currency the item is priced in.
        priceText.Sprites = fullPrice.Sprites = [item.Price.ContentLock.Currency().Icon()];
        return tile.Filled(Theme.White, Theme.CardRadius)
            .Bordered(premium ? Theme.Gold : Theme.Line)
            .Shadowed()
            .With(this);
    }

    /// <summary>
    /// Works everything out anew from ownership, so it can run again after a purchase. Ownership
    /// comes first in the switch below: an owned free item reads "Owned", not "Free".
    /// </summary>
    private void SetupUI()
    {
        var owned = item.IsOwned();
        claimedOverlay.Active = owned;
        button.Interactable = !owned;
        itemImage.Alpha = owned ? 0.4f : 1;
        discountCorner.Active = regularPrice.Active = !owned && !IsGift;
        (priceText.Text, pricePill.Color) = offer.DiscountType switch
        {
            _ when owned => ("Owned", Theme.SoftInk),
            DiscountedItemType.Free => ("Free", Theme.DeepMint),
            DiscountedItemType.Ad => ("Watch Ad", Theme.DeepLilac),
            _ => (Invariant($"<sprite=0> {offer.DiscountedPrice}"), Theme.Rose),
        };
    }

    private void OnButtonClicked()
    {
        // Only SetupUI disables the button, so ownership is checked again in case it has changed
        // since the last repaint.
        if (item.IsOwned())
        {
            return;
        }

        switch (offer.DiscountType)
        {
            case DiscountedItemType.Free:
                item.Buy();
                break;
            case DiscountedItemType.Ad:
                IBuyableObjectHelper.TryBuyIBuyableForAd(item, null, ItemDiscountSystem.IAP_CLAIM_DISCOUNTED_ITEM_AD_LOCATION_STRING);
                break;
            default:
                // Takes each type other than Free and Ad, Premium included.
                IBuyableObjectHelper.TryBuyIBuyableForCurrency(item);
                break;
        }
    }

    private void OnBoughtItem(IBuyable bought)
    {
        // The event carries whichever item was bought, so purchases made through other tiles are
        // dropped here.
        if (bought == item && item.IsOwned())
        {
            ToastSystem.Show(IsGift ? "Item claimed!" : "Item bought!", button.Node.WorldRect.Center);
            SoundManager.Instance.Play(IsGift ? Sound.Reward : Sound.UIBuySound);
            sparkles.Burst(24);
            EventManager.DiscountedIBuyableClaimed(offer);
            SetupUI();
        }
    }
}
