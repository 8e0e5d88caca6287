/*
 * Measuring and arranging break lines with the same Lines method, so the measured height matches
 * the lines that are placed, given the same width. Spacing separates both neighbours and lines.
 */
namespace Vorlique.Engine;

/// <summary>Sets children side by side at their own widths and wraps them into lines, like words.</summary>
public sealed class Flow : Layout
{
    /// <summary>
    /// The width wanted is that of one unwrapped line.
    /// </summary>
    protected override float InnerWidth(List<Node> items) => WidthOf(items);

    protected override float InnerHeight(List<Node> items, float width)
    {
        var lines = Lines(items, width);
        return Gaps(lines.Count) + lines.Sum(HeightOf);
    }

    protected override void Arrange(List<Node> items, Vector2 room)
    {
        var y = 0f;
        foreach (var line in Lines(items, room.X))
        {
            var x = Offset(Justify, room.X - WidthOf(line));
            var height = HeightOf(line);
            foreach (var item in line)
            {
                var width = item.PreferredWidth();
                // Each child gets the height of its whole line.
                Place(item, x, y, width, height);
                x += width + Spacing;
            }

            y += height + Spacing;
        }
    }

    private static float HeightOf(List<Node> line) => line.Max(item => item.PreferredHeight(item.PreferredWidth()));

    private float WidthOf(List<Node> line) => Gaps(line.Count) + line.Sum(item => item.PreferredWidth());

    private List<List<Node>> Lines(List<Node> items, float room)
    {
        var lines = new List<List<Node>>();
        foreach (var item in items)
        {
            // The first child opens a line without a width check, so no line is empty and an
            // overwide child stands alone. Half a unit of slack keeps rounding from wrapping a
            // line that just fits.
            if (lines.Count == 0 || WidthOf(lines[^1]) + Spacing + item.PreferredWidth() > room + 0.5f)
            {
                lines.Add([]);
            }

            lines[^1].Add(item);
        }

        return lines;
    }
}
