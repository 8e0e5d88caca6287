namespace Vorlique.Engine;

/// <summary>Plays one named clip at a time. With marks that pause it, it is a timeline. Disabling it freezes the clip.</summary>
public sealed class Animator(params IEnumerable<Clip> clips) : Component
{
    private readonly Dictionary<string, Clip> clips = clips.ToDictionary(clip => clip.Name);
    private float time;
    private int nextMark;
    private int plays;

    /// <summary>The clip that starts each time the animator is enabled with none playing.</summary>
    public string? Initial { get; init; }

    public Clip? Current { get; private set; }
    public bool Paused { get; set; }

    public bool IsPlaying => Current is { } clip && (clip.Loops || time < clip.Length);

    public bool Has(string name) => clips.ContainsKey(name);

    /// <summary>Starts a clip and shows its first pose at once.</summary>
    public void Play(string name)
    {
        Current = clips[name];
        (time, nextMark) = (0, 0);
        plays++;
        Current.Sample(0);
    }

    protected override void OnEnable()
    {
        if (Initial is not null && !IsPlaying)
        {
            Play(Initial);
        }
    }

    protected override void OnFrame()
    {
        if (Paused || Current is not { } clip || (!IsPlaying && nextMark == clip.Marks.Count))
        {
            return;
        }

        var target = time + Clock.Delta;
        if (!PassMarks(clip, MathF.Min(target, clip.Length)))
        {
            return;
        }

        time = MathF.Min(target, clip.Length);
        if (target >= clip.Length && clip is { Loops: true, Length: > 0 })
        {
            (time, nextMark) = (target % clip.Length, 0);
        }

        clip.Sample(time);
        if (!IsPlaying && clip.Next is { } next)
        {
            Play(next);
        }
    }

    /// <returns>False when a mark paused, replaced or disabled the clip.</returns>
    private bool PassMarks(Clip clip, float until)
    {
        var play = plays;
        while (nextMark < clip.Marks.Count && clip.Marks[nextMark] is var mark && mark.Time <= until)
        {
            nextMark++;
            time = mark.Time;
            clip.Sample(time);
            mark.Action();
            if (Paused || play != plays || !IsRunning)
            {
                return false;
            }
        }

        return true;
    }
}
