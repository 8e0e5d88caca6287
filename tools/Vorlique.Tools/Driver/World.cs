using Microsoft.Extensions.Time.Testing;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>One backend and one clock, and the players who share them. Time passes only when they play, wait or skip.</summary>
public sealed class World : IDisposable
{
    /// <summary>A Wednesday noon, far from the turn of a day or a week.</summary>
    public static readonly DateTimeOffset DefaultStart = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);

    internal static readonly TimeSpan FrameTime = TimeSpan.FromSeconds(1) / 60;

    private readonly List<Player> players = [];
    private readonly Uri? server;
    private int starts;

    /// <param name="folder">Keeps the backend and the time between runs; without one they live in memory.</param>
    public World(string? folder = null, DateTimeOffset? start = null)
    {
        Time = new FakeTimeProvider(start ?? DefaultStart);
    }

    private World(Uri server)
    {
        this.server = server;
        Time = new FakeTimeProvider(DateTimeOffset.UtcNow);
    }

    public FakeTimeProvider Time { get; }

    public bool IsRemote => server is not null;

    /// <summary>A world around a running server. Its frames keep to real time, as the server does.</summary>
    public static World OnServer(Uri server) => new(server);

    public Player Join(PlayerOptions? options = null)
    {
        var player = new Player(this, options ?? new PlayerOptions());
        players.Add(player);
        player.Open();
        return player;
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

    public void Dispose()
    {
        while (players is [var player, ..])
        {
            player.Dispose();
        }
    }

    internal void Leave(Player player) => players.Remove(player);

    /// <summary>A different seed for every start, or two devices would draw the same keys.</summary>
    internal int NextSeed(int? chosen) => (chosen ?? 0) * 1000 + ++starts;

    internal SwitchedTransport Connect(bool cut) => new(() => new Silent(), cut);

    internal void Frame()
    {
        if (IsRemote)
        {
            Thread.Sleep(FrameTime);
        }

        Time.Advance(FrameTime);
        players.ForEach(player => player.Frame());
    }

    internal bool RunUntil(Func<bool> condition, double seconds)
    {
        for (var left = (int)Math.Round(seconds / FrameTime.TotalSeconds); !condition(); left--)
        {
            if (left <= 0)
            {
                return false;
            }

            Frame();
        }

        return true;
    }

    private sealed class Silent : ITransport
    {
        public void Start(ITransportListener listener)
        {
        }

        public void Dispose()
        {
        }
    }
}
