namespace Vorlique.Game.Ui;

/// <summary>Fades the node with all that it holds from one opacity to another.</summary>
public sealed class FadeCanvasGroup : FadeOnEnable
{
    public float StartAlpha { get; init; } = 1;
    public float EndAlpha { get; init; }

    protected override Tween StartFade()
    {
        Node.Opacity = StartAlpha;
        return Node.FadeTo(EndAlpha, OverTime);
    }
}
