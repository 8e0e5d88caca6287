/*
 * Adds up the targets' sizes each frame, clamps each axis and writes only the axes that are
 * switched on.
 */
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
        // Without targets the node keeps its size, whereas targets that are all left out sum to
        // zero and give Min.
        if (targets.Count == 0)
        {
            return;
        }

        var sum = targets.Where(target => target.Active || !CheckIfActiveRT).Aggregate(Vector2.Zero, (all, target) => all + target.Size);
        // Heights of 300 and 500 sum to 800, which the default Max cuts to 750.
        var size = Vector2.Clamp(sum, Min, Max);
        Node.SizeDelta = new Vector2(Width ? size.X : Node.SizeDelta.X, Height ? size.Y : Node.SizeDelta.Y);
    }
}
