namespace Vorlique.Game.Ui;

/// <summary>Keeps its node where another is on the stage, along the chosen axes.</summary>
public class FollowOriginRectTransformPosition(Node origin, bool x, bool y) : Component
{
    protected override void OnLateFrame()
    {
        var (own, other) = (Node.WorldPosition, origin.WorldPosition);
        Node.WorldPosition = new Vector2(x ? other.X : own.X, y ? other.Y : own.Y);
    }
}
