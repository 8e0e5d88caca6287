namespace Vorlique.Game.Ui;

/// <summary>Fades a scroll bar in and out on request.</summary>
public sealed class ScrollBarFading(Graphic image) : Component
{
    public void HideBar() => Fade(1, 0);

    public void ShowBar() => Fade(0, 1);

    private void Fade(float from, float to) => Tween.Value(Node, from, to, 0.1f, alpha => image.Alpha = alpha);
}
