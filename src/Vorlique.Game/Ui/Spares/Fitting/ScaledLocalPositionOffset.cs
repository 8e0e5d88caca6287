namespace Vorlique.Game.Ui;

/// <summary>Places its node by an offset that grows with another's scale.</summary>
public sealed class ScaledLocalPositionOffset(Node target) : Component
{
    public void Setup(Vector2 positionOffset) => Node.LocalPosition = target.Scale * positionOffset;
}
