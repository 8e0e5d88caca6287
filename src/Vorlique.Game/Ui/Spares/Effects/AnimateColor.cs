/*
 * Tints the graphic on request, either with the stored To and OnComplete or with a colour and
 * callback given for that call. Disabling the component cancels the blend.
 */
namespace Vorlique.Game.Ui;

/// <summary>Blends a graphic from its current colour to another on demand.</summary>
public sealed class AnimateColor(Graphic graphic) : SingleTweenEffect
{
    public Color From { get; set; } = Color.White;
    public Color To { get; set; } = Color.White;
    public Ease AnimationCurve { get; set; } = Ease.InOutSine;
    public float Time { get; set; } = 1;
    public float Delay { get; set; }
    public Action? OnComplete { get; set; }

    public void Animate() => Animate(To, OnComplete);

    public void Animate(Color toColor, Action? onComplete = null)
    {
        // A request made while disabled or inactive is dropped whole, so its callback does not run
        // either.
        if (Enabled && Node.Active)
        {
            Play(graphic.TintTo(toColor, Time)).After(Delay).Eased(AnimationCurve).Then(onComplete);
        }
    }

    protected override void OnDisable() => Cancel();
}
