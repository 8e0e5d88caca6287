using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

public enum FilterViewState
{
    Enabled = 0,

    /// <summary>Off, and switching it on would show nothing.</summary>
    Disabled = 1,
    Selected = 2,

    /// <summary>On, but no shown item carries it.</summary>
    Inactive = 3,
}

/// <summary>The chip of one filter. A tap switches the filter on or off.</summary>
public abstract class BaseClothingFilterView(Filter filter) : Component
{
    public Filter Filter => filter;

    public FilterViewState ViewState { get; private set; }

    public PulseEffect PulseEffect { get; } = new();

    protected string Title => ClothingObjectFilterHelper.GetFilterName(filter).SplitCamelCase();

    /// <summary>A swatch for a colour, and a text chip for any other filter.</summary>
    public static BaseClothingFilterView For(Filter filter)
    {
        BaseClothingFilterView chip = ClothingObjectFilterHelper.ColorFilterList.Contains(filter)
            ? new ColorClothingFilterView(filter)
            : new SelectableClothingFilterView(filter);
        chip.BuildFace().Named(chip.Title).With(chip).With(chip.PulseEffect).Tappable(chip.OnButtonClick);
        return chip;
    }

    public void RefreshFilterViewState()
    {
        ViewState = ClothingObjectFilterHelper.IsFilterActive(filter)
            ? ClothingObjectFilterHelper.GetClothesCountByFilter(filter) > 0 ? FilterViewState.Selected : FilterViewState.Inactive
            : ClothingObjectFilterHelper.IsFilterClickable(filter) ? FilterViewState.Enabled : FilterViewState.Disabled;
        Node.Get<Button>()!.Interactable = ViewState != FilterViewState.Disabled;
        Show(ViewState);
    }

    protected abstract Node BuildFace();

    protected abstract void Show(FilterViewState state);

    private void OnButtonClick()
    {
        if (ViewState == FilterViewState.Enabled)
        {
            ClothingObjectFilterHelper.AddFilter(filter);
        }
        else
        {
            ClothingObjectFilterHelper.RemoveFilter(filter);
        }
    }
}
