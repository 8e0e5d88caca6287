using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>One section of the filter menu. It shows the chips that the tab has items for, and hides itself without any.</summary>
public sealed class SelectableBaseFiltersController(IReadOnlyList<BaseClothingFilterView> filterButtons) : Component
{
    public static Node Build(FilterGroup group, string title)
    {
        List<BaseClothingFilterView> chips = [.. Catalogue.FilterGroups[group].Select(BaseClothingFilterView.For)];
        return Kit.Column(0, Kit.Text(title, Theme.Strong).AlignedLeft(), Kit.Flow(chips.Select(chip => chip.Node)).Spaced(6))
            .Named(title)
            .With(new SelectableBaseFiltersController(chips));
    }

    public void Refresh()
    {
        foreach (var chip in filterButtons)
        {
            chip.Node.Active = ClothingObjectFilterHelper.IsFilterAvailable(chip.Filter);
            chip.RefreshFilterViewState();
        }

        Node.Active = filterButtons.Any(chip => chip.Node.Active);
    }
}
