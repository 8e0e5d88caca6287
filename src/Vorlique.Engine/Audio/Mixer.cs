namespace Vorlique.Engine;

/// <summary>Sums the playing voices for a sound device. <see cref="Mix"/> runs on the device's thread.</summary>
public sealed class Mixer
{
    public const int SampleRate = 32000;
    public const int Channels = 2;

    private const float LimiterKnee = 0.8f;

    private readonly List<Voice> voices = [];
    private readonly Lock gate = new();

    public bool Paused { get; set; }

    /// <summary>Holds everything, like <see cref="Paused"/>, while the program itself is out of sight.</summary>
    public bool Suspended { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Fills <paramref name="output"/> with the next interleaved stereo samples.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
            {
                voice.AddTo(output, Volume, Paused || Suspended);
            }

            voices.RemoveAll(voice => voice.Finished);
        }

        foreach (ref var sample in output)
        {
            sample = Limit(sample);
        }
    }

    internal void Add(Voice voice)
    {
        lock (gate)
        {
            voices.Add(voice);
        }
    }

    /// <summary>Bends loud sums smoothly towards full scale, so that many sounds at once never clip.</summary>
    private static float Limit(float sample)
    {
        const float headroom = 1 - LimiterKnee;
        var excess = MathF.Abs(sample) - LimiterKnee;
        return excess <= 0 ? sample : MathF.CopySign(LimiterKnee + headroom * excess / (excess + headroom), sample);
    }
}
