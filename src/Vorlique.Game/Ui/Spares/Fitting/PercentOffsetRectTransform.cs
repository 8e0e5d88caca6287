namespace Vorlique.Game.Ui;

/// <summary>Keeps its node at a fraction of another's width, or height.</summary>
public sealed class PercentOffsetRectTransform(Node target, float percent = 0.5f, bool vertical = false) : Component
{
    protected override void OnFrame() =>
        Node.Position = vertical ? Node.Position with { Y = target.Height * percent } : Node.Position with { X = target.Width * percent };
}
