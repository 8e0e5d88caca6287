namespace Vorlique.Engine;

/// <summary>A keyed animation: tracks that set values over time, and marks that call an action as time passes them.</summary>
public sealed class Clip(string name, float length)
{
    private readonly List<Action<float>> tracks = [];
    private readonly List<(float Time, Action Action)> marks = [];

    public string Name => name;

    /// <summary>In seconds.</summary>
    public float Length => length;

    public bool Loops { get; init; }

    /// <summary>The clip that follows when this one ends.</summary>
    public string? Next { get; init; }

    internal IReadOnlyList<(float Time, Action Action)> Marks => marks;

    /// <summary>Adds a track whose keys are (seconds, value).</summary>
    public Clip Track(Action<float> set, params (float Time, float Value)[] keys) => Track(set, new Curve(keys));

    public Clip Track(Action<float> set, Curve curve)
    {
        tracks.Add(time => set(curve.Evaluate(time)));
        return this;
    }

    public Clip Mark(float time, Action action)
    {
        marks.Insert(marks.FindLastIndex(mark => mark.Time <= time) + 1, (time, action));
        return this;
    }

    internal void Sample(float time) => tracks.ForEach(track => track(time));
}
