namespace Vorlique.Game.Ui;

/// <summary>Keeps its node a multiple of another's size away, in a direction.</summary>
public sealed class HoldPercentagePositionOffsetFromTarget(Node target, Vector2 direction, float percentageOffset = 1) : Component
{
    private readonly Vector2 heading = direction == Vector2.Zero ? direction : Vector2.Normalize(direction);

    protected override void OnFrame() => Node.Position = target.Size * heading * percentageOffset;
}
