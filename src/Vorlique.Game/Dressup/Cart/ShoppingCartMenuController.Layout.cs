/*
 * Builds the cart panel's node tree and shows only the parts of it that have content. Build
 * assembles the total row, the buy button and the scrolling groups; ShowGroupsAndTotals then
 * toggles those groups from activeItems, ForSale and TotalPrice, so it needs the nodes Build has
 * assigned.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

public sealed partial class ShoppingCartMenuController
{
    private readonly Node buyableItemsGroup = Kit.Column(16);
    private readonly Node specialItemsGroup = Kit.Column(16, Kit.Text("Special items", Theme.Strong).AlignedLeft());
    private readonly Node totalPriceGroup = Kit.Row(Theme.Gap);
    private Node buyAllButtonGroup = null!;

    public static Node Build(float bottom)
    {
        var cart = new ShoppingCartMenuController();
        cart.buyAllButtonGroup = Kit.Column(16,
                Kit.Row(Kit.Subheading("Total").AlignedLeft().Flexible(), cart.totalPriceGroup),
                Kit.MainButton("Buy all", cart.BuyAllButtonClicked, Icons.Cart))
            .Padded(32)
            .Filled(Theme.White)
            .Shadowed();
        var rows = Kit.Column(32, cart.buyableItemsGroup, cart.specialItemsGroup).Padded(Theme.Gap);
        return cart.Build("Shopping Cart", bottom, Kit.Divider(), Kit.ScrollDown(rows).Flexible(), cart.buyAllButtonGroup);
    }

    private void ShowGroupsAndTotals()
    {
        buyAllButtonGroup.Active = buyableItemsGroup.Active = ForSale.Any();
        // Fewer rows for sale than rows listed means at least one has no currency price: with 3 of
        // 5 for sale the special group shows, with 5 of 5 it hides.
        specialItemsGroup.Active = ForSale.Count() < activeItems.Count;
        totalPriceGroup.DestroyChildren();
        totalPriceGroup.Holding(TotalPrice.Select(total =>
            Kit.Amount(total.Currency.Icon(), Invariant($"{total.Amount}"), Theme.Subheading, total.Currency.AmountColor())));
    }
}
