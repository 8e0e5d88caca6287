/*
 * Ties one requirement to both the look and the wardrobe picker. Populate builds the lines, and
 * the owner of the list refreshes their checkmarks through IsMet when the look changes. The
 * highlight is separate: each line listens to the picker's selection and lights up when the active
 * filters and type express its requirement. A tap works the other way round, turning the
 * requirement into a tab, a type and filters and handing them to ShowInPicker.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>One requirement's line. A tap makes the wardrobe show what it asks for, and it is lit while that is so.</summary>
public sealed class RequirementItemUI(RequirementsHolder requirement, Action? afterTap) : Component
{
    private const float CheckmarkScaleDuration = 0.2f;

    private readonly Box background = new(Theme.White, Theme.Gap) { BorderWidth = 4 };
    private readonly Node checkmark = Kit.Emblem(Icons.Check, 48, Theme.White, Theme.Mint).Named("Met");

    public RequirementsHolder RequirementsHolder => requirement;

    /// <summary>
    /// False while there is no current look.
    /// </summary>
    public bool IsMet => LoadoutObject.Current is { } look && RequirementsHelper.AllMet([requirement], look.Loadout);

    /// <summary>
    /// The judges' filter is left out because the player may keep it on beside any requirement. If
    /// it is the only one active, the list is empty and a requirement with filters does not count
    /// as shown.
    /// </summary>
    public bool IsShownByPicker => ExactRequirementsMet(
        [.. ClothingObjectFilterHelper.CurrentActiveFilters.Except([Filter.ExclusiveJudgesLove])],
        ClothingObjectFilterHelper.SpecificType);

    /// <summary>Adds a line for each requirement to a column.</summary>
    public static List<RequirementItemUI> Populate(Node parent, IEnumerable<RequirementsHolder> requirements, Action? afterTap = null) =>
    [
        .. requirements.Zip(RequirementsHelper.REQUIREMENT_NAMES, (requirement, name) =>
        {
            // Zip stops at the shorter list, so a requirement beyond the last name gets no line.
            var line = new RequirementItemUI(requirement, afterTap);
            parent.AddChild(line.Build(name));
            // The look may already meet the requirement, and no change event would come to say so.
            line.SetCheckmarkVisibility(line.IsMet);
            return line;
        }),
    ];

    /// <summary>The card that <see cref="Populate"/> fills.</summary>
    public static Node BuildList() => Kit.Card().Named("RequirementList").Padded(8).Spaced(0);

    public static Node BuildLine(Node mark, string name, string text) => Kit.Row(12,
            mark,
            Kit.Column(0, Kit.Caption(name).OneLine().AlignedLeft(), Kit.Text(text, Theme.SmallStrong).AlignedLeft()).Flexible())
        .Named(name)
        .Padded(new Insets(10, 9, 8, 9));

    /// <summary>Shows a part of the wardrobe under these filters, which end with it, and what the judges love if she has that on.</summary>
    public static void ShowInPicker(ClothingTypeGroupedObject tab, ClothingTypeObject? type, IReadOnlyList<Filter> filters)
    {
        // The scroller drops requests during a switch, so leave before the active filters are
        // touched.
        if (PanelScroller.Instance is not { InTransition: false } scroller)
        {
            return;
        }

        // Old filters would narrow the new selection, so they go first, except the judges' one,
        // which the player keeps across requirements.
        ClothingObjectFilterHelper.RemoveFilters(ClothingObjectFilterHelper.CurrentActiveFilters.Except([Filter.ExclusiveJudgesLove]));
        // With the wardrobe open, or no panel yet, the selection is set directly and no slide is
        // needed.
        if (PanelScroller.Current is null or { ExternalType: PickerPanelType.MainClothes })
        {
            ClothingObjectFilterHelper.SetActiveGroupedClothingType(tab);
            ClothingObjectFilterHelper.SetActiveSpecificClothingType(type);
            ClothingObjectFilterHelper.AddFilters(filters, endWithType: true);
        }
        else
        {
            ClothingObjectFilterHelper.SetAvailableClothes(Catalogue.Clothes);
            var panel = new PickerPanelOptions(PickerPanelType.MainClothes) { GroupedType = tab, SpecificType = type };
            // The tab and type travel with the request, but the filters wait until the wardrobe
            // has slid in. The scroller ends its transition only after this callback.
            scroller.SwitchPickerPanel(panel with { OnComplete = () => ClothingObjectFilterHelper.AddFilters(filters, endWithType: true) });
        }
    }

    /// <summary>Whether a state of the picker expresses the requirement.</summary>
    public bool ExactRequirementsMet(IReadOnlyList<Filter> filters, ClothingTypeObject? type) => requirement.RequirementsList.All(
        entry => entry switch
        {
            RequirementFilters asked => filters.Count > 0 && asked.HasAllFilters(filters),
            RequirementClothingTypes asked => type is not null && asked.HasClothingType(type.ExternalType),
            _ => true,
        });

    public void SetCheckmarkVisibility(bool visible)
    {
        // Without this, a mark that is still growing would go on against a new order to shrink.
        Tween.CancelAll(checkmark);
        checkmark.ScaleTo(visible ? 1 : 0, CheckmarkScaleDuration).Eased(visible ? Ease.OutBack : Ease.InQuad);
    }

    public void RequirementItemClicked()
    {
        // A line that is already lit leaves the picker as it is, but afterTap below still runs.
        if (!IsShownByPicker)
        {
            var wanted = RequirementsHelper.FindClothingType(requirement);
            // Of the tabs that hold the type, takes the one with the fewest types: if one has 2
            // and another 9, the first wins, as it shows the least besides. Null if no tab holds
            // it.
            var narrowestTab = Catalogue.Tabs.Where(tab => tab.HasClothingType(wanted)).MinBy(tab => tab.ClothingTypeObjects.Count);
            var type = narrowestTab is null ? null : Catalogue.TypeOf(wanted);
            // Without a matching tab there is no type to select either, so the choice falls to all
            // garments or, if the requirement does not ask for a garment, the first tab.
            var tab = narrowestTab ?? (RequirementsHelper.AsksForGarment(requirement) ? Catalogue.Garments : Catalogue.Tabs[0]);
            ShowInPicker(tab, type, RequirementsHelper.FindFilters(requirement));
        }

        afterTap?.Invoke();
    }

    protected override void OnEnable()
    {
        this.ListenToSelection(ResolveBackgroundColor);
        // The event tells of later changes only, so the colour for the present selection is set
        // here.
        ResolveBackgroundColor();
    }

    /// <summary>
    /// The border keeps its width in both states and only turns clear, so nothing but colour
    /// changes.
    /// </summary>
    private void ResolveBackgroundColor() =>
        (background.Color, background.BorderColor) = IsShownByPicker ? (Theme.PaleLilac, Theme.Lilac) : (Color.Clear, Color.Clear);

    private Node Build(string name)
    {
        // Populate calls SetCheckmarkVisibility right after this, so a requirement that is already
        // met grows its mark from zero.
        checkmark.Scale = Vector2.Zero;
        return BuildLine(Kit.Layers(checkmark).Square(48).Filled(Theme.White, Box.Round).Bordered(Theme.Disabled), name, Describe())
            .With(background)
            .With(this)
            .Tappable(RequirementItemClicked);
    }

    /// <summary>The requirement as a player would say it: "Red Top or Dress".</summary>
    private string Describe()
    {
        var tags = RequirementsHelper.FindFilters(requirement).Select(filter =>
            ClothingObjectFilterHelper.RequirementFilterList.Contains(filter) ? "Featured" : ClothingObjectFilterHelper.Describe(filter));
        // Types are alternatives, joined by "or" after the tags. With no type the noun is "item",
        // so a single featured filter reads "Featured item".
        var types = requirement.RequirementsList.OfType<RequirementClothingTypes>()
            .SelectMany(entry => entry.ClothingTypes)
            .Select(type => type.ToString().SplitCamelCase())
            .DefaultIfEmpty("item");
        return string.Join(' ', [.. tags, string.Join(" or ", types)]);
    }
}
