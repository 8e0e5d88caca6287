namespace Vorlique.Game.Ui;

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
