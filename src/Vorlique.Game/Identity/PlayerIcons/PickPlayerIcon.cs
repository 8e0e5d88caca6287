/*
 * Runs the icon picker, which shows the tiles of one set and offers either to confirm a choice or
 * to buy the set. Setup is the centre: it fills the tiles, picks the button to show from the
 * unlock state and selects the icon in use. A purchase pays first and then records the set, and
 * the unlock event leads back to Setup, which makes the bought tiles selectable. ConfirmChoice
 * writes the selected icon to PlayerIcon. The record of bought sets is static, so it is shared
 * between pickers.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Identity;

/// <summary>Shows one set of icons at a time: to choose from when it is unlocked, and otherwise for sale.</summary>
public sealed class PickPlayerIcon : Component
{
    private const int Columns = 3;
    private const float TileSide = 248;
    private const float ViewHeight = 940;
    private const int SavePollMilliseconds = 500;

    private static readonly SavedRecord<PickPlayerIconSaveData> Record = new("PickPlayerIconSaveData");

    private readonly PlayerIconTypePriceList iconTypesAndPrices = new();
    /// <summary>
    /// A pool that only grows. Tiles beyond the current set are hidden, not removed, so the count
    /// can exceed the icons on show.
    /// </summary>
    private readonly List<SpriteObjectSelection> selections = [];
    private ScrollView scrollView = null!;
    private Node tileHolder = null!;
    private Node selectionMarker = null!;
    private Node submitSelectionButton = null!;
    private Node purchaseButton = null!;
    private Label unlockText = null!;
    private Label priceText = null!;
    /// <summary>
    /// Null while the current set is locked or empty, in which case ConfirmChoice stores nothing.
    /// </summary>
    private SpriteObjectSelection? currentlySelected;
    private PlayerIconType currentTab;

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
            picker.ConfirmChoice();
            onConfirmed();
        }
    }

    public static bool IsPlayerIconTypeCategoryFree(PlayerIconType type) => type == PlayerIconType.Avatar;

    /// <summary>
    /// A bought set reads as locked until the save has loaded; the free set does not depend on it.
    /// </summary>
    public static bool IsPlayerIconTypeCategoryUnlocked(PlayerIconType type) =>
        IsPlayerIconTypeCategoryFree(type) || (FileDatabase.Loaded && Record.Data.unlocked?.Contains(type) == true);

    public static async Task UnlockPlayerIconTypeCategory(PlayerIconType type)
    {
        await Clock.Until(() => FileDatabase.Loaded, SavePollMilliseconds);
        // A set that is already unlocked gets no second entry and raises no event, so a repeated
        // call is harmless to the record.
        if (!IsPlayerIconTypeCategoryUnlocked(type))
        {
            Record.Change(data => (data.unlocked ??= []).Add(type));
            EventManager.PlayerIconTypeCategoryUnlocked(type);
        }
    }

    public void Setup(int enumIndex) => Setup((PlayerIconType)enumIndex);

    public void Setup(PlayerIconType type)
    {
        var shown = ShowTiles(PlayerIcon.IconsOf(type).GetList());
        if (type != currentTab)
        {
            // Must be set before the selection at the end of the method, which reads it to test
            // the lock. Setting up the same set again, as after a purchase, skips this block and
            // keeps the scroll position.
            currentTab = type;
            scrollView.StopMotion();
            scrollView.Offset = 0;
        }

        var unlocked = IsPlayerIconTypeCategoryUnlocked(type);
        submitSelectionButton.Active = unlocked;
        purchaseButton.Active = !unlocked;
        if (!unlocked)
        {
            unlockText.Text = type == PlayerIconType.Art ? "Unlock Symbols" : "Unlock Photos";
            priceText.Text = iconTypesAndPrices.PriceOf(type)?.Amount.ToString(CultureInfo.InvariantCulture) ?? "";
        }

        // Prefers the icon in use and falls back to the first tile. With icon 7 in use, a set of
        // 3, 7 and 9 selects the second tile, and a set of 3 and 9 the first. An empty set passes
        // null, which clears the selection.
        OnSpriteObjectSelectionClicked(shown.Find(tile => tile.SpriteObject?.Id == PlayerIcon.IconSpriteID) ?? shown.FirstOrDefault());
    }

    public void OnSpriteObjectSelectionClicked(SpriteObjectSelection? tile)
    {
        // Tiles of a locked set are shown and still take clicks, but select nothing. Setup calls
        // this too, so the event below is also raised when an unlocked set is merely opened.
        currentlySelected = IsPlayerIconTypeCategoryUnlocked(currentTab) ? tile : null;
        selectionMarker.Active = currentlySelected is not null;
        if (currentlySelected is { SpriteObject: { } icon })
        {
            EventManager.NewProfileSpriteObjectClicked(icon);
            currentlySelected.Node.Holding(selectionMarker);
            scrollView.Reveal(currentlySelected.Node, Theme.Gap);
        }
    }

    public void BuyButtonClicked()
    {
        // The price is matched before the wallet is touched, so a set with no price, or one not
        // priced in Bucks, is never charged for.
        if (iconTypesAndPrices.PriceOf(currentTab) is { ContentLock: ContentLockType.Bucks } price
            && BucksSystem.Wallet.TryPay(price.Amount))
        {
            // Not awaited: the listener in OnEnable refreshes the view when the unlock is
            // announced.
            UnlockPlayerIconTypeCategory(currentTab).Forget();
        }
    }

    public void ConfirmChoice()
    {
        if (currentlySelected?.SpriteObject is not { } icon)
        {
            return;
        }

        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            ToastSystem.Show("Avatar changed!");
        }

        PlayerIcon.IconSpriteID = icon.Id;
    }

    /// <summary>
    /// The type in the event is ignored. Whichever set was unlocked, the one on show is set up
    /// again, which swaps the purchase button for Confirm if it was the one bought.
    /// </summary>
    protected override void OnEnable() => this.Listen(EventManager.OnPlayerIconTypeCategoryUnlocked, _ =>
    {
        ToastSystem.Show("Unlocked!");
        Setup(currentTab);
    });

    private static Node BuildMarker() => Kit.Layers(
            new Node("Ring").With(new Box(Theme.Rose, Box.Round) { Hollow = true }).Bordered(Theme.Rose, 10).Fill(),
            Kit.Emblem(Icons.Check, 72, Theme.White, Theme.Rose).At(Anchor.BottomRight))
        .Named("Selected")
        .Fill(-10);

    /// <summary>
    /// Reuses the pool and returns only the tiles in use, in the order of the icons. With 12 tiles
    /// pooled, 9 icons hide the last three and return the first nine, while 15 icons build three
    /// more.
    /// </summary>
    private List<SpriteObjectSelection> ShowTiles(List<SpriteObject> icons)
    {
        while (selections.Count < icons.Count)
        {
            tileHolder.Holding(SpriteObjectSelection.Build().Bind(out SpriteObjectSelection added));
            selections.Add(added);
        }

        foreach (var (index, tile) in selections.Index())
        {
            tile.Node.Active = index < icons.Count;
            if (tile.Node.Active)
            {
                tile.Setup(icons[index], OnSpriteObjectSelectionClicked);
            }
        }

        return selections[..icons.Count];
    }
}
