/*
 * Animates the node's height towards the sum of one of two sets of heights, measured afresh for
 * each change. Toggle, Expand and Refresh go through Animate, while SetExpanded jumps. Both ways
 * end by setting Expanded, which raises the event.
 */
namespace Vorlique.Game.Ui;

/// <summary>Opens and closes its node between the summed heights of two sets of nodes.</summary>
public sealed class ToggleHeight(IReadOnlyList<Node> contractedHeightTargets, IReadOnlyList<Node> expandedHeightTargets) : SingleTweenEffect
{
    /// <summary>Raised as the change of height starts.</summary>
    public event Action<bool>? OnExpandedStateChanged;

    public float Time { get; init; } = 0.35f;

    public bool Expanded
    {
        get;
        private set
        {
            // Setting the same state again raises nothing, so Refresh stays silent.
            if (field != value)
            {
                field = value;
                OnExpandedStateChanged?.Invoke(value);
            }
        }
    }

    public static float GetCombinedTargetHeights(IEnumerable<Node> targets) => targets.Sum(target =>
    {
        // The layout runs first so that the height read next is current. An empty set sums to 0.
        target.LayoutNow();
        return target.Height;
    });

    public void Toggle() => Animate(!Expanded);

    public void Expand(bool expand)
    {
        // A repeated request leaves a running animation alone, where Refresh would restart it.
        if (expand != Expanded)
        {
            Animate(expand);
        }
    }

    /// <summary>
    /// Moves to the newly measured height of the present state, for use after the targets have
    /// changed size.
    /// </summary>
    public void Refresh() => Animate(Expanded);

    /// <summary>Jumps without animation.</summary>
    public void SetExpanded(bool expanded)
    {
        // A tween left running would overwrite the height set next.
        Cancel();
        SetTargetHeight(HeightWhen(expanded));
        Expanded = expanded;
    }

    public void SetTargetHeight(float height) => Node.Height = height;

    private float HeightWhen(bool expanded) => GetCombinedTargetHeights(expanded ? expandedHeightTargets : contractedHeightTargets);

    private void Animate(bool expanded)
    {
        // Starts from the present height, so a reversal halfway does not jump.
        Play(Tween.Value(Node, Node.Height, HeightWhen(expanded), Time, SetTargetHeight)).Eased(Ease.InOutQuad);
        Expanded = expanded;
    }
}
