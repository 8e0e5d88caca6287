/*
 * Evaluate finds the pair of keys around a time, and Between blends them, either straight or as a
 * cubic whose slopes at the keys come from Tangent. The keys are sorted once and never change
 * afterwards.
 */
namespace Vorlique.Engine;

/// <summary>A value over time, given by keys. It runs smoothly through them without overshooting and is level outside them.</summary>
public sealed class Curve
{
    private readonly (float Time, float Value)[] keys;
    private readonly bool smooth;

    public Curve(params (float Time, float Value)[] keys)
        : this(keys, smooth: true)
    {
    }

    private Curve((float Time, float Value)[] keys, bool smooth)
    {
        ArgumentOutOfRangeException.ThrowIfZero(keys.Length);
        // Sorting into a new array leaves the caller's untouched, and equal times keep their given
        // order.
        this.keys = [.. keys.OrderBy(key => key.Time)];
        this.smooth = smooth;
    }

    public static Curve Linear(params (float Time, float Value)[] keys) => new(keys, smooth: false);

    public float Evaluate(float time)
    {
        if (time <= keys[0].Time)
        {
            return keys[0].Value;
        }

        for (var i = 1; i < keys.Length; i++)
        {
            // The strict comparison passes over keys at equal times, so Between never divides by a
            // zero span.
            if (time < keys[i].Time)
            {
                return Between(i - 1, i, time);
            }
        }

        return keys[^1].Value;
    }

    private float Between(int from, int to, float time)
    {
        var span = keys[to].Time - keys[from].Time;
        var t = (time - keys[from].Time) / span;
        var rise = keys[to].Value - keys[from].Value;
        if (!smooth)
        {
            return keys[from].Value + rise * t;
        }

        // Slopes are per unit of time but t runs from 0 to 1, hence the scaling by span.
        var leaving = Tangent(from) * span;
        var arriving = Tangent(to) * span;
        return keys[from].Value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
    }

    // The harmonic mean of the neighbouring slopes keeps a rising stretch rising.
    private float Tangent(int key)
    {
        // Level ends join the constant values outside without a kink.
        if (key == 0 || key == keys.Length - 1)
        {
            return 0;
        }

        var before = Slope(key - 1);
        var after = Slope(key);
        // Slopes 1 and 3 give 1.5. At a peak, dip or flat stretch the product is not positive, and
        // a level tangent prevents overshoot.
        return before * after > 0 ? 2 / (1 / before + 1 / after) : 0;
    }

    private float Slope(int key) => (keys[key + 1].Value - keys[key].Value) / (keys[key + 1].Time - keys[key].Time);
}
