/*
 * Fills the shop's sale section and keeps its two countdowns running. On being enabled it listens
 * for changed offers and shows the current ones; from then on a change rebuilds the offer tiles,
 * while each frame renews only the timer texts and the refresh button. An advertisement does not
 * change the tiles from here: new offers arrive through the same change event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The shop's sale: six offers, the time they have left, and an early refresh for an advertisement.</summary>
public sealed class IAPPopupDiscountedItemsController : Component
{
    /// <summary>
    /// Sprite 0 is the first entry of the list that Build gives the label.
    /// </summary>
    private readonly CountdownText saleEnds = new(time => $"Ends in: {time} <sprite=0, color={Theme.Ink}>");
    private readonly CountdownText refreshReturns = new(time => "Refresh in: " + time);
    private Node sale = null!;
    private Node offers = null!;
    private Node soldOut = null!;
    private Label naturalItemRefreshText = null!;
    private Label watchAdRefreshText = null!;
    private Button refreshSaleButton = null!;

    public static Node Build()
    {
        var section = new IAPPopupDiscountedItemsController();
        var sale = Kit.Column(
            Kit.Row(Kit.Heading("Daily Sale").AlignedLeft().Flexible(), Kit.Text("", Theme.Label).Bind(out section.naturalItemRefreshText)),
            Kit.Grid(3, 416).As(out section.offers),
            Kit.OtherButton("", WatchAdToRefreshItems).Named("Refresh sale").Compact()
                .Bind(out section.refreshSaleButton)
                .Bind(out section.watchAdRefreshText));
        // The order matters, since the texts name sprites by index: 0 is the clock of the sale's
        // countdown, 1 the video on the refresh button.
        section.naturalItemRefreshText.Sprites = section.watchAdRefreshText.Sprites = [Icons.Clock, Icons.Video];
        var soldOut = Kit.Paragraph("There is nothing left to put on sale.").As(out section.soldOut);
        return Kit.Column(0, sale.As(out section.sale), soldOut).Named("Sale section").With(section);
    }

    protected override void OnEnable()
    {
        this.Listen(ItemDiscountSystem.OnDiscountedItemsChanged, Setup);
        // The event tells of later changes, so the offers that already exist are shown by hand.
        Setup(ItemDiscountSystem.CurrentDiscountedItems);
        // Fills the labels at once, as Build leaves them empty.
        UpdateTimerTexts();
    }

    protected override void OnFrame() => UpdateTimerTexts();

    private static void WatchAdToRefreshItems()
    {
        const string location = ItemDiscountSystem.IAP_REFRESH_DISCOUNTED_ITEMS_AD_LOCATION_STRING;
        // While a refresh is not yet due, the check ends here and no alert appears. The alert is
        // for a due refresh with no advertisement to show. No callback is passed; the attempt is
        // reported through the event that RewardedAd raises with this location.
        if (ItemDiscountSystem.CanRefreshForAd && !RewardedAd.Show(Ads.AdLocation.KEYWORD_WATCH_AD_BUTTON, location))
        {
            AlertPopup.Show("Oops!", RewardedAd.NoAdsText);
        }
    }

    private void Setup(IReadOnlyList<DiscountedIBuyable> discountedItems)
    {
        // The sale shows in full or not at all: one item fewer than OfferCount hides it and brings
        // up the sold-out text.
        sale.Active = discountedItems.Count >= DiscountDraw.OfferCount;
        soldOut.Active = !sale.Active;
        // The old tiles go first, or each change would add its tiles to those already there.
        offers.DestroyChildren();
        offers.Holding(discountedItems.Select(IAPShopPopupDiscountedItemView.Build));
    }

    private void UpdateTimerTexts()
    {
        // Both countdowns are measured against the server's time, read once so that they agree.
        var now = MultiplayerController.ServerTime;
        naturalItemRefreshText.Text = saleEnds.For(ItemDiscountSystem.NextNaturalItemRefreshAt - now);
        // Set before the text below, which reads it back to choose between the offer and the
        // countdown.
        refreshSaleButton.Interactable = ItemDiscountSystem.CanRefreshForAd;
        (watchAdRefreshText.Text, watchAdRefreshText.Color) = refreshSaleButton.Interactable
            ? ("<sprite=1> Refresh Sale", Theme.White)
            : (refreshReturns.For(ItemDiscountSystem.NextAdRefreshAt - now), Theme.Ink);
    }
}
