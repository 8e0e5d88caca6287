/*
 * Turns samples into loudness values by filtering each channel, summing its power into hops of a
 * tenth of a second, and averaging four hops at a time. Momentary does this work; Loudest takes
 * the highest window and Mean averages them all. Mean averages powers, not decibels: -10 and -20
 * give about -12.6, not -15.
 */
namespace Vorlique.Tools;

/// <summary>Measures interleaved stereo as ITU-R BS.1770 does, in LUFS.</summary>
internal static class Loudness
{
    private const int HopsInWindow = 4;
    private const int Hop = Mixer.SampleRate / 10;

    /// <summary>The loudness of every 400 ms, a tenth of a second apart.</summary>
    public static double[] Momentary(float[] stereo)
    {
        // An effect may be shorter than a window, which then sees it whole.
        var hops = new double[stereo.Length / Mixer.Channels / Hop + 2 * HopsInWindow];
        for (var channel = 0; channel < Mixer.Channels; channel++)
        {
            // The filters remember earlier samples, so each channel needs a new pair; a shared one
            // would blend left into right.
            var (shelf, highPass) = (Biquad.HighShelf(), Biquad.HighPass());
            for (var i = channel; i < stereo.Length; i += Mixer.Channels)
            {
                var weighted = highPass.Filter(shelf.Filter(stereo[i]));
                // Dividing by Hop makes the sum a mean square. Both channels add to the same hop,
                // so their powers are summed, not averaged.
                hops[i / Mixer.Channels / Hop + HopsInWindow - 1] += weighted * weighted / Hop;
            }
        }

        return [.. Enumerable.Range(0, hops.Length - HopsInWindow + 1).Select(first => Of(hops.AsSpan(first, HopsInWindow)))];
    }

    public static double Loudest(float[] stereo) => Momentary(stereo).Max();

    /// <summary>The loudness of the whole, for sound without long silences.</summary>
    public static double Mean(float[] stereo) =>
        10 * Math.Log10(Momentary(stereo).Average(loudness => Math.Pow(10, loudness / 10)));

    private static double Of(ReadOnlySpan<double> powers)
    {
        var sum = 0.0;
        foreach (var power in powers)
        {
            sum += power;
        }

        // The tiny addend keeps the logarithm finite: silence measures about -100.7 instead of
        // minus infinity.
        return 10 * Math.Log10(sum / powers.Length + 1e-10) - 0.691;
    }

    /// <summary>The two filters that weigh frequencies as the ear does.</summary>
    private sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        /// <summary>
        /// These two fields carry the filter's memory from one sample to the next, so samples must
        /// arrive in order and from a single channel.
        /// </summary>
        private double first;
        private double second;

        /// <summary>
        /// The coefficients follow from the mixer's sample rate. Low frequencies pass unchanged,
        /// and high ones gain about 4 dB, a factor of 1.58.
        /// </summary>
        public static Biquad HighShelf()
        {
            const double q = 0.7071752;
            var k = Math.Tan(Math.PI * 1681.97445 / Mixer.SampleRate);
            var high = Math.Pow(10, 3.99984385 / 20);
            var band = Math.Pow(high, 0.49966677);
            var a0 = 1 + k / q + k * k;
            return new(
                (high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0,
                2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        }

        public static Biquad HighPass()
        {
            const double q = 0.50032704;
            var k = Math.Tan(Math.PI * 38.1354709 / Mixer.SampleRate);
            var a0 = 1 + k / q + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        }

        public double Filter(double sample)
        {
            var output = b0 * sample + first;
            // This needs the second value of the previous sample, so it must run before the next
            // line replaces it.
            first = b1 * sample - a1 * output + second;
            second = b2 * sample - a2 * output;
            return output;
        }
    }
}
