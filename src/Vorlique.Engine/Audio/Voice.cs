/*
 * Adds a clip to the mixer's output, resampled by pitch, and keeps its place and gain from one
 * call to the next. Stopping and pausing both glide the gain to zero; a stopped voice then
 * finishes, while a paused one keeps its position and can go on from there.
 */
namespace Vorlique.Engine;

/// <summary>One playback of a clip inside the mixer. Its gain glides, so that stopping or pausing it never clicks.</summary>
internal sealed class Voice(Task<short[]> samples, float volume, float pitch, bool loop, double delaySeconds)
{
    /// <summary>
    /// The most the gain may change in one output frame, so a swing from 0 to 1 takes 0.02 seconds.
    /// </summary>
    private const float GainStep = 1 / (0.02f * Mixer.SampleRate);

    /// <summary>
    /// Counted in clip frames and negative during the delay. Scaling by pitch cancels the pitch
    /// added per frame, so the delay lasts as long at any pitch.
    /// </summary>
    private double position = -delaySeconds * Mixer.SampleRate * pitch;
    private float gain;
    private volatile bool stopped;

    public float Volume { get; set; } = volume;

    public bool Finished { get; private set; }

    public void Stop() => stopped = true;

    public void AddTo(Span<float> output, float listenerVolume, bool paused)
    {
        // The position stands still until the samples are ready, so the delay counts from then.
        if (!samples.IsCompletedSuccessfully)
        {
            Finished = stopped || samples.IsFaulted;
            return;
        }

        var clip = samples.Result;
        var frames = clip.Length / Mixer.Channels;
        var halting = stopped || paused;
        var target = halting ? 0 : Volume * listenerVolume;
        for (var i = 0; i < output.Length && !Finished; i += Mixer.Channels)
        {
            // Clips begin in silence, so there is nothing to glide over before the first sample.
            gain = position <= 0 ? target : gain + Math.Clamp(target - gain, -GainStep, GainStep);
            if (halting && gain == 0)
            {
                Finished = stopped;
                return;
            }

            if (position >= 0)
            {
                var frame = (int)((long)position % frames);
                // Wraps so that a loop's last frame blends into its first.
                var next = (frame + 1) % frames;
                var between = (float)(position % 1);
                for (var channel = 0; channel < Mixer.Channels; channel++)
                {
                    var value = float.Lerp(clip[frame * Mixer.Channels + channel], clip[next * Mixer.Channels + channel], between);
                    output[i + channel] += value * gain / short.MaxValue;
                }
            }

            position += pitch;
            Finished = !loop && position >= frames - 1;
        }
    }
}
