namespace Vorlique.Game.Ui;

/// <summary>Stacks rows of one height from the bottom up. The rows are its children that carry a <typeparamref name="TRow"/>.</summary>
public sealed class CustomVerticalLayoutGroup<TRow>(float spacing, float bottomPadding) : Component
    where TRow : Component
{
    private List<Node> rows = [];

    public event Action<float>? OnLayoutHeightChanged;

    public float BottomPadding() => bottomPadding;

    public float GetOneElementHeight() => rows is [var first, ..] ? first.Height + spacing : 0;

    public void LayoutUpdate()
    {
        // Widths decide aspects, and aspects decide the heights that are fitted.
        foreach (var fitter in Node.FindAll<ICustomLayoutable>().OrderBy(f => (f is CustomContentSizeFitter, f is PreserveAspectRatio)))
        {
            fitter.LayoutUpdate();
        }

        rows = [.. Node.Children.Where(child => child.Get<TRow>() is not null)];
        foreach (var (index, row) in rows.Index())
        {
            row.Y = bottomPadding + (row.Height + spacing) * index;
        }

        if (rows.Count > 0)
        {
            OnLayoutHeightChanged?.Invoke(bottomPadding + GetOneElementHeight() * rows.Count);
        }
    }

    protected override void OnEnable() => LayoutUpdate();

    protected override void OnFirstFrame() => LayoutUpdate();
}
