namespace Vorlique.Engine;

/// <summary>A sound effect or a piece of music, synthesised on a worker when it is first heard.</summary>
public sealed class AudioClip(string name, Score score)
{
    private static readonly Dictionary<string, AudioClip?> Loaded = [];

    private readonly WeakReference<Task<short[]>> rendered = new(null!);
    private Task<short[]>? kept;

    public string Name => name;

    /// <summary>Seconds at normal pitch.</summary>
    public float Length { get; } = (float)score.Seconds;

    /// <summary>
    /// Interleaved stereo at <see cref="Mixer.SampleRate"/>. Effects are kept for good. A piece of music takes megabytes, so it lasts
    /// while something plays it, and is synthesised again the next time.
    /// </summary>
    public Task<short[]> Samples
    {
        get
        {
            if (!rendered.TryGetTarget(out var samples))
            {
                samples = Task.Run(() => Synthesiser.Render(score));
                rendered.SetTarget(samples);
                kept = score.Loops ? null : samples;
            }

            return samples;
        }
    }

    /// <summary>The clip of content/sounds/NAME.json, or null without one. The same name always gives the same clip.</summary>
    public static AudioClip? Load(string name)
    {
        if (!Loaded.TryGetValue(name, out var clip))
        {
            var path = $"sounds/{name}.json";
            Loaded[name] = clip = Content.Exists(path) ? new AudioClip(name, Score.Parse(Content.ReadText(path), path)) : null;
        }

        return clip;
    }
}
