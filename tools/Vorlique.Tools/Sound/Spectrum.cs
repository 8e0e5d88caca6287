/*
 * Adds up the energy of a sound per frequency bin, over blocks of 4096 frames, when constructed.
 * Between then gives the share of the bins from the low limit up to, but not including, the high
 * one. As it is a ratio, the scale of window and transform cancels out.
 */
namespace Vorlique.Tools;

/// <summary>How the energy of interleaved stereo is spread over the frequencies.</summary>
internal sealed class Spectrum
{
    private const int Size = 4096;
    /// <summary>
    /// Points on the unit circle, computed once. Half a circle is enough, because the other half
    /// only changes the sign, which Transform does by subtracting.
    /// </summary>
    private static readonly Complex[] Turns =
        [.. Enumerable.Range(0, Size / 2).Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / Size))];

    private readonly double[] energy = new double[Size / 2];

    public Spectrum(float[] stereo)
    {
        var (block, bins) = (new Complex[Size], new Complex[Size]);
        // The start counts floats and a frame has two, so each step moves half a block. Blocks
        // thus overlap by half, and their window weights at a shared frame add up to 2.
        for (var start = 0; start < stereo.Length; start += Size)
        {
            // The two channels travel as the real and the imaginary part of one transform.
            for (var i = 0; i < Size; i++)
            {
                var left = start + 2 * i;
                var frame = left < stereo.Length ? new Complex(stereo[left], stereo[left + 1]) : Complex.Zero;
                block[i] = frame * (1 - Math.Cos(Math.Tau * i / Size));
            }

            Transform(block, 0, 1, bins);
            // Bin 0, a constant offset, is left out. Adding the mirrored bin cancels the cross
            // terms between the channels, leaving twice the sum of their powers.
            for (var i = 1; i < energy.Length; i++)
            {
                energy[i] += Power(bins[i]) + Power(bins[Size - i]);
            }
        }
    }

    /// <summary>The share of the energy between two frequencies.</summary>
    public double Between(double low, double high) =>
        energy.Where((_, bin) => (double)bin * Mixer.SampleRate / Size is var hertz && hertz >= low && hertz < high).Sum() / energy.Sum();

    private static double Power(Complex bin) => bin.Real * bin.Real + bin.Imaginary * bin.Imaginary;

    /// <summary>
    /// Splits the samples into even and odd ones, transforms both halves and joins them. The length
    /// of bins must be a power of two, and its product with the stride must be Size.
    /// </summary>
    private static void Transform(Complex[] samples, int offset, int stride, Span<Complex> bins)
    {
        if (bins.Length == 1)
        {
            bins[0] = samples[offset];
            return;
        }

        var half = bins.Length / 2;
        var even = bins[..half];
        var odd = bins[half..];
        Transform(samples, offset, 2 * stride, even);
        Transform(samples, offset + stride, 2 * stride, odd);
        for (var i = 0; i < half; i++)
        {
            // Shorter transforms take wider steps through the table: at length 4 the stride is
            // 1024, so i = 1 reads a quarter turn.
            var turned = odd[i] * Turns[i * stride];
            (even[i], odd[i]) = (even[i] + turned, even[i] - turned);
        }
    }
}
