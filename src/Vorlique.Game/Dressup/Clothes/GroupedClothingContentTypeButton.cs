/*
 * Draws one group tab and slides its type tabs in and out beside it. Build nests the head and a
 * clipped holder in one row. A tap only tells ClothingObjectFilterHelper; Refresh later compares
 * the selection there with this group, repaints, refreshes the type tabs and calls Unfold if the
 * state differs.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A tab of the wardrobe. One that gathers several types unfolds into a small tab for each.</summary>
public sealed class GroupedClothingContentTypeButton(ClothingTypeGroupedObject group) : TypeTab
{
    private const float UnfoldTime = 0.35f;
    private const float Height = 104;

    private IReadOnlyList<ClothingTypeContentButton> subTypeButtons = [];
    private Image icon = null!;
    private Label text = null!;
    private Node subTypesHolder = null!;
    private Node subTypes = null!;
    private bool unfolded;

    public ClothingTypeGroupedObject Group => group;

    public static Node Build(ClothingTypeGroupedObject group)
    {
        var tab = new GroupedClothingContentTypeButton(group);
        // The first tab and groups of a single type get no type tabs; the padding is then 0 as
        // well, so the unfolded holder adds no width.
        var types = group.ClothingTypeObjects.Count > 1 && group != Catalogue.Tabs[0] ? group.ClothingTypeObjects : [];
        tab.subTypes = Kit.Row(4, types.Select(ClothingTypeContentButton.Build)).Padded(Insets.Symmetric(types.Count > 0 ? 8 : 0, 0));
        tab.subTypeButtons = [.. tab.subTypes.FindAll<ClothingTypeContentButton>()];

        var head = Kit.Column(0, Kit.Icon(group.Sprite, 56).Bind(out tab.icon), Kit.Caption(group.Name).OneLine().Bind(out tab.text))
            .Named(group.Name)
            .Padded(new Insets(16, 6, 16, 0))
            .Sized(height: Height)
            .Set(node => node.MinSize = new Vector2(120, 0));
        tab.subTypesHolder = Kit.Layers(tab.subTypes.FitContent().At(Anchor.Left)).Sized(height: Height).Clipped().Hidden();
        return Kit.Row(0, tab.Attach(head), tab.subTypesHolder).Filled(Color.Clear, Theme.CardRadius);
    }

    public override void InvokeActionOnClick() => ClothingObjectFilterHelper.SetActiveGroupedClothingType(group);

    /// <summary>Follows the filter engine's selection; tabs without any of the available types are greyed.</summary>
    public void Refresh(IReadOnlySet<ClothingType> availableTypes)
    {
        var shown = ClothingObjectFilterHelper.GroupedType;
        // When Garments is the selected group, the first tab stands for it. With no group
        // selected, no tab matches.
        var selected = (shown == Catalogue.Garments ? Catalogue.Tabs[0] : shown) == group;
        Paint(selected, availableTypes.Overlaps(group.GetClothingTypes()), icon, text);
        foreach (var subTab in subTypeButtons)
        {
            subTab.Refresh(availableTypes);
        }

        if (selected != unfolded)
        {
            Unfold(selected);
        }
    }

    private void Unfold(bool open)
    {
        var whole = Node.Parent!;
        unfolded = open;
        whole.Tinted(open ? Theme.Blush : Color.Clear);
        // The holder must be visible while it shrinks too; it is hidden only once the closing
        // slide ends.
        subTypesHolder.Active = true;
        Tween.CancelAll(subTypesHolder);
        // Starts from the present width, so a tab closed halfway through opening, at 90 of 200,
        // shrinks from 90 without a jump.
        Tween.Value(subTypesHolder, subTypesHolder.Width, open ? subTypes.PreferredWidth() : 0, UnfoldTime, Step)
            .Eased(Ease.OutCubic)
            .Then(() => subTypesHolder.Active = open);

        void Step(float width)
        {
            subTypesHolder.Width = width;
            if (open)
            {
                // Scrolls again at each step, because the row is still growing and its end may
                // leave the view.
                whole.FindAbove<ScrollView>()?.Reveal(whole, Theme.Margin);
            }
        }
    }
}
