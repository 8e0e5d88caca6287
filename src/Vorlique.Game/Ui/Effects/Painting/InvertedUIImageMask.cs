namespace Vorlique.Game.Ui;

/// <summary>Covers its node with a colour except where another node lies: the spotlight of the tutorial.</summary>
public sealed class InvertedUIImageMask : Graphic
{
    public Node? Hole { get; set; }

    public float HoleRadius { get; set; }

    public override void Draw(Painter painter)
    {
        if (Locate(Hole, Node) is { } hole)
        {
            painter.FillAround(Node.Rect, hole, HoleRadius, Color);
        }
        else
        {
            painter.FillRect(Node.Rect, Color);
        }
    }

    /// <summary>Where a hole lies in a mask's own space; null while it is not shown.</summary>
    internal static Rect? Locate(Node? hole, Node mask) =>
        hole is { ActiveOnStage: true } ? Rect.Between(mask.WorldToLocal(hole.WorldRect.Min), mask.WorldToLocal(hole.WorldRect.Max)) : null;
}
