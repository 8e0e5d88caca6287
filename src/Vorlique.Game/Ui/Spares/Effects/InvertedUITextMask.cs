namespace Vorlique.Game.Ui;

/// <summary>A text that is drawn everywhere except where another node lies.</summary>
public sealed class InvertedUITextMask(string text, TextStyle style, Color color) : Label(text, style, color)
{
    public Node? Hole { get; set; }

    public float HoleRadius { get; set; }

    public override void Draw(Painter painter)
    {
        using var scope = painter.ClipAround(Node.Rect, InvertedUIImageMask.Locate(Hole, Node) ?? default, HoleRadius);
        base.Draw(painter);
    }
}
