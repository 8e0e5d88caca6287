using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Listens to a game as a sound device would. It runs inside the player's copy of the game.</summary>
internal static class Recorder
{
    private static readonly List<float> Heard = [];
    private static double due;

    public static void Begin() => Audio.Output = new Mixer();

    public static void Frame()
    {
        HeadlessGame.Frame();

        // The fake clock runs ahead of the workers, and what they have not rendered yet would be heard too late.
        var clips = Stage.FindAll<SoundFx>().Select(effect => effect.AudioSource.Clip).Append(BackgroundMusic.instance?.CurrentClip);
        Task.WaitAll(clips.Select(clip => clip?.Samples ?? Task.CompletedTask));

        due += Clock.Delta * Mixer.SampleRate;
        var block = new float[(int)due * Mixer.Channels];
        due -= (int)due;
        Audio.Output!.Mix(block);
        Heard.AddRange(block);
    }

    /// <summary>Interleaved stereo since the last call.</summary>
    public static float[] Take()
    {
        var taken = Heard.ToArray();
        Heard.Clear();
        return taken;
    }
}
