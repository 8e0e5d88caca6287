/*
 * Keeps a side menu in step with the unowned pieces of the current look and buys the priced ones
 * together. Events only set updateBuyableItems; RefreshIfStale does the work on a later frame, or
 * at once when the buy button is tapped, and only while the menu is on screen. It pools the old
 * rows, draws new ones from MissingPieces and recounts the totals. ForSale and TotalPrice are lazy
 * queries over activeItems, so they are as fresh as the last refresh.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>Lists what the look holds that the player does not own, and sells it. It closes when nothing is left.</summary>
public sealed class ShoppingCartMenuController : SideMenu
{
    /// <summary>With the pickers gone, the camera rises by this much to centre the model.</summary>
    public const float Lift = 320;

    private readonly List<ShoppingCartItem> activeItems = [];
    private readonly List<ShoppingCartItem> pooledItems = [];
    private readonly Node buyableItemsGroup = Kit.Column(16);
    private readonly Node specialItemsGroup = Kit.Column(16, Kit.Text("Special items", Theme.Strong).AlignedLeft());
    private readonly Node totalPriceGroup = Kit.Row(Theme.Gap);
    private bool updateBuyableItems;
    private Node buyAllButtonGroup = null!;
    private Node patternText = null!;

    /// <summary>Whether the cart was open when its scene was left.</summary>
    public static bool WasOpen { get; private set; }

    /// <summary>
    /// Needs something for sale as well as enough balance, because All is true for an empty
    /// sequence.
    /// </summary>
    public bool CanBuyAll => ForSale.Any() && TotalPrice.All(total => Wallet.Of(total.Currency)!.Balance >= total.Amount);

    protected override float CameraLift => Lift;

    private IEnumerable<IBuyable> ForSale =>
        activeItems.Select(row => row.Buyable).Where(buyable => buyable.Price.ContentLock.IsCurrency());

    /// <summary>
    /// One total per currency. Prices of 100 and 250 in one currency and 30 in another give two
    /// entries, 350 and 30.
    /// </summary>
    private IEnumerable<(RewardType Currency, int Amount)> TotalPrice => ForSale
        .GroupBy(buyable => buyable.Price.ContentLock.Currency(), IBuyableObjectHelper.PriceNow)
        .Select(amounts => (amounts.Key, amounts.Sum()));

    public static Node Build(float bottom)
    {
        var cart = new ShoppingCartMenuController();
        cart.buyAllButtonGroup = Kit.Column(16,
                Kit.Row(Kit.Subheading("Total").AlignedLeft().Flexible(), cart.totalPriceGroup),
                Kit.Text(JuryRemark.PatternWarning, Theme.Small, Theme.DeepRose).As(out cart.patternText),
                Kit.MainButton("Buy all", cart.BuyAllButtonClicked, Icons.Cart))
            .Padded(32)
            .Filled(Theme.White)
            .Shadowed();
        var rows = Kit.Column(32, cart.buyableItemsGroup, cart.specialItemsGroup).Padded(Theme.Gap);
        return cart.Build("Shopping Cart", bottom, Kit.Divider(), Kit.ScrollDown(rows).Flexible(), cart.buyAllButtonGroup);
    }

    /// <summary>Buys everything that has a price, or nothing when any currency is short.</summary>
    public void BuyAllButtonClicked()
    {
        // The check and the purchase both read activeItems, so a pending change has to be drawn in
        // before either.
        RefreshIfStale();
        // FirstOrDefault yields a zero amount when no currency is short, and the pattern rejects
        // it. With a total of 500 and a balance of 320 it matches, and the popup is given 180.
        if (TotalPrice.FirstOrDefault(total => Wallet.Of(total.Currency)!.Balance < total.Amount) is { Amount: > 0 } missing)
        {
            NotEnoughCurrencyPopup.Open(missing.Currency, missing.Amount - Wallet.Of(missing.Currency)!.Balance);
            return;
        }

        var count = 0;
        // ToList fixes the set of pieces before the first purchase, so nothing a purchase sets off
        // can disturb the enumeration.
        ForSale.ToList().ForEach(buyable => IBuyableObjectHelper.TryBuyIBuyableForCurrency(buyable, success => count += success ? 1 : 0));
        PurchaseNotice.Show(count > 0, Invariant($"{count} item{(count >= 2 ? "s" : "")} bought!"));
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnLoadoutContentsChanged, _ => updateBuyableItems = true);
        this.Listen(EventManager.OnBoughtItem, _ => updateBuyableItems = true);
        this.Listen(ItemDiscountSystem.OnDiscountedItemsChanged, _ => updateBuyableItems = true);
        this.Listen(EventManager.OnRequestedEnableShoppingCartMenu, SetOpen);
    }

    protected override void OnFirstFrame()
    {
        if (WasOpen && PanelScroller.IsResuming)
        {
            Open();
        }
    }

    protected override void OnFrame() => RefreshIfStale();

    /// <summary>
    /// Static, so the value outlives this menu and the next instance can read it in OnFirstFrame.
    /// </summary>
    protected override void OnDestroy() => WasOpen = IsOpen;

    protected override void CloseOtherMenu() => EventManager.RequestEnableClothingFilterMenu(false);

    protected override void OnOpenClose(bool opening)
    {
        // Marks the list stale even if no event came while the menu was closed, so one opened with
        // nothing to show closes itself again.
        updateBuyableItems = true;
        EventManager.ShoppingCartMenuOpenClose(opening);
    }

    /// <summary>
    /// OrderBy is stable, so the background stays ahead of clothes with the same ContentLock.
    /// Without a current look the sequence is empty, which makes the menu close.
    /// </summary>
    private static IEnumerable<IBuyable> MissingPieces() => LoadoutObject.Current?.Loadout is { } look
        ? look.Clothes.Prepend<IBuyable>(look.Background).Where(piece => !piece.IsOwned()).OrderBy(piece => piece.Price.ContentLock)
        : [];

    private void RefreshIfStale()
    {
        if (!updateBuyableItems || !IsOnScreen)
        {
            return;
        }

        updateBuyableItems = false;
        activeItems.ForEach(row => row.Node.Active = false);
        // The old rows must reach the pool before ShowRow runs, or it would build new ones for
        // pieces that could reuse them.
        pooledItems.AddRange(activeItems);
        activeItems.Clear();
        activeItems.AddRange(MissingPieces().Select(ShowRow));
        ShowGroupsAndTotals();
        if (activeItems.Count == 0)
        {
            Close();
        }
    }

    private ShoppingCartItem ShowRow(IBuyable piece)
    {
        var row = piece is BackgroundObject ? TakeRow<ShoppingCartBackgroundItem>() : TakeRow<ShoppingCartClothingItem>();
        row.Setup(piece);
        row.Node.SetParent(row.Buyable.Price.ContentLock.IsCurrency() ? buyableItemsGroup : specialItemsGroup);
        row.Node.Active = true;
        return row;
    }

    private ShoppingCartItem TakeRow<T>()
        where T : ShoppingCartItem, new()
    {
        // The type test keeps background rows and clothing rows apart. A row built here was never
        // pooled, so the Remove below leaves the list as it is.
        var row = pooledItems.FindLast(pooled => pooled is T) ?? new T().Build().Get<T>()!;
        pooledItems.Remove(row);
        return row;
    }

    private void ShowGroupsAndTotals()
    {
        buyAllButtonGroup.Active = buyableItemsGroup.Active = ForSale.Any();
        patternText.Active = JuryRemark.HasTwoPatterns(LoadoutObject.Current?.Loadout);
        specialItemsGroup.Active = ForSale.Count() < activeItems.Count;
        totalPriceGroup.DestroyChildren();
        totalPriceGroup.Holding(TotalPrice.Select(total =>
            Kit.Amount(total.Currency.Icon(), Invariant($"{total.Amount}"), Theme.Subheading, total.Currency.AmountColor())));
    }
}
