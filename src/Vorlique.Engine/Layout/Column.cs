/*
 * Measuring and arranging both take a child's width from WidthOf, so its height is asked for at
 * the width it later gets. Arrange first sums the heights of children without Flex, then splits
 * what remains by Flex.
 */
namespace Vorlique.Engine;

/// <summary>Stacks children from top to bottom. Flexible ones share the height that the others leave.</summary>
public sealed class Column : Layout
{
    /// <summary>Where children go sideways.</summary>
    public Align Align { get; set => Change(ref field, value); } = Align.Stretch;

    protected override float InnerWidth(List<Node> items) => items.Count == 0 ? 0 : items.Max(item => item.PreferredWidth());

    /// <summary>
    /// Flexible children count with their preferred height here, whereas Arrange starts them at 0.
    /// </summary>
    protected override float InnerHeight(List<Node> items, float width) =>
        Gaps(items.Count) + items.Sum(item => item.PreferredHeight(WidthOf(item, width)));

    protected override void Arrange(List<Node> items, Vector2 room)
    {
        var heights = items.ConvertAll(item => item.Flex > 0 ? 0 : item.PreferredHeight(WidthOf(item, room.X)));
        var spare = room.Y - Gaps(items.Count) - heights.Sum();
        var shares = items.Sum(item => item.Flex);
        var y = shares > 0 ? 0 : Offset(Justify, spare);
        foreach (var (item, ownHeight) in items.Zip(heights))
        {
            var width = WidthOf(item, room.X);
            // With 40 spare, Flex 1 and 3 give 10 and 30; a negative spare gives 0, and the stack
            // runs past the bottom.
            var height = item.Flex > 0 ? MathF.Max(0, spare) * item.Flex / shares : ownHeight;
            Place(item, Offset(Align, room.X - width), y, width, height);
            y += height + Spacing;
        }
    }

    /// <summary>
    /// A fixed width comes first and may exceed the room.
    /// </summary>
    private float WidthOf(Node item, float room) => item switch
    {
        { HasFixedWidth: true } => item.PreferredWidth(),
        { FitsWidth: false } when Align == Align.Stretch => room,
        _ => MathF.Min(room, item.PreferredWidth()),
    };
}
