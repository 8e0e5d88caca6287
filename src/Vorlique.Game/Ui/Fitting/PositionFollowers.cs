namespace Vorlique.Game.Ui;

/// <summary>Keeps its node at a fraction of another's width, or height.</summary>
public sealed class PercentOffsetRectTransform(Node target, float percent = 0.5f, bool vertical = false) : Component
{
    protected override void OnFrame() =>
        Node.Position = vertical ? Node.Position with { Y = target.Height * percent } : Node.Position with { X = target.Width * percent };
}

/// <summary>Keeps its node a multiple of another's size away, in a direction.</summary>
public sealed class HoldPercentagePositionOffsetFromTarget(Node target, Vector2 direction, float percentageOffset = 1) : Component
{
    private readonly Vector2 heading = direction == Vector2.Zero ? direction : Vector2.Normalize(direction);

    protected override void OnFrame() => Node.Position = target.Size * heading * percentageOffset;
}

/// <summary>Lifts its node by another's height.</summary>
public sealed class SetAnchoredPositionBasedOnTargetHeight(Node target) : Component
{
    public void UpdatePosition() => Node.Y = target.Height;

    protected override void OnFirstFrame() => UpdatePosition();
}

/// <summary>Keeps its node where another is on the stage, along the chosen axes.</summary>
public class FollowOriginRectTransformPosition(Node origin, bool x, bool y) : Component
{
    protected override void OnLateFrame()
    {
        var (own, other) = (Node.WorldPosition, origin.WorldPosition);
        Node.WorldPosition = new Vector2(x ? other.X : own.X, y ? other.Y : own.Y);
    }
}

/// <summary>Keeps its node where another is on the stage.</summary>
public sealed class FollowPosition(Node target) : FollowOriginRectTransformPosition(target, x: true, y: true);

/// <summary>Places its node by an offset that grows with another's scale.</summary>
public sealed class ScaledLocalPositionOffset(Node target) : Component
{
    public void Setup(Vector2 positionOffset) => Node.LocalPosition = target.Scale * positionOffset;
}

/// <summary>Takes a sibling's place in the drawing order.</summary>
public sealed class SetHierarchyAboveTarget(Node target) : Component
{
    protected override void OnWake()
    {
        if (target.Parent == Node.Parent)
        {
            Node.SiblingIndex = target.SiblingIndex;
        }
    }
}
