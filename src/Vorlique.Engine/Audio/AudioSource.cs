namespace Vorlique.Engine;

/// <summary>Plays one clip at a time. It belongs to no node: its owner stops it when it should fall silent.</summary>
public sealed class AudioSource
{
    private Voice? voice;
    private double endsAt = double.NegativeInfinity;

    /// <summary>Assigning another clip stops the one that is playing.</summary>
    public AudioClip? Clip
    {
        get;
        set
        {
            if (field != value)
            {
                Stop();
                field = value;
            }
        }
    }

    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            voice?.Volume = field;
        }
    } = 1;

    /// <summary>Playback speed, taken when playback starts.</summary>
    public float Pitch { get; set => field = Math.Clamp(value, 0.1f, 4); } = 1;

    /// <summary>Whether the clip repeats, taken when playback starts.</summary>
    public bool Loop { get; set; }

    /// <summary>True from the call that starts or schedules the clip until it ends or is stopped.</summary>
    public bool IsPlaying => Audio.Time < endsAt;

    public void Play() => PlayScheduled(Audio.Time);

    /// <summary>Starts the clip at a time on the audio clock; a time that has passed starts it at once.</summary>
    public void PlayScheduled(double time)
    {
        Stop();
        if (Clip is null)
        {
            return;
        }

        var delay = Math.Max(0, time - Audio.Time);
        endsAt = Loop ? double.PositiveInfinity : Audio.Time + delay + Clip.Length / Pitch;
        if (Audio.Output is { } output)
        {
            voice = new Voice(Clip.Samples, Volume, Pitch, Loop, delay);
            output.Add(voice);
        }
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
        endsAt = double.NegativeInfinity;
    }
}
