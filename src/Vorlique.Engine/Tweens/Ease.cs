/*
 * Builds a family of easing curves from the In formulas. Mirrored turns one into its Out twin and
 * BothWays joins both as halves, so changing an In formula changes the other two as well. Static
 * fields are set in the order written, so the In group has to stay above the groups derived from
 * it. Evaluate does not clamp, and some shapes leave the range 0 to 1 on the way.
 */
namespace Vorlique.Engine;

/// <summary>The shape of a movement: maps progress from 0 to 1 onto the share of the way covered.</summary>
public sealed class Ease(Func<float, float> shape)
{
    public static readonly Ease Linear = new(t => t);
    public static readonly Ease InSine = new(t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static readonly Ease InQuad = new(t => t * t);
    public static readonly Ease InCubic = new(t => t * t * t);
    public static readonly Ease InQuart = new(t => MathF.Pow(t, 4));
    public static readonly Ease InQuint = new(t => MathF.Pow(t, 5));
    /// <summary>
    /// At 0 the power would give 2^-10, about 0.001, so the start is pinned to 0.
    /// </summary>
    public static readonly Ease InExpo = new(t => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10));
    public static readonly Ease InCirc = new(t => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)));
    /// <summary>
    /// Dips below 0 before rising: at 0.5 it gives 0.25 * (1.35079 - 1.70158), about -0.088.
    /// </summary>
    public static readonly Ease InBack = new(t => t * t * (2.70158f * t - 1.70158f));
    public static readonly Ease InElastic = new(t => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10) * MathF.Cos((t - 1) * MathF.Tau / 0.3f));
    public static readonly Ease InBounce = new(t => 1 - Bounce(1 - t));

    public static readonly Ease OutSine = InSine.Mirrored();
    public static readonly Ease OutQuad = InQuad.Mirrored();
    public static readonly Ease OutCubic = InCubic.Mirrored();
    public static readonly Ease OutQuart = InQuart.Mirrored();
    public static readonly Ease OutQuint = InQuint.Mirrored();
    public static readonly Ease OutExpo = InExpo.Mirrored();
    public static readonly Ease OutCirc = InCirc.Mirrored();
    public static readonly Ease OutBack = InBack.Mirrored();
    public static readonly Ease OutElastic = InElastic.Mirrored();
    public static readonly Ease OutBounce = InBounce.Mirrored();

    public static readonly Ease InOutSine = InSine.BothWays();
    public static readonly Ease InOutQuad = InQuad.BothWays();
    public static readonly Ease InOutCubic = InCubic.BothWays();
    public static readonly Ease InOutQuart = InQuart.BothWays();
    public static readonly Ease InOutQuint = InQuint.BothWays();
    public static readonly Ease InOutExpo = InExpo.BothWays();
    public static readonly Ease InOutCirc = InCirc.BothWays();
    public static readonly Ease InOutBack = InBack.BothWays();
    public static readonly Ease InOutElastic = InElastic.BothWays();
    public static readonly Ease InOutBounce = InBounce.BothWays();

    /// <summary>
    /// Overshoots and settles: at 1/3 the cosine is -1, giving 1 + 8/27, about 1.3.
    /// </summary>
    public static readonly Ease Spring = new(t => 1 - MathF.Pow(1 - t, 3) * MathF.Cos(t * 3 * MathF.PI));

    public static implicit operator Ease(Curve curve) => new(curve.Evaluate);

    public float Evaluate(float progress) => shape(progress);

    /// <summary>
    /// Each arc is a parabola around its top, and its height is the square of its half-width, so
    /// neighbouring arcs meet at 1. For t = 0.5, x is 1.375, which falls in the second arc and
    /// gives 0.75 + 0.015625 = 0.765625.
    /// </summary>
    private static float Bounce(float t)
    {
        var x = t * 2.75f;
        var (top, height) = x switch
        {
            < 1 => (0f, 1f),
            < 2 => (1.5f, 0.25f),
            < 2.5f => (2.25f, 0.0625f),
            _ => (2.625f, 0.015625f),
        };
        return 1 - height + (x - top) * (x - top);
    }

    /// <summary>
    /// For InQuad at 0.25 this is 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    private Ease Mirrored() => new(t => 1 - shape(1 - t));

    /// <summary>
    /// InQuad gives 0.125 at 0.25 and 0.875 at 0.75.
    /// </summary>
    private Ease BothWays() => new(t => t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2);
}
