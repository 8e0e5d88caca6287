using System.Globalization;
using System.Runtime.CompilerServices;
using Microsoft.Extensions.Time.Testing;
using Vorlique.Backend;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>One backend and one clock, and the players who share them. Time passes only when they play, wait or skip.</summary>
public sealed class World : IDisposable
{
    /// <summary>A Wednesday noon, far from the turn of a day or a week.</summary>
    public static readonly DateTimeOffset DefaultStart = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);

    internal static readonly TimeSpan FrameTime = TimeSpan.FromSeconds(1) / 60;

    private readonly List<Player> players = [];
    private readonly BackendOptions? options;
    private readonly string? clockFile;
    private BackendHost? backend;
    private int starts;

    /// <param name="folder">Keeps the backend and the time between runs; without one they live in memory.</param>
    /// <param name="configure">Changes the backend's options, for example to add actors.</param>
    public World(string? folder = null, DateTimeOffset? start = null, Func<BackendOptions, BackendOptions>? configure = null)
    {
        clockFile = folder is null ? null : Path.Combine(Directory.CreateDirectory(folder).FullName, "clock.txt");
        start = File.Exists(clockFile) ? DateTimeOffset.Parse(File.ReadAllText(clockFile), CultureInfo.InvariantCulture) : start;
        Time = new FakeTimeProvider(start ?? DefaultStart);
        WallClock = new DeviceClock(Time, TimeZoneInfo.Utc);

        // Otherwise each run in the same folder would draw the same offers, duels and prizes.
        starts = File.Exists(clockFile) ? Time.Start.GetHashCode() : 0;
        var database = folder is null ? null : Directory.CreateDirectory(Path.Combine(folder, "backend")).FullName;
        options = BackendOptions.Repeatable(WallClock, seed: Time.Start.GetHashCode(), database) with { Log = BackendLog };
        options = configure?.Invoke(options) ?? options;
        backend = new BackendHost(options);
    }

    private World(Uri server)
    {
        Server = server;
        Time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        WallClock = new DeviceClock(Time, TimeZoneInfo.Utc);
    }

    public FakeTimeProvider Time { get; }

    /// <summary>Null when this world has its own backend.</summary>
    public Uri? Server { get; }

    public bool IsRemote => Server is not null;

    /// <summary>For acting as the operator. Its tasks are complete when they are returned.</summary>
    public BackendHost Backend => backend ?? throw new InvalidOperationException("This world's backend is on a server.");

    /// <summary>The time between frames; longer than <see cref="FrameTime"/> it stands for a slow device.</summary>
    internal TimeSpan Pace { get; set; } = FrameTime;

    /// <summary>The time that has passed frame by frame, without leaps.</summary>
    internal TimeSpan Played { get; private set; }

    /// <summary>Shared by all players, as if they sent each other what they copy.</summary>
    internal StrongBox<string> Clipboard { get; } = new("");

    /// <summary>False while a player has this world to herself, as on her own computer, and so finds nobody to chat with.</summary>
    internal StrongBox<bool> IsShared { get; } = new(true);

    /// <summary>What the backend and the devices read.</summary>
    internal DeviceClock WallClock { get; }

    /// <summary>Wraps each new connection to the world's own backend.</summary>
    internal Func<ITransport, ITransport> Intercept { get; set; } = line => line;

    private GameLog BackendLog { get; } = new();

    /// <summary>A world around a running server. Its frames keep to real time, as the server does.</summary>
    public static World OnServer(Uri server) => new(server);

    /// <summary>
    /// A world as a player has it on her own computer, until another or someone with a name joins.
    /// Others are empty, so that a test knows all that is in them.
    /// </summary>
    public static World WithHousePlayers(string? folder = null) =>
        new(folder, configure: options => options with { Actors = [new HousePlayers(ContentCopy.Shipped, options.Random?.Next())] })
        {
            IsShared = { Value = false },
        };

    public Player Join(PlayerOptions? options = null)
    {
        var player = new Player(this, options ?? new PlayerOptions());
        players.Add(player);
        IsShared.Value |= players.Count > 1;
        player.Open();
        return player;
    }

    /// <summary>Starts a player who is past the tutorial and has taken that name.</summary>
    public Player Join(string name, PlayerOptions? options = null)
    {
        IsShared.Value = true;
        return Join((options ?? new PlayerOptions()) with { FirstRun = false, WaitsForLoading = true }).Called(name, icon: players.Count);
    }

    /// <summary>The looks in a competition's pool of opponents, as lists of ids.</summary>
    public List<int[]> PoolOf(int serverId)
    {
        var pool = Backend.GetAsync(FormattableString.Invariant($"Default/live/Comps/{serverId}/I")).Result;
        return [.. pool.Children.Values.Select(member => member["ids"].Children.Values.Select(id => (int)id.Integer!).ToArray())];
    }

    /// <summary>Pauses every game, moves every clock on, and resumes the games.</summary>
    public void Skip(TimeSpan span)
    {
        var playing = players.FindAll(player => player.IsOpen && !player.IsPaused);
        playing.ForEach(player => player.SetPaused(true));
        RunUntil(() => false, seconds: 0.2);
        Time.Advance(span);
        playing.ForEach(player => player.SetPaused(false));
        RunUntil(() => false, seconds: 0.5);
    }

    /// <summary>Moves the wall clock but no timer, and tells nobody. Forward, that is what a sleeping computer does.</summary>
    public void MoveWallClock(TimeSpan span)
    {
        WallClock.Shift += span;
        RunUntil(() => false, seconds: 0.5);
    }

    public void Dispose()
    {
        while (players is [var player, ..])
        {
            player.Dispose();
        }

        backend?.Dispose();
        if (clockFile is not null)
        {
            File.WriteAllText(clockFile, WallClock.GetUtcNow().ToString("O", CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Starts a backend on the same database in place of one that has died.</summary>
    internal void RestartBackend()
    {
        Backend.Dispose();
        backend = new BackendHost(options!);
    }

    internal void Leave(Player player) => players.Remove(player);

    /// <summary>A different seed for every start, or two devices would draw the same keys.</summary>
    internal int NextSeed(int? chosen) => (chosen ?? 0) * 1000 + ++starts;

    internal SwitchedTransport Connect(bool cut) =>
        new(() => Server is null ? Intercept(new EmbeddedTransport(Backend)) : new HubTransport(Server), Time, cut);

    internal void Frame()
    {
        if (IsRemote)
        {
            Thread.Sleep(Pace);
        }

        Time.Advance(Pace);
        Played += Pace;
        players.ForEach(player => player.Frame());
        if (BackendLog.TakeError() is { } error)
        {
            throw new PlayException($"The backend logged an error. {error}");
        }
    }

    internal bool RunUntil(Func<bool> condition, double seconds)
    {
        for (var left = (int)Math.Round(seconds / Pace.TotalSeconds); !condition(); left--)
        {
            if (left <= 0)
            {
                return false;
            }

            Frame();
        }

        return true;
    }
}
