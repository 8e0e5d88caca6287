namespace Vorlique.Game.Ui;

/// <summary>Shows the node, fades it away and hides it.</summary>
public sealed class FadeInOutOnEnable : FadeOnEnable
{
    protected override Tween StartFade()
    {
        Node.Opacity = 1;
        return Node.FadeTo(0, OverTime).Then(() => Node.Active = false);
    }
}
