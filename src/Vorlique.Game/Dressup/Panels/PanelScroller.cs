using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingObjectFilterHelper;

namespace Vorlique.Game.Dressup;

/// <summary>Shows one picker panel at a time in one scroll view.</summary>
public class PanelScroller(IReadOnlyList<PickerPanel> pickerPanels) : SceneSingleton<PanelScroller>
{
    /// <summary>Raised when a panel starts to slide in, also the one that has just left.</summary>
    public static readonly GameEvent<PickerPanel> OnPickerPanelChanged = new();

    private static (CompetitionObject? Competition, PickerPanelOptions Panel, List<Filter> Filters, float Offset)? left;

    public static PickerPanel? Current { get => field.OrNull(); private set; }

    /// <summary>Whether the player goes on dressing for the same thing as before she looked in on other scenes.</summary>
    public static bool IsResuming => SceneNames.HasComeBack && left is { } before && before.Competition == CompetitionObject.Current;

    /// <summary>While a switch runs the view stands still, and further requests are dropped.</summary>
    public bool InTransition
    {
        get;
        private set
        {
            field = value;
            ScrollRect.Enabled = !value;
        }
    }

    protected ScrollView ScrollRect { get; } = new(Axis.Horizontal, pickerPanels[0].ScrollableContent);

    public void SwitchPickerPanel(PickerPanelOptions options)
    {
        if (InTransition || pickerPanels.FirstOrDefault(panel => panel.IsOfExternalType(options.ExternalType)) is not { } next)
        {
            return;
        }

        if (Current is null)
        {
            SlideIn(next, options);
            return;
        }

        InTransition = true;
        var arrival = options with { OnComplete = options.OnComplete + (() => InTransition = false) };
        Current.Deactivate(new PickerPanelOptions { Side = PanelSide.Bottom, OnComplete = () => SlideIn(next, arrival) });
    }

    /// <summary>Shows what was here before the player looked in on other scenes.</summary>
    /// <returns>False if she has not, or now dresses for something else.</returns>
    public bool Resume()
    {
        if (!IsResuming || left is not var (_, panel, filters, offset))
        {
            return false;
        }

        Restock();
        SwitchPickerPanel(panel);
        AddFilters(filters);
        ScrollRect.Offset = Math.Clamp(offset, 0, ScrollRect.Range);
        return true;
    }

    protected override void OnEnable() => this.Listen(EventManager.OnBeginLoadScene, _ => left = Current is { } panel
        ? (CompetitionObject.Current, panel.Shown, CurrentActiveFilters, ScrollRect.Offset)
        : null);

    protected override void OnDestroy() => PickerPanel.CleanupButtonPool();

    private void SlideIn(PickerPanel panel, PickerPanelOptions options)
    {
        ScrollRect.Content = panel.ScrollableContent;
        panel.Activate(options with { Side = PanelSide.Right });
        ScrollRect.NormalizedPosition = 0;
        Current = panel;
        OnPickerPanelChanged.Raise(panel);
    }
}
