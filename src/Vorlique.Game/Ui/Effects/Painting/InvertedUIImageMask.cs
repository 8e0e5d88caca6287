namespace Vorlique.Game.Ui;

/// <summary>Covers its node with a colour except where another node lies: the spotlight of the tutorial.</summary>
public sealed class InvertedUIImageMask : Graphic
{
    public Node? Hole { get; set; }

    public float HoleRadius { get; set; }

    public override void Draw(Painter painter)
    {
        if (Hole is { ActiveOnStage: true })
        {
            var hole = Rect.Between(Node.WorldToLocal(Hole.WorldRect.Min), Node.WorldToLocal(Hole.WorldRect.Max));
            painter.FillAround(Node.Rect, hole, HoleRadius, Color);
        }
        else
        {
            painter.FillRect(Node.Rect, Color);
        }
    }
}
