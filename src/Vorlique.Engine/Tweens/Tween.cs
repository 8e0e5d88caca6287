namespace Vorlique.Engine;

/// <summary>
/// A change over game time. It runs also while its node is inactive and ends, without completing, when the node is destroyed.
/// It converts to its id, which is never 0 or -1 and never used again.
/// </summary>
public sealed class Tween
{
    private readonly Action<float>? apply;
    private Ease ease = Ease.Linear;
    private float delay;
    private int loops = 1;
    private bool pingPong;
    private bool started;
    private double time;
    private Action? onStart;
    private Action? onComplete;

    private Tween(Node? owner, float duration, Action<float>? apply)
    {
        Owner = owner;
        Duration = duration;
        this.apply = apply;
        Id = Runner.Add(this);
    }

    public int Id { get; }
    public float Duration { get; }

    internal Node? Owner { get; }
    internal bool IsChange => apply is not null;
    internal bool IsLive { get => field && Owner is not { IsDestroyed: true }; private set; } = true;

    private static TweenRunner Runner => Runtime.Current.Tweens;

    public static implicit operator int(Tween tween) => tween.Id;

    /// <summary>Hands a number on its way from one value to another to a callback.</summary>
    public static Tween Value(Node? owner, float from, float to, float seconds, Action<float> step) =>
        new(owner, seconds, t => step(t == 1 ? to : from + (to - from) * t));

    /// <summary>Calls an action after some game time; without an owner it outlives every scene.</summary>
    public static Tween Delay(Node? owner, float seconds, Action action) => new Tween(owner, seconds, null).Then(action);

    /// <summary>The tween with an id, while it runs or waits out its delay.</summary>
    public static Tween? Find(int id) => Runner.Find(id);

    public static bool IsRunning(int id) => Find(id) is not null;

    public static bool IsRunning(Node owner) => Runner.AllOf(owner).Count > 0;

    /// <summary>Stops a tween where it is; with <paramref name="complete"/> its completion is called.</summary>
    public static void Cancel(int id, bool complete = false) => Find(id)?.End(complete);

    /// <summary>
    /// Stops all changes of a node where they are; with <paramref name="complete"/> their completions are called. Delayed calls go on:
    /// components share a node, and each call belongs to the one that asked for it.
    /// </summary>
    public static void CancelAll(Node owner, bool complete = false) => Runner.AllOf(owner).ForEach(tween => tween.End(complete));

    public Tween Eased(Ease shape)
    {
        ease = shape;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Plays that many passes, endlessly for -1; with <paramref name="backAndForth"/> every second one runs backward.</summary>
    public Tween Loop(int count = -1, bool backAndForth = false)
    {
        loops = count;
        pingPong = backAndForth;
        return this;
    }

    /// <summary>Called when the delay is over.</summary>
    public Tween OnStart(Action action)
    {
        onStart += action;
        return this;
    }

    public Tween Then(Action? action)
    {
        onComplete += action;
        return this;
    }

    /// <summary>A tween from whatever a property holds when the delay is over.</summary>
    internal static Tween Of<T>(Node owner, float seconds, Func<T> read, Action<T, float> write)
    {
        T from = default!;
        return new Tween(owner, seconds, t => write(from, t)).OnStart(() => from = read());
    }

    internal void Advance(float delta)
    {
        time += delta;
        if (time < delay)
        {
            return;
        }

        if (!started)
        {
            started = true;
            onStart?.Invoke();
        }

        var passes = Duration > 0 ? (time - delay) / Duration : Math.Max(loops, 1);
        var finished = loops >= 0 && passes >= Math.Max(loops, 1);
        var pass = finished ? Math.Max(loops, 1) - 1 : (int)passes;
        var progress = finished ? 1 : (float)(passes - pass);
        var eased = ease.Evaluate(pingPong && pass % 2 == 1 ? 1 - progress : progress);
        if (IsLive)
        {
            apply?.Invoke(eased);
        }

        if (finished)
        {
            End(complete: true);
        }
    }

    internal void End(bool complete)
    {
        var wasLive = IsLive;
        IsLive = false;
        if (complete && wasLive)
        {
            onComplete?.Invoke();
        }
    }
}
