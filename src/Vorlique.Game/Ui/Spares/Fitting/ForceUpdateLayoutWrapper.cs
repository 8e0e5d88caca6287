namespace Vorlique.Game.Ui;

/// <summary>Lays its node out again on request, at once or at the end of the frame.</summary>
public sealed class ForceUpdateLayoutWrapper(bool immediate) : Component
{
    public void ForceUpdateLayout()
    {
        Node.InvalidateLayout();
        if (immediate)
        {
            Node.LayoutNow();
        }
    }
}
