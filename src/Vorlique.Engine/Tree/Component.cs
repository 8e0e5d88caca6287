namespace Vorlique.Engine;

/// <summary>
/// A piece of behaviour on a <see cref="Engine.Node"/>. It wakes once, when its node is first active on the stage, is then enabled and
/// disabled as it or its node is switched, and gets its first frame later. An exception in a callback is logged and the frame goes on.
/// </summary>
public abstract class Component
{
    private Node? node;
    private bool enabled = true;
    private bool awake;
    private bool destroyed;
    private Action? whenDisabled;
    private Action? whenDestroyed;

    public Node Node => node ?? throw new InvalidOperationException($"This {GetType().Name} has not been added to a node.");

    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Enabled, and on a node that is active on the stage.</summary>
    public bool IsRunning { get; private set; }

    internal bool IsDestroyed => destroyed || node is { IsDestroyed: true };
    internal bool IsAttached => node is not null;
    internal bool HadFirstFrame { get; set; }

    /// <summary>In real seconds.</summary>
    internal double LastEnabledAt { get; private set; }

    /// <summary>Takes the component off its node for good.</summary>
    public void Remove()
    {
        Shut();
        node?.Forget(this);
    }

    /// <summary>Runs a routine, its first step at once. It ends when the node is deactivated or the component destroyed.</summary>
    public Routine Run(IEnumerable<Wait> steps) => Runtime.Current.Routines.Start(this, steps);

    public void StopRoutines() => Runtime.Current.Routines.StopAll(this);

    /// <summary>Runs a clean-up once, the next time the component is disabled.</summary>
    public void WhenDisabled(Action cleanUp) => whenDisabled += cleanUp;

    public void WhenDestroyed(Action cleanUp) => whenDestroyed += cleanUp;

    protected virtual void OnWake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnFirstFrame()
    {
    }

    protected virtual void OnFrame()
    {
    }

    /// <summary>Every frame, after all <see cref="OnFrame"/> steps, routines and tweens.</summary>
    protected virtual void OnLateFrame()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Called only for a component that has woken, after <see cref="OnDisable"/>.</summary>
    protected virtual void OnDestroy()
    {
    }

    protected virtual void OnPause(bool paused)
    {
    }

    protected virtual void OnQuit()
    {
    }

    protected virtual void OnResized()
    {
    }

    internal void AttachTo(Node owner)
    {
        if (node is not null)
        {
            throw new InvalidOperationException($"This {GetType().Name} already belongs to \"{node.Name}\".");
        }

        node = owner;
    }

    internal void Wake()
    {
        if (!awake && !destroyed && Node.ActiveOnStage)
        {
            awake = true;
            Call(Callback.Wake);
        }
    }

    internal void Refresh()
    {
        var shouldRun = awake && enabled && !destroyed && Node.ActiveOnStage;
        if (shouldRun == IsRunning)
        {
            return;
        }

        IsRunning = shouldRun;
        if (shouldRun)
        {
            LastEnabledAt = Clock.RealTime;
            Runtime.Current.Ticker.Add(this);
            Call(Callback.Enable);
        }
        else
        {
            Call(Callback.Disable);
            RunOnce(ref whenDisabled);
        }
    }

    internal void Shut()
    {
        if (destroyed)
        {
            return;
        }

        destroyed = true;
        Refresh();
        if (awake)
        {
            Call(Callback.Destroy);
        }

        RunOnce(ref whenDestroyed);
    }

    internal (bool Frame, bool LateFrame) FindSteps() => (IsOverridden(OnFrame), IsOverridden(OnLateFrame));

    internal void Call(Callback callback)
    {
        try
        {
            callback.Make(this);
        }
        catch (Exception error)
        {
            Log.Error($"{GetType().Name} on \"{Node.Name}\" failed in {callback.Name}.", error);
        }
    }

    private static bool IsOverridden(Action step) => step.Method.DeclaringType != typeof(Component);

    private static void RunOnce(ref Action? actions) => Log.Guard(Interlocked.Exchange(ref actions, null));

    /// <summary>One of the calls that a component gets. The log names it.</summary>
    internal sealed record Callback(string Name, Action<Component> Make)
    {
        public static readonly Callback Wake = new(nameof(OnWake), component => component.OnWake());
        public static readonly Callback Enable = new(nameof(OnEnable), component => component.OnEnable());
        public static readonly Callback FirstFrame = new(nameof(OnFirstFrame), component => component.OnFirstFrame());
        public static readonly Callback Frame = new(nameof(OnFrame), component => component.OnFrame());
        public static readonly Callback LateFrame = new(nameof(OnLateFrame), component => component.OnLateFrame());
        public static readonly Callback Disable = new(nameof(OnDisable), component => component.OnDisable());
        public static readonly Callback Destroy = new(nameof(OnDestroy), component => component.OnDestroy());
        public static readonly Callback Pause = new(nameof(OnPause), component => component.OnPause(true));
        public static readonly Callback Resume = new(nameof(OnPause), component => component.OnPause(false));
        public static readonly Callback Quit = new(nameof(OnQuit), component => component.OnQuit());
        public static readonly Callback Resize = new(nameof(OnResized), component => component.OnResized());
    }
}
