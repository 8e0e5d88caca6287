namespace Vorlique.Game.Ui;

/// <summary>As high as the highest of some nodes.</summary>
public sealed class CustomContentSizeFitter(params IReadOnlyList<Node> targets) : Component, ICustomLayoutable
{
    public void LayoutUpdate() => Node.Height = targets.Max(target => (float?)target.Height) ?? Node.Height;
}
