using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Identity;

/// <summary>Shows one set of icons at a time: to choose from when it is unlocked, and otherwise for sale.</summary>
public sealed partial class PickPlayerIcon : Component
{
    private readonly PlayerIconTypePriceList iconTypesAndPrices = new();
    private readonly List<SpriteObjectSelection> selections = [];
    private ScrollView scrollView = null!;
    private Node tileHolder = null!;
    private Node selectionMarker = null!;
    private Node submitSelectionButton = null!;
    private Node purchaseButton = null!;
    private Label unlockText = null!;
    private Label priceText = null!;
    private SpriteObjectSelection? currentlySelected;
    private PlayerIconType currentTab;

    public void Setup(int enumIndex) => Setup((PlayerIconType)enumIndex);

    public void Setup(PlayerIconType type)
    {
        var shown = ShowTiles(PlayerIcon.IconsOf(type).GetList());
        if (type != currentTab)
        {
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

        OnSpriteObjectSelectionClicked(shown.Find(tile => tile.SpriteObject?.Id == PlayerIcon.IconSpriteID) ?? shown.FirstOrDefault());
    }

    public void OnSpriteObjectSelectionClicked(SpriteObjectSelection? tile)
    {
        currentlySelected = IsPlayerIconTypeCategoryUnlocked(currentTab) ? tile : null;
        selectionMarker.Active = currentlySelected is not null;
        if (currentlySelected is { SpriteObject: { } icon })
        {
            EventManager.NewProfileSpriteObjectClicked(icon);
            currentlySelected.Node.Holding(selectionMarker);
        }
    }

    public void BuyButtonClicked()
    {
        if (iconTypesAndPrices.PriceOf(currentTab) is { ContentLock: ContentLockType.Bucks } price
            && BucksSystem.Wallet.TryPay(price.Amount))
        {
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

    protected override void OnEnable() => this.Listen(EventManager.OnPlayerIconTypeCategoryUnlocked, _ =>
    {
        ToastSystem.Show("Unlocked!");
        Setup(currentTab);
    });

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
