/*
 * Drives scale and opacity from one tweened progress through Show.
 */
namespace Vorlique.Game.Ui;

/// <summary>Grows and fades its node in each time it appears.</summary>
public sealed class PopIn(float delay = 0, float fromScale = 0.85f) : Component
{
    private int tween;

    protected override void OnEnable()
    {
        // Applied at once, or the node would stand at full size during the delay.
        Show(0);
        tween = Tween.Value(Node, 0, 1, 0.25f, Show).After(delay).Eased(Ease.OutBack);
    }

    protected override void OnDisable()
    {
        Tween.Cancel(tween);
        Show(1);
    }

    private void Show(float progress)
    {
        Node.Scale = new Vector2(float.Lerp(fromScale, 1, progress));
        // Full at two thirds of the progress; clamped because OutBack overshoots 1.
        Node.Opacity = Maths.Clamp01(progress * 1.5f);
    }
}
