namespace Vorlique.Game.Competition;

/// <summary>Moves a progress bar's left edge aside while any of this node's children, the past rewards, is shown.</summary>
public sealed class PastRewardsController(Node progressRoot) : Component
{
    private int previousActiveChildrenCount;

    public float TrimmedLeftAnchorX { get; init; } = 81;
    public float UntrimmedLeftAnchorX { get; init; }

    protected override void OnWake() => previousActiveChildrenCount = Node.Children.Count;

    protected override void OnFrame()
    {
        var shown = Node.Children.Count(child => child.Active);
        if (shown != previousActiveChildrenCount)
        {
            progressRoot.OffsetMin = progressRoot.OffsetMin with { X = shown == 0 ? UntrimmedLeftAnchorX : TrimmedLeftAnchorX };
            previousActiveChildrenCount = shown;
        }
    }
}
