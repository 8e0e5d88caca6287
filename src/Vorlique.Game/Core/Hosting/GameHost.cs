using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Core;

/// <summary>Live and testing builds keep their data under separate mode nodes.</summary>
public enum DatabaseMode { None, VorliqueLive, VorliqueTesting }

/// <summary>What the program that hosts the game gives it beyond the engine: the way to a backend and the settings of the build.</summary>
public sealed record GameHost(ITransport Transport)
{
    public static GameHost Current
    {
        get => field ?? throw new InvalidOperationException("The game has not been started.");
        private set;
    }

    public string AppVersion { get; init; } = typeof(GameHost).Assembly.GetName().Version!.ToString(3);

    public DatabaseMode DatabaseMode { get; init; } = DatabaseMode.VorliqueLive;

    /// <summary>Where the backend runs; null when it runs inside this program.</summary>
    public Uri? Server { get; init; }

    /// <summary>Nothing leaves the computer.</summary>
    public bool IsSolo => Server is null;

    /// <summary>Several games may use a backend inside one program, as those of a test do.</summary>
    public Func<bool> SharesBackend { get; init; } = () => false;

    /// <summary>Looks up a named setting of the build, such as an address or a key; null when it is not set.</summary>
    public Func<string, string?> Setting { get; init; } = _ => null;

    /// <summary>The app store in which the player gets a newer build; null without one.</summary>
    public string? StoreAddress => Setting("store-address");

    public string? SupportAddress => Setting("support-address");

    /// <summary>Whom the player can ask where there is no address.</summary>
    public string Helper => IsSolo ? "the game's publisher" : "whoever runs your server";

    internal void Connect()
    {
        Current = this;
        DeviceFiles.Open(Device.DataFolder, Clock.Provider);
        var signInFile = Path.Combine(Device.DataFolder, "sign-in.json");
        BackendClient.Current = new BackendClient(Transport, Runtime.Current.Context, Clock.Provider, signInFile, Dice.Source);
    }
}
