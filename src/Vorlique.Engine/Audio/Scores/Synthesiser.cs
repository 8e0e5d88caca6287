/*
 * Renders the tracks into two float channels, adds echoes to each, then scales both by one factor
 * and interleaves them as 16-bit samples. Tracks are mixed one after another because they share
 * one random generator with a constant seed, so the order of tracks and notes shapes the result.
 * The echoes draw no random numbers and touch one channel each, so the two can run in parallel.
 */
namespace Vorlique.Engine;

/// <summary>Turns a score into interleaved stereo samples. The same score always gives the same samples.</summary>
public static class Synthesiser
{
    private const double FadeOutSeconds = 0.25;
    private static readonly int[] EchoDelays = [811, 953, 1087, 1259, 1427, 1583];

    public static short[] Render(Score score)
    {
        var frames = (int)(score.Seconds * Mixer.SampleRate);
        using var left = new Scratch(frames);
        using var right = new Scratch(frames);
        var random = new Random(0);
        foreach (var track in score.Tracks)
        {
            AddTrack(left.Samples, right.Samples, score, track, random);
        }

        Parallel.Invoke(() => Reverberate(left.Samples, score, spread: 0), () => Reverberate(right.Samples, score, spread: 37));
        // One scale for both channels keeps the panning intact. The floor of 1e-6 avoids a
        // division by zero when the score is silent.
        var scale = score.Peak * short.MaxValue / Math.Max(1e-6f, Math.Max(Peak(left.Samples), Peak(right.Samples)));
        var fadeFrames = Math.Min(FadeOutSeconds, score.Tail) * Mixer.SampleRate;
        var samples = new short[frames * Mixer.Channels];
        for (var frame = 0; frame < frames; frame++)
        {
            // The last frame gets exactly 0. With a tail of 0 the divisor becomes 1, so that only
            // this frame is muted.
            var fade = score.Loops ? 1 : Timbre.Ease((frames - 1 - frame) / Math.Max(1, fadeFrames));
            samples[frame * 2] = (short)(left.Samples[frame] * scale * fade);
            samples[frame * 2 + 1] = (short)(right.Samples[frame] * scale * fade);
        }

        return samples;
    }

    private static float Peak(Span<float> channel)
    {
        var peak = 0f;
        foreach (var sample in channel)
        {
            peak = Math.Max(peak, Math.Abs(sample));
        }

        return peak;
    }

    private static void AddTrack(Span<float> left, Span<float> right, Score score, Track track, Random random)
    {
        var timbre = Timbre.Of(track.Instrument);
        // Equal-power panning: the centre, 0, gives both sides about 0.707, while -1 gives left 1
        // and right 0.
        var (rightGain, leftGain) = MathF.SinCos((track.Pan + 1) * MathF.PI / 4);
        var frames = left.Length;
        var sounded = new Dictionary<Note, float[]>();
        foreach (var note in track.Play(score))
        {
            var shape = note with { Start = 0 };
            // Notes alike in all but their start share one rendering, so a repeated noise sound
            // draws no new random numbers; only its touch below varies.
            var sound = sounded[shape] = sounded.GetValueOrDefault(shape) ?? timbre.Sound(note, random);
            var touch = track.Gain * (0.85f + 0.15f * random.NextSingle());
            var start = (int)(note.Start * Mixer.SampleRate);

            // What rings past the end of a loop is heard at its beginning, so the seam is silent.
            var count = score.Loops ? sound.Length : Math.Min(sound.Length, frames - start);
            for (int i = 0, frame = start % frames; i < count; i++, frame = frame + 1 == frames ? 0 : frame + 1)
            {
                left[frame] += sound[i] * touch * leftGain;
                right[frame] += sound[i] * touch * rightGain;
            }
        }
    }

    /// <summary>Adds damped, recirculating echoes. A loop's echoes are run in on its own ending.</summary>
    private static void Reverberate(Span<float> channel, Score score, int spread)
    {
        var lines = Array.ConvertAll(EchoDelays, delay => new float[delay + spread]);
        var (damped, cursors) = (new float[lines.Length], new int[lines.Length]);
        // The run-in only fills the delay lines. It reads the channel's last three seconds at
        // most, before any frame is overwritten, so those are still dry.
        var runIn = score.Loops ? Math.Min(channel.Length, 3 * Mixer.SampleRate) : 0;
        for (var frame = -runIn; frame < channel.Length; frame++)
        {
            var dry = channel[frame < 0 ? frame + channel.Length : frame];
            var echoes = 0f;
            for (var i = 0; i < lines.Length; i++)
            {
                // The slot holds what was written one line length ago. It is read before it is
                // overwritten, and the smoothing takes off more treble on each pass; the factor of
                // 0.8 makes the echoes die away.
                ref var delayed = ref lines[i][cursors[i]];
                damped[i] = float.Lerp(damped[i], delayed, 0.55f);
                delayed = dry + damped[i] * 0.8f;
                echoes += damped[i];
                cursors[i] = cursors[i] + 1 == lines[i].Length ? 0 : cursors[i] + 1;
            }

            if (frame >= 0)
            {
                channel[frame] = dry + echoes * score.Room / 3;
            }
        }
    }
}
