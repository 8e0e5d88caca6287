namespace Vorlique.Game.Ui;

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
