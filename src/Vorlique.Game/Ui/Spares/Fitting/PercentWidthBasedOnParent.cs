namespace Vorlique.Game.Ui;

/// <summary>As wide as a fraction of another node.</summary>
public sealed class PercentWidthBasedOnParent(Node parent, float percent = 0.5f) : Component, ICustomLayoutable
{
    public void LayoutUpdate() => Node.Width = parent.Width * percent;
}
