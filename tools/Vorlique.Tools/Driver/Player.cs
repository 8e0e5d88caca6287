using Microsoft.Extensions.Logging;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Setup;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>
/// Someone playing the real game without a window, through real pointer and key events. Her game shares no state with any other.
/// Whatever she cannot do, and any error that the game logs, throws a <see cref="PlayException"/> that says what was on screen.
/// </summary>
public sealed partial class Player : IDisposable
{
    private const double LongestSave = 5;

    private readonly PlayerOptions options;
    private readonly GameLog log = new();
    private GameContext? context;
    private Action<Action> invoke = null!;
    private Action frame = null!;
    private SwitchedTransport? transport;
    private bool offline;
    private bool ownsWorld;
    private bool returning;

    internal Player(World world, PlayerOptions options)
    {
        World = world;
        this.options = options;
        offline = options.StartsOffline;
        DataFolder = options.DataFolder is { } folder
            ? Directory.CreateDirectory(folder).FullName
            : Directory.CreateTempSubdirectory("vorlique-").FullName;
    }

    public World World { get; }

    public string DataFolder { get; }

    /// <summary>Everything that her game has logged.</summary>
    public IReadOnlyList<string> Log => log.Lines;

    internal bool IsPaused { get; private set; }

    internal bool IsOpen => context is not null;

    private GameContext Context => context ?? throw new InvalidOperationException("Her game is closed.");

    /// <summary>Starts a player with a world of her own, which others can <see cref="World.Join"/>.</summary>
    public static Player Start(PlayerOptions? options = null)
    {
        var world = new World();
        try
        {
            var player = world.Join(options);
            player.ownsWorld = true;
            return player;
        }
        catch
        {
            world.Dispose();
            throw;
        }
    }

    /// <summary>From now on, logged errors that contain the text are no failure.</summary>
    public void AllowError(string text) => log.Allow(text);

    /// <summary>Runs frames, for everyone in her world.</summary>
    public void Wait(double seconds) => World.RunUntil(() => false, seconds);

    public void AwaitLoading() => Insist(() => Get(HeadlessGame.HasLoaded), LongPatience, () => "The game did not finish loading.");

    /// <inheritdoc cref="World.Skip"/>
    public void Skip(TimeSpan span) => World.Skip(span);

    /// <summary>Minimises her game, or brings it back.</summary>
    public void SetPaused(bool paused)
    {
        Do(() => Runtime.Current.SetPaused(paused));
        IsPaused = paused;
    }

    /// <summary>Cuts her connection and keeps it cut.</summary>
    public void GoOffline() => SetOffline(true);

    public void GoOnline() => SetOffline(false);

    /// <summary>Makes the backend's messages take that long to reach her, until her game closes.</summary>
    public void SetLag(double seconds) => transport?.Lag = TimeSpan.FromSeconds(seconds);

    /// <summary>Closes her game as the window does, and opens it again on the same device.</summary>
    public void Restart()
    {
        Close();
        Open();
    }

    /// <summary>Pauses her game, lets it save and ends it.</summary>
    public void Close()
    {
        SetPaused(true);
        Do(() => Runtime.Current.Quit());
        World.RunUntil(() => !Get(() => VorliqueGame.IsSaving), LongestSave);
        Kill();
    }

    /// <summary>Ends her game at once, as a crash would.</summary>
    public void Kill()
    {
        if (context is not null)
        {
            // A worker that outlived the game would write into the folder while the next game, or the clean-up, uses it.
            new Crossing(context).Bind<Action>(FileQueue.WaitUntilEmpty)();
            transport?.Dispose();
            context.Return();
            (context, invoke, frame, transport) = (null, null!, null!, null);
        }
    }

    /// <summary>Starts her game, which must be closed.</summary>
    public void Open()
    {
        context = IsOpen ? throw Failure("Her game is already open.") : GameContext.Rent();
        IsPaused = false;
        var crossing = new Crossing(context);
        (invoke, frame) = (crossing.Bind<Action<Action>>(HeadlessGame.Invoke), crossing.Bind(options.Frame));
        transport = World.Connect(offline);
        Boot(new DeviceClock(World.WallClock, options.TimeZone), log, transport, World.NextSeed(options.Seed));
        returning = true;
    }

    public void Dispose()
    {
        Kill();
        World.Leave(this);
        if (options.DataFolder is null && Directory.Exists(DataFolder))
        {
            Directory.Delete(DataFolder, recursive: true);
        }

        if (ownsWorld)
        {
            World.Dispose();
        }
    }

    internal void Frame()
    {
        if (context is null)
        {
            return;
        }

        transport?.DeliverDue();
        if (IsPaused)
        {
            Do(() => Runtime.Current.Deliver());
        }
        else
        {
            Enter(frame);
        }
    }

    private void Boot(TimeProvider clock, ILogger logger, ITransport link, int seed)
    {
        var (content, folder, settings, fullSpeed) = (options.ContentFolder, DataFolder, options.Settings, options.FullSpeed);
        var (clipboard, server, shared) = (World.Clipboard, World.Server, World.IsShared);
        new Crossing(Context).Bind<Action>(() => HeadlessGame.Create(content, folder, clock, seed, logger, clipboard, fullSpeed))();
        if (!options.FirstRun && !returning)
        {
            Do(Veteran.BeforeStart);
        }

        Do(options.BeforeStart ?? (() => { }));
        Do(() => VorliqueGame.Start(new GameHost(link)
        {
            Server = server,
            SharesBackend = () => shared.Value,
            Setting = name => settings.GetValueOrDefault(name),
        }));
        if (options.WaitsForLoading)
        {
            AwaitLoading();
            Wait(ReactionTime);
        }
    }

    private void SetOffline(bool cut)
    {
        offline = cut;
        transport?.SetCut(cut);
        Wait(ReactionTime);
    }

    private PlayException Failure(string message)
    {
        var look = "";
        var describe = new Crossing(Context).Bind<Func<string>>(ScreenReader.Describe);
        invoke(() => look = describe());
        return new PlayException($"{message}\n{look}");
    }
}
