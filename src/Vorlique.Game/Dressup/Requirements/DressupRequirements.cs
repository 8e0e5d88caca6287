/*
 * Shows what the current competition asks for and what its judges like, in a list that folds.
 * Build leaves the list transparent; the first frame either switches the whole panel off, when
 * there are no hard requirements, or unfolds the list and fills it with RequirementItemUI lines
 * and up to two lines on taste. From then on each change of the loadout runs FollowLook, which
 * updates the checkmarks and reports to the tutorial.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The current competition's requirements beside the model, ticked off as the look meets them. The list folds away.</summary>
public sealed class DressupRequirements : Component
{
    private const float Width = 360;
    private const float Duration = 0.5f;
    private const float ArrowDuration = 0.2f;

    private readonly Node hardRequirementsParent = RequirementItemUI.BuildList();
    private List<RequirementItemUI> requirementItemUis = [];
    private Node arrow = null!;
    /// <summary>
    /// Starts false, so the call in OnFirstFrame unfolds the list and the player's first tap folds
    /// it.
    /// </summary>
    private bool areRequirementsToggled;

    public IReadOnlyList<RequirementItemUI> Lines => requirementItemUis;

    /// <summary>The button that folds and unfolds the list.</summary>
    public Node Toggle { get; private set; } = null!;

    public static Node Build()
    {
        var panel = new DressupRequirements();
        var toggle = panel.Toggle = Kit.Button(ButtonKind.Plain, panel.ToggleRequirements,
            Kit.Icon(Icons.List, 44, Theme.Ink),
            Kit.Icon(Icons.Next, 32, Theme.SoftInk).As(out panel.arrow));
        panel.hardRequirementsParent.Opacity = 0;
        return Kit.Layers(
                toggle.Named("Requirements").Padded(0).Spaced(0).Sized(120, Theme.TapSize).At(Anchor.TopLeft, Theme.TapSize + 16),
                panel.hardRequirementsParent.AlongTop(offset: Theme.TapSize + Theme.Gap))
            .Named(nameof(DressupRequirements))
            .Sized(Width)
            .With(panel);
    }

    public void ToggleRequirements()
    {
        var shown = areRequirementsToggled = !areRequirementsToggled;
        var list = hardRequirementsParent;
        // Stops what an earlier tap started, so that two animations never pull the same arrow or
        // list in opposite directions.
        Tween.CancelAll(arrow);
        Tween.CancelAll(list);
        arrow.ScaleTo(new Vector2(shown ? -1 : 1, 1), ArrowDuration);
        // A finished fold has switched the list off, so it has to be on again before it can slide
        // in.
        list.Active = true;
        list.ShiftTo(new Vector2(shown ? 0 : -Width, 0), Duration).Eased(Ease.OutCubic);
        // The cube keeps the list faint while it is far out: halfway, 0.5 gives an opacity of
        // 0.125. Only after the fade is the list switched off, and only if it was folding.
        Tween.Value(list, shown ? 0 : 1, shown ? 1 : 0, Duration, value => list.Opacity = value * value * value)
            .Then(() => list.Active = shown);
    }

    protected override void OnEnable() => this.Listen(EventManager.OnLoadoutContentsChanged, _ => FollowLook());

    protected override void OnFirstFrame()
    {
        if (CompetitionObject.Current is not { RequirementsHardHolders: { Count: > 0 } requirements } competition)
        {
            Node.Active = false;
            return;
        }

        ToggleRequirements();
        requirementItemUis = RequirementItemUI.Populate(hardRequirementsParent, requirements);
        // Splits the judges' likes in two: colours go to "Best in", which is hidden when there are
        // none, and the rest to "Judges love".
        var colors = competition.JuryLikes.Intersect(ClothingObjectFilterHelper.ColorFilterList).ToList();
        AddTaste(Icons.Filter, "Judges love", competition.JuryLikes.Except(colors)).Tappable(ShowLoved);
        AddTaste(Icons.Palette, "Best in", colors).Active = colors.Count > 0;
    }

    private static void ShowLoved()
    {
        if (PanelScroller.Current?.ExternalType != PickerPanelType.MainClothes)
        {
            // Opens all garments without a type or filters. It leaves the judges' filter alone, so
            // adding that one next works from either branch.
            RequirementItemUI.ShowInPicker(Catalogue.Garments, type: null, []);
        }

        ClothingObjectFilterHelper.AddFilter(Filter.ExclusiveJudgesLove);
    }

    private Node AddTaste(Picture icon, string name, IEnumerable<Filter> likes) => hardRequirementsParent.AddChild(
        RequirementItemUI.BuildLine(Kit.Icon(icon, 48, Theme.DeepLilac), name, ClothingObjectFilterHelper.Describe(likes)));

    private void FollowLook()
    {
        requirementItemUis.ForEach(line => line.SetCheckmarkVisibility(line.IsMet));
        // TrueForAll holds for an empty list, so without the count a loadout change before the
        // first frame would complete the tutorial step.
        if (requirementItemUis.Count > 0 && requirementItemUis.TrueForAll(line => line.IsMet))
        {
            TutorialState.Reach(TutorialStatus.FirstCompetitionRequirementsMet);
        }
    }
}
