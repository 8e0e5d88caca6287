namespace Vorlique.Engine;

/// <summary>
/// Sets children side by side. Flexible ones share the width that the others leave; when even the others do not fit,
/// those without a width of their own give way.
/// </summary>
public sealed class Row : Layout
{
    public Row() => Justify = Align.Center;

    /// <summary>Where children go up and down.</summary>
    public Align Align { get; set => Change(ref field, value); } = Align.Center;

    protected override float InnerWidth(List<Node> items) => Gaps(items.Count) + items.Sum(item => item.PreferredWidth());

    protected override float InnerHeight(List<Node> items, float width) =>
        items.Count == 0 ? 0 : items.Zip(Widths(items, width), (item, itemWidth) => item.PreferredHeight(itemWidth)).Max();

    protected override void Arrange(List<Node> items, Vector2 room)
    {
        var widths = Widths(items, room.X);
        var x = Offset(Justify, room.X - Gaps(items.Count) - widths.Sum());
        foreach (var (item, width) in items.Zip(widths))
        {
            var height = Align == Align.Stretch && !item.HasFixedHeight ? room.Y : item.PreferredHeight(width);
            Place(item, x, Offset(Align, room.Y - height), width, height);
            x += width + Spacing;
        }
    }

    private List<float> Widths(List<Node> items, float room)
    {
        var widths = items.ConvertAll(item => item.Flex > 0 ? 0 : item.PreferredWidth());
        var spare = room - Gaps(items.Count) - widths.Sum();
        var shares = items.Sum(item => item.Flex);
        var yielding = widths.Where((_, i) => !items[i].HasFixedWidth).Sum();
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i].Flex > 0)
            {
                widths[i] = MathF.Max(0, spare) * items[i].Flex / shares;
            }
            else if (spare < 0 && yielding > 0 && !items[i].HasFixedWidth)
            {
                widths[i] *= MathF.Max(0, 1 + spare / yielding);
            }
        }

        return widths;
    }
}
