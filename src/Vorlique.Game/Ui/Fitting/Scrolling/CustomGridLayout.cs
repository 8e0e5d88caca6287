namespace Vorlique.Game.Ui;

/// <summary>
/// Sizes the content of a sideways scroll view as a grid of two rows and reports which cells are near the view.
/// Its owner places a tile at each of those.
/// </summary>
public sealed class CustomGridLayout(Vector2 cellSize, Vector2 spacing, Insets padding) : Component
{
    private const int RowCount = 2;

    private readonly List<int> activeIndexes = [];
    private int positionCount;
    private (int First, int End)? activeRange;

    /// <summary>Raised with the live cells' indexes; an odd count leaves a spare one in the last column. The list is reused.</summary>
    public event Action<List<int>>? OnActivePositionIndexesChanged;

    /// <summary>How many columns beyond each side of the view still count as live.</summary>
    public int ActiveChildrenFromSides { get; init; } = 6;

    private ScrollView ScrollRect => field ??= Node.FindAbove<ScrollView>() ?? throw new InvalidOperationException("No scroll view.");

    private float Pitch => cellSize.X + spacing.X;

    private float InnerHeight => cellSize.Y * RowCount + spacing.Y * (RowCount - 1);

    /// <summary>Makes room for that many cells, and rewinds the view unless it shall keep its place.</summary>
    public void Setup(int childrenCount, bool keepsPlace = false)
    {
        var columns = (childrenCount + RowCount - 1) / RowCount;
        positionCount = columns * RowCount;
        Node.SizeDelta = new Vector2(padding.Horizontal + Pitch * columns - spacing.X, padding.Vertical + InnerHeight);
        if (keepsPlace)
        {
            ScrollRect.Offset = Math.Clamp(ScrollRect.Offset, 0, ScrollRect.Range);
        }
        else
        {
            ScrollRect.NormalizedPosition = 0;
        }

        ShowAnew();
    }

    /// <summary>A cell's centre, from the content's lower left corner. Cells come in column pairs, the upper one first.</summary>
    public Vector2 GetAnchoredPositionAtIndex(int index) => new(
        padding.Left + cellSize.X / 2 + Pitch * (index / RowCount),
        padding.Bottom - padding.Top + InnerHeight * (index % RowCount == 0 ? 0.75f : 0.25f));

    protected override void OnEnable()
    {
        ScrollRect.Scrolled += Refresh;
        ScrollRect.NormalizedPosition = 0;
        ShowAnew();
    }

    protected override void OnDisable()
    {
        ScrollRect.Scrolled -= Refresh;
        ScrollRect.NormalizedPosition = 0;
    }

    private void ShowAnew()
    {
        activeRange = null;
        Refresh();
    }

    private void Refresh()
    {
        var margin = Pitch * ActiveChildrenFromSides;
        var left = Math.Clamp(ScrollRect.Offset, 0, ScrollRect.Range) - GetAnchoredPositionAtIndex(0).X;
        var first = Math.Clamp((int)MathF.Ceiling((left - margin) / Pitch) * RowCount, 0, positionCount);
        var end = Math.Clamp(((int)MathF.Floor((left + ScrollRect.Node.Width + margin) / Pitch) + 1) * RowCount, first, positionCount);
        if (activeRange != (first, end))
        {
            activeRange = (first, end);
            activeIndexes.Clear();
            activeIndexes.AddRange(Enumerable.Range(first, end - first));
            OnActivePositionIndexesChanged?.Invoke(activeIndexes);
        }
    }
}
