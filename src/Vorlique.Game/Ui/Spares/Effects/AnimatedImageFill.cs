/*
 * Drives the picture's fill amount through the tween of its base class and reports each step
 * through OnUpdate. Setting the fill directly raises no event.
 */
namespace Vorlique.Game.Ui;

/// <summary>Fills a picture at a steady rate; <see cref="ProgressAnimation.Time"/> is that of a whole fill.</summary>
public sealed class AnimatedImageFill(Image image) : ProgressAnimation
{
    public event Action<float>? OnUpdate;

    /// <summary>
    /// Scales the time by the distance to cover: from 0.25 to 0.75 with a whole fill of 2 seconds
    /// takes 1 second.
    /// </summary>
    public static float GetAnimationTime(float startFill, float endFill, float maxTime) => MathF.Abs(startFill - endFill) * maxTime;

    public void Animate(float fillPercent, Ease? curve = null, float? time = null) =>
        Play(image.FillAmount, fillPercent, GetAnimationTime(image.FillAmount, fillPercent, time ?? Time), curve, Show);

    public void SetFillAmount(float fillPercent) => image.FillAmount = fillPercent;

    public void ResetFill() => SetFillAmount(0);

    private void Show(float fill)
    {
        SetFillAmount(fill);
        OnUpdate?.Invoke(fill);
    }
}
