namespace Vorlique.Game.Ui;

/// <summary>Keeps a multiple of another node's size.</summary>
public sealed class HoldPercentageSizeOffsetFromTarget(Node target, float percentageOffset = 1) : Component
{
    protected override void OnFrame() => Node.SizeDelta = target.Size * percentageOffset;
}
