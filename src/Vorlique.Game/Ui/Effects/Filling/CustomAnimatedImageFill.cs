/*
 * Setup drops the running tween, shows a first value at once and, if asked to animate, tweens to
 * the end value through Show. Show remembers the fraction so that a resize can apply it again.
 */
namespace Vorlique.Game.Ui;

/// <summary>Widens a fill inside its background, as a fraction of the background's width.</summary>
public sealed class CustomAnimatedImageFill(Node background, Node fill) : SingleTweenEffect
{
    private const float FillTime = 0.65f;

    private float shown;

    public void Setup(bool animate, float percentageStart, float percentageEnd, float delay)
    {
        Cancel();
        // The start value is visible during the delay as well, in place of the old width.
        Show(animate ? percentageStart : percentageEnd);
        if (animate)
        {
            Play(Tween.Value(fill, percentageStart, percentageEnd, FillTime, Show)).After(delay).Eased(Ease.InOutSine);
        }
    }

    protected override void OnResized() => Show(shown);

    protected override void OnDisable() => Cancel();

    private void Show(float fraction)
    {
        shown = fraction;
        // Only the width is clamped: a fraction of 1.2 on a background 200 wide gives 200.
        fill.SizeDelta = new Vector2(background.Width * Maths.Clamp01(fraction), background.Height);
    }
}
