/*
 * Keeps a chip for each active filter in a scrolling row, and updates the row by difference
 * instead of rebuilding it. Refresh destroys chips whose filter is gone, adds the missing ones,
 * redraws them all and sets the text for an empty row. filterButtons records what the row holds,
 * so it must change together with the nodes.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The row of active filters above the tiles. A tap removes one.</summary>
public sealed class SelectedFiltersView : Component
{
    private readonly List<BaseClothingFilterView> filterButtons = [];
    private ScrollView scrollRect = null!;
    private Label noFiltersSelected = null!;

    public static Node Build()
    {
        var view = new SelectedFiltersView();
        var chips = Kit.Row(4, Kit.Caption().OneLine().Bind(out view.noFiltersSelected));
        var row = Kit.ScrollAcross(chips, hasBar: false).Bind(out view.scrollRect);
        return row.Named("Active filters").Sized(height: Theme.TapSize).With(view);
    }

    protected override void OnEnable()
    {
        this.ListenToSelection(Refresh);
        this.Listen(EventManager.OnClothingFiltersMenuOpenClose, _ => scrollRect.NormalizedPosition = 0);
        Refresh();
    }

    private void Refresh()
    {
        var active = ClothingObjectFilterHelper.CurrentActiveUIExcludedFilters;
        // Remove runs only when the filter is unavailable here, and gives true only if it was
        // active. The filter then gets no chip, and the text below can explain the empty row.
        var nothingIsLoved = !ClothingObjectFilterHelper.IsFilterAvailable(Filter.ExclusiveJudgesLove)
            && active.Remove(Filter.ExclusiveJudgesLove);
        // FindAll returns a separate list, so filterButtons can shrink inside the loop.
        foreach (var gone in filterButtons.FindAll(chip => !active.Contains(chip.Filter)))
        {
            filterButtons.Remove(gone);
            gone.Node.Destroy();
        }

        // Marks where new chips begin: with 3 kept and 2 added, they sit at 3 and 4.
        var kept = filterButtons.Count;
        foreach (var filter in active.Except(filterButtons.ConvertAll(chip => chip.Filter)))
        {
            var chip = BaseClothingFilterView.For(filter);
            filterButtons.Add(chip);
            scrollRect.Content.AddChild(chip.Node.Named($"Remove {chip.Node.Name}"));
            chip.PulseEffect.DoPulseEffect();
        }

        filterButtons.ForEach(chip => chip.RefreshFilterViewState());
        noFiltersSelected.Node.Active = active.Count == 0;

        // None but her own hats are on the shelf.
        noFiltersSelected.Text = nothingIsLoved ? "The judges have no favorite here"
            : ClothingObjectFilterHelper.SpecificType?.ExternalType == ClothingType.Hat ? "New levels bring more hats"
            : "No filters selected";
        if (filterButtons.Count > kept)
        {
            // The first new chip is revealed last, so it wins if they do not all fit.
            scrollRect.Reveal(filterButtons[^1].Node);
            scrollRect.Reveal(filterButtons[kept].Node);
        }
    }
}
