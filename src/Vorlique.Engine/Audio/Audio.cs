namespace Vorlique.Engine;

/// <summary>The audio clock and the controls that affect every source.</summary>
public static class Audio
{
    /// <summary>Where sources are heard. Without one the game runs silent and synthesises nothing.</summary>
    public static Mixer? Output { get; set; }

    /// <summary>Seconds on the audio clock, which follows the frames and stands still while <see cref="Paused"/>.</summary>
    public static double Time { get; private set; }

    public static bool Paused
    {
        get;
        set
        {
            field = value;
            UpdateOutput();
        }
    }

    public static float ListenerVolume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            UpdateOutput();
        }
    } = 1;

    /// <summary>Moves the clock on by one frame.</summary>
    public static void Advance(double seconds)
    {
        if (!Paused)
        {
            Time += seconds;
        }
    }

    private static void UpdateOutput()
    {
        Output?.Paused = Paused;
        Output?.Volume = ListenerVolume;
    }
}
