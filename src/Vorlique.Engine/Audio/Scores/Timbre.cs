namespace Vorlique.Engine;

public enum Instrument
{
    Pluck,
    Keys,
    Bell,
    Marimba,
    Flute,
    Pad,
    Bass,
    Drum,
    Shaker,
    Whoosh,
    Guitar,
    Strings,
    Hat,
    Brush,
    Clarinet,
}

/// <summary>How an instrument sounds: decaying sine partials, or, with none, a band of noise around the note.</summary>
internal sealed record Timbre(double Attack, double Release, params Timbre.Partial[] Partials)
{
    public static Timbre Of(Instrument instrument) => instrument switch
    {
        Instrument.Pluck => new(0.004, 0.25, new(1, 1, 3.5), new(2, 0.45, 6), new(3, 0.22, 9), new(4, 0.1, 14), new(5, 0.05, 20)),
        Instrument.Keys => new(0.006, 0.18, new(1, 1, 1.4), new(1.002, 0.3, 1.2), new(2, 0.3, 2.6), new(3, 0.09, 4), new(7, 0.04, 18)),
        Instrument.Bell => new(0.003, 0.9, new(1, 1, 3), new(2, 0.25, 5), new(3.01, 0.1, 8), new(5.4, 0.05, 16)),
        Instrument.Marimba => new(0.003, 0.2, new(1, 1, 9), new(4, 0.22, 32), new(9.2, 0.04, 70)),
        Instrument.Flute => new(0.04, 0.12, new(1, 1, 0.4), new(1.004, 0.15, 0.4), new(2, 0.2, 0.6), new(3, 0.08, 1)),
        Instrument.Pad => new(0.35, 0.6, new(0.998, 0.6, 0.1), new(1.002, 0.4, 0.1), new(2.003, 0.22, 0.2), new(2.995, 0.09, 0.3)),
        // Small speakers leave out the fundamental, and the ear supplies it from the harmonics.
        Instrument.Bass => new(0.008, 0.08, new(1, 0.6, 1.6), new(2, 0.7, 2), new(3, 0.5, 3), new(4, 0.3, 4), new(5, 0.2, 6), new(7, 0.1, 9)),
        Instrument.Drum => new(0.003, 0.03, new Partial(1, 1, 22)),
        Instrument.Shaker => new(0.004, 0.03) { NoiseDecay = 38 },
        Instrument.Guitar => new(0.002, 0.15, Harmonics(10, 1.1, 1.5)),
        Instrument.Strings => new(0.12, 0.3, [.. Harmonics(9, 1, 0), .. Harmonics(9, 1, 0, detune: 1.003)]),
        Instrument.Clarinet => new(0.035, 0.1, new(1, 1, 0.3), new(1.003, 0.15, 0.3), new(3, 0.55, 0.5), new(5, 0.3, 0.8), new(7, 0.16, 1.2)),
        Instrument.Hat => new(0.001, 0.02) { NoiseDecay = 70 },
        Instrument.Brush => new(0.015, 0.05) { NoiseDecay = 14 },
        _ => new(double.PositiveInfinity, 0.12),
    };

    private double NoiseDecay { get; init; }

    /// <summary>The note as mono samples that begin and end in silence.</summary>
    public float[] Sound(Note note, Random random)
    {
        var samples = new float[(int)((note.Duration + Release) * Mixer.SampleRate)];
        var glide = Math.Pow(note.To / note.From, 1.0 / samples.Length);
        foreach (var partial in Partials)
        {
            AddPartial(samples, partial, note.From, glide);
        }

        if (Partials.Length == 0)
        {
            AddNoise(samples, note.From, glide, random);
        }

        var attack = Math.Min(Attack, note.Duration);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Mixer.SampleRate;
            samples[i] *= Ease(time / attack) * Ease(1 - (time - note.Duration) / Release);
        }

        return samples;
    }

    /// <summary>Harmonics that grow weaker by a power of their number, the higher ones dying away sooner.</summary>
    private static Partial[] Harmonics(int count, double slope, double decay, double detune = 1) =>
        [.. Enumerable.Range(1, count).Select(number => new Partial(number * detune, Math.Pow(number, -slope), decay * number))];

    internal static float Ease(double progress) => progress >= 1 ? 1 : (float)(progress * progress * (3 - 2 * progress));

    private static void AddPartial(float[] samples, Partial partial, double frequency, double glide)
    {
        var turn = Math.Tau * frequency * partial.Ratio / Mixer.SampleRate;
        var decay = Math.Exp(-partial.Decay / Mixer.SampleRate);
        var level = partial.Level;

        // A partial beyond half the sample rate would fold back as a false tone.
        if (Math.Max(turn, turn * Math.Pow(glide, samples.Length)) >= Math.PI)
        {
            return;
        }

        // Turning a point round the circle is several times faster than asking for each sine.
        var (point, step) = (Complex.One, Complex.FromPolarCoordinates(1, turn));
        for (var i = 0; i < samples.Length && level > 1e-5; i++)
        {
            samples[i] += (float)(level * point.Imaginary);
            point *= step;
            level *= decay;
            if (glide != 1)
            {
                turn *= glide;
                step = Complex.FromPolarCoordinates(1, turn);
            }
        }
    }

    private void AddNoise(float[] samples, double frequency, double glide, Random random)
    {
        var decay = Math.Exp(-NoiseDecay / Mixer.SampleRate);
        double low = 0, band = 0, level = 1;
        for (var i = 0; i < samples.Length; i++)
        {
            // A state-variable filter, kept below the frequency at which it would run away.
            var tuning = Math.Min(1.1, Math.Tau * frequency / Mixer.SampleRate);
            low += tuning * band;
            band += tuning * (random.NextDouble() * 2 - 1 - low - 0.6 * band);
            samples[i] = (float)(band * level * 0.5 / Math.Sqrt(tuning));
            frequency *= glide;
            level *= decay;
        }
    }

    /// <summary>A multiple of the note's frequency that dies away at <paramref name="Decay"/> nepers a second.</summary>
    internal readonly record struct Partial(double Ratio, double Level, double Decay);
}
