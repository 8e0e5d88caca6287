namespace Vorlique.Game.Ui;

/// <summary>As large as some nodes together, within limits.</summary>
public sealed class MinMaxRectSizeBasedOnTargets(params IReadOnlyList<Node> targets) : Component
{
    public bool Height { get; init; } = true;
    public bool Width { get; init; }

    /// <summary>Leaves hidden targets out of the sum.</summary>
    public bool CheckIfActiveRT { get; init; }

    public Vector2 Min { get; init; } = new(200, 200);
    public Vector2 Max { get; init; } = new(200, 750);

    protected override void OnFrame()
    {
        if (targets.Count == 0)
        {
            return;
        }

        var sum = targets.Where(target => target.Active || !CheckIfActiveRT).Aggregate(Vector2.Zero, (all, target) => all + target.Size);
        var size = Vector2.Clamp(sum, Min, Max);
        Node.SizeDelta = new Vector2(Width ? size.X : Node.SizeDelta.X, Height ? size.Y : Node.SizeDelta.Y);
    }
}

/// <summary>As wide, or as high, as one node less, or plus, another.</summary>
public sealed class SizeDeltaBasedOnTarget(Node parent, Node target, bool subtract = true, bool width = true) : Component
{
    public void PerformLayoutUpdate()
    {
        var size = subtract ? parent.Size - target.Size : parent.Size + target.Size;
        Node.SizeDelta = width ? Node.SizeDelta with { X = size.X } : Node.SizeDelta with { Y = size.Y };
    }

    protected override void OnWake() => PerformLayoutUpdate();
}

/// <summary>As large as another node.</summary>
public sealed class MatchSizeDelta(Node target, bool executeAlways = false) : Component
{
    public void MatchSize() => Node.SizeDelta = target.Size;

    protected override void OnEnable() => MatchSize();

    protected override void OnFrame()
    {
        if (executeAlways)
        {
            MatchSize();
        }
    }
}

/// <summary>As wide as another node.</summary>
public sealed class MatchWidth(Node referenceRect) : Component
{
    public void SetWidth() => Node.Width = referenceRect.Width;

    protected override void OnEnable() => SetWidth();
}

/// <summary>Keeps a multiple of another node's size.</summary>
public sealed class HoldPercentageSizeOffsetFromTarget(Node target, float percentageOffset = 1) : Component
{
    protected override void OnFrame() => Node.SizeDelta = target.Size * percentageOffset;
}

/// <summary>Reports each change of its node's size.</summary>
public sealed class OnRectTransformDimensionsChangedListener : Component
{
    public event Action? OnDimensionsChanged;

    protected override void OnResized() => OnDimensionsChanged?.Invoke();
}
