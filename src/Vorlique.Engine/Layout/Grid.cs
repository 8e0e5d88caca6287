namespace Vorlique.Engine;

/// <summary>Fills rows of equal cells from the upper left; the cells of a row share its whole width.</summary>
public sealed class Grid : Layout
{
    public int Columns
    {
        get;
        set => Change(ref field, Math.Max(1, value));
    } = 1;

    /// <summary>The height of every row; at 0 each row is as high as its highest child.</summary>
    public float CellHeight
    {
        get;
        set => Change(ref field, value);
    }

    protected override float InnerWidth(List<Node> items) =>
        items.Count == 0 ? 0 : Gaps(Columns) + Columns * items.Max(item => item.PreferredWidth());

    protected override float InnerHeight(List<Node> items, float width) =>
        Gaps((items.Count + Columns - 1) / Columns) + items.Chunk(Columns).Sum(row => HeightOf(row, CellWidth(width)));

    protected override void Arrange(List<Node> items, Vector2 room)
    {
        var width = CellWidth(room.X);
        var y = 0f;
        foreach (var row in items.Chunk(Columns))
        {
            var height = HeightOf(row, width);
            var x = Offset(Justify, (Columns - row.Length) * (width + Spacing));
            foreach (var item in row)
            {
                Place(item, x, y, width, height);
                x += width + Spacing;
            }

            y += height + Spacing;
        }
    }

    private float CellWidth(float room) => (room - Gaps(Columns)) / Columns;

    private float HeightOf(Node[] row, float width) => CellHeight > 0 ? CellHeight : row.Max(item => item.PreferredHeight(width));
}
