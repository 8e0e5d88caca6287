namespace Vorlique.Engine;

/// <summary>A sound effect or a piece of music, synthesised on a worker when it is first heard.</summary>
public sealed class AudioClip(string name, Score score)
{
    private static readonly Dictionary<string, AudioClip?> Loaded = [];

    public string Name => name;

    /// <summary>Seconds at normal pitch.</summary>
    public float Length { get; } = (float)score.Seconds;

    /// <summary>Interleaved stereo at <see cref="Mixer.SampleRate"/>.</summary>
    public Task<short[]> Samples => field ??= Task.Run(() => Synthesiser.Render(score));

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
