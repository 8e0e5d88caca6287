namespace Vorlique.Engine;

/// <summary>
/// One running engine, as its host sees it. The game reaches it through the static classes (<see cref="Clock"/>,
/// <see cref="Engine.Stage"/> and so on), which serve the runtime that was created last.
/// </summary>
public sealed partial class Runtime
{
    private readonly MainThread mainThread = new();
    private bool hostPaused;
    private bool gamePaused;

    public Runtime(RuntimeSettings settings)
    {
        Settings = settings;
        Random = settings.Seed is { } seed ? new Random(seed) : new Random();
        Time = new Timekeeper(settings.Time);
        Ticker = new Ticker(this);
        Routines = new RoutineRunner(this);
        Tweens = new TweenRunner(this);
        Input = new InputRouter(this);
        Preferences = new PreferenceFile(Path.Combine(settings.DataFolder, "preferences.json"));
        Started = this;
        Resize(540, 960);
    }

    public static Runtime Current => Started ?? throw new InvalidOperationException("No runtime has been started.");

    public RuntimeSettings Settings { get; }

    /// <summary>Posts work to the main thread from any other.</summary>
    public SynchronizationContext Context => mainThread;

    public InputRouter Input { get; }

    public bool QuitRequested { get; internal set; }

    internal static Runtime? Started { get; private set; }
    internal Node Stage { get; } = Node.CreateStage();
    internal Node? Foreground { get; private set; }
    internal Random Random { get; set; }
    internal Timekeeper Time { get; }
    internal Ticker Ticker { get; }
    internal RoutineRunner Routines { get; }
    internal TweenRunner Tweens { get; }
    internal PreferenceFile Preferences { get; }
    internal ArtworkCache Artwork { get; } = new();
    internal SceneBook Scenes { get; } = new();
    internal Dictionary<string, Func<Node>> Templates { get; } = [];
    internal Action<LogMessage>? MessageLogged { get; set; }
    internal Action<string>? LinkActivated { get; set; }
    internal Action<TimeSpan>? ClockJumped { get; set; }
    internal string? Link { get; private set; }
    internal float PixelsPerUnit { get; private set; }
    internal Insets SafeAreaInsets { get; set; }

    /// <summary>The window's pixels that show the game, from its upper left corner; the rest is wallpaper.</summary>
    internal Rect Viewport { get; private set; }

    /// <summary>Calls into the game from outside a frame.</summary>
    public void Invoke(Action action)
    {
        using var scope = mainThread.Enter();
        action();
    }

    /// <summary>Hands the game a link. One that is given before the game starts is the link that launched it.</summary>
    public void OpenLink(string link)
    {
        Link = link;
        Invoke(() => Log.Guard(() => LinkActivated?.Invoke(link)));
    }

    public void Resize(int pixelWidth, int pixelHeight)
    {
        var window = windowSize = new Vector2(Math.Max(1, pixelWidth), Math.Max(1, pixelHeight));
        var shown = Vector2.Min(window, Vector2.Round(new Vector2(window.Y * Screen.WidestAspect, window.X / Screen.NarrowestAspect)));
        var corner = Vector2.Truncate((window - shown) / 2);
        Viewport = Rect.Between(corner, corner + shown);
        PixelsPerUnit = MathF.Min(shown.X / Screen.ReferenceSize.X, shown.Y / Screen.ReferenceSize.Y);
        Invoke(() => Stage.SizeDelta = shown / PixelsPerUnit);
    }

    /// <summary>Runs one frame, for the time that has passed since the last. Drawing it is the host's choice.</summary>
    public void Frame()
    {
        using var scope = mainThread.Enter();
        Time.BeginFrame(suspended: Foreground is not null);
        NoticeClockJump();
        Audio.Advance(Clock.UnscaledDelta);
        var earlierDelays = Time.DelaysMade;
        Input.Process();
        Deliver(earlierDelays);
        Ticker.FirstFrames();
        Ticker.Frame();
        Routines.Step(endOfFrame: false);
        Tweens.Step(Time.Delta);
        Ticker.FirstFrames();
        Ticker.LateFrame();
        Stage.LayoutNow();
        Routines.Step(endOfFrame: true);
        Stage.LayoutNow();
        Preferences.Flush();
    }

    /// <summary>Delivers continuations and delays without a frame, so that a paused game can finish saving.</summary>
    public void Deliver()
    {
        using var scope = mainThread.Enter();
        Deliver(Time.DelaysMade);
    }

    public void SetPaused(bool paused)
    {
        hostPaused = paused;
        Invoke(Input.CancelPress);
        AnnouncePause();
    }

    /// <summary>Tells the components that the program ends. The host pauses first, since that is when the game saves.</summary>
    public void Quit() => Broadcast(Component.Callback.Quit);

    internal bool Runs(Node? node) => Foreground is null || (node?.IsWithin(Foreground) ?? false);

    internal void Suspend(Node? foreground)
    {
        Foreground?.Destroy();
        Foreground = foreground;
        Input.CancelPress();
        AnnouncePause();
    }

    private void Deliver(long earlierDelays)
    {
        mainThread.RunQueued();
        Time.CompleteDueDelays(earlierDelays);
    }

    /// <summary>No system says reliably that it has slept, so a jump of the wall clock counts as a pause that is over.</summary>
    private void NoticeClockJump()
    {
        if (Time.TakeJump() is not { } jump)
        {
            return;
        }

        Log.Guard(() => ClockJumped?.Invoke(jump));
        if (!gamePaused)
        {
            Broadcast(Component.Callback.Pause);
            Broadcast(Component.Callback.Resume);
        }
    }

    private void AnnouncePause()
    {
        if (gamePaused != (hostPaused || Foreground is not null))
        {
            gamePaused = !gamePaused;
            Broadcast(gamePaused ? Component.Callback.Pause : Component.Callback.Resume);
        }
    }

    private void Broadcast(Component.Callback callback)
    {
        using var scope = mainThread.Enter();
        foreach (var component in Stage.FindAll<Component>().ToList().Where(component => component.IsRunning))
        {
            component.Call(callback);
        }

        Preferences.Flush(retries: true);
    }
}
