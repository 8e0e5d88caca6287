/*
 * Pages through a list of items with a fixed set of tiles and two arrows. Build creates the tiles
 * and arrows once, Setup takes a list and returns to its first page, and an arrow moves by a whole
 * page. Both paths end in LayOut, which fills the tiles and decides which arrows are active.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A paged row of items to choose from for free.</summary>
public sealed class FreeClothingSelectionController : Component
{
    private IReadOnlyList<FreeClothingContentButton> selectionButtons = [];
    private IReadOnlyList<ClothingObject> clothes = [];
    private Node leftButton = null!;
    private Node rightButton = null!;
    /// <summary>
    /// Index in clothes of the first tile's item, moved in steps of the tile count.
    /// </summary>
    private int showingFrom;

    private int ShowingAmount => selectionButtons.Count;

    public static Node Build(out FreeClothingSelectionController choice, int tiles = 3, float tileSize = 240)
    {
        var row = choice = new FreeClothingSelectionController();
        var page = Kit.Row(16, Enumerable.Range(0, tiles).Select(_ => FreeClothingContentButton.Build(tileSize)));
        row.selectionButtons = [.. page.FindAll<FreeClothingContentButton>()];
        row.leftButton = Kit.IconButton("Previous choices", Icons.Back, () => row.ArrowButtonClicked(left: true)).TakingQuickClicks();
        row.rightButton = Kit.IconButton("More choices", Icons.Next, () => row.ArrowButtonClicked(left: false)).TakingQuickClicks();
        // With no choices yet, this hides the tiles and both arrows.
        row.LayOut();
        return Kit.Layers(page.Fill(), row.leftButton.At(Anchor.Left), row.rightButton.At(Anchor.Right)).Sized(height: tileSize).With(row);
    }

    public void Setup(IReadOnlyList<ClothingObject> choices)
    {
        (clothes, showingFrom) = (choices, 0);
        LayOut();
    }

    public void ArrowButtonClicked(bool left)
    {
        // The arrow's Active flag is the bounds check: LayOut clears it when no page lies that
        // way.
        if ((left ? leftButton : rightButton).Active)
        {
            showingFrom += left ? -ShowingAmount : ShowingAmount;
            SoundManager.Instance.PlaySound("swipe");
            LayOut();
        }
    }

    private void LayOut()
    {
        foreach (var (index, tile) in selectionButtons.Index())
        {
            // Past the end this gives null. With 7 items and 3 tiles, the page from 6 fills one
            // tile and hides two.
            var item = clothes.ElementAtOrDefault(showingFrom + index);
            tile.Node.Active = item is not null;
            if (item is not null)
            {
                tile.Setup(item);
            }
        }

        leftButton.Active = showingFrom >= ShowingAmount;
        rightButton.Active = showingFrom + ShowingAmount < clothes.Count;
    }
}
