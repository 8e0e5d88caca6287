namespace Vorlique.Game.Ui;

/// <summary>A component that sizes its node when a custom layout asks.</summary>
public interface ICustomLayoutable
{
    void LayoutUpdate();
}

/// <summary>As high as the highest of some nodes.</summary>
public sealed class CustomContentSizeFitter(params IReadOnlyList<Node> targets) : Component, ICustomLayoutable
{
    public void LayoutUpdate() => Node.Height = targets.Max(target => (float?)target.Height) ?? Node.Height;
}

/// <summary>As wide as a fraction of another node.</summary>
public sealed class PercentWidthBasedOnParent(Node parent, float percent = 0.5f) : Component, ICustomLayoutable
{
    public void LayoutUpdate() => Node.Width = parent.Width * percent;
}

/// <summary>Derives one side from the other; the aspect is height over width.</summary>
public sealed class PreserveAspectRatio(float aspect = 1, bool basedOnWidth = false) : Component, ICustomLayoutable
{
    public bool RecalculateOnUpdate { get; init; }

    public void LayoutUpdate() =>
        Node.SizeDelta = basedOnWidth ? Node.SizeDelta with { Y = Node.Width * aspect } : Node.SizeDelta with { X = Node.Height / aspect };

    protected override void OnFrame()
    {
        if (RecalculateOnUpdate)
        {
            LayoutUpdate();
        }
    }
}
