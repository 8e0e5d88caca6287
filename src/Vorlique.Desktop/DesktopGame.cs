using System.Data.Common;
using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;
using Microsoft.Extensions.Logging;
using Vorlique.Backend;
using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Services;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Puts the window, the sound device, a backend and the game together, and runs them until the player leaves.</summary>
internal static class DesktopGame
{
    private static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(5);

    /// <summary>Raised inside the game, before its first frame.</summary>
    public static event Action? Started;

    /// <returns>Whether the player's progress is on disk.</returns>
    /// <exception cref="StartupException">The game cannot run here.</exception>
    public static bool Run(string dataPath, string? serverAddress, string? formerAddress, Renderer renderer, string? link)
    {
        using var stop = new CancellationTokenSource();
        using var interrupt = StopOn(PosixSignal.SIGINT, stop);
        using var terminate = StopOn(PosixSignal.SIGTERM, stop);
        using var hangUp = StopOn(PosixSignal.SIGHUP, stop);

        using var heap = NativeHeap.KeepSmall();
        var server = ParseAddress("--server", serverAddress);
        var formerly = ParseAddress("--formerly", formerAddress);
        using var data = new DataFolder(dataPath);
        if (formerly is not null)
        {
            data.MoveProfile(formerly, server ?? throw new StartupException("--formerly needs the new address too, after --server."));
        }

        // The runtime notes what it has to compile in this run, and compiles that on a spare core at the next start.
        ProfileOptimization.SetProfileRoot(data.CacheFolder);
        ProfileOptimization.StartProfile("start.profile");

        // Neither is waited for: whoever comes to the same work first does it, and meets any failure itself.
        _ = Task.Run(Runtime.PrepareDrawing);
        _ = Task.Run(VorliqueGame.PrepareContent);

        var log = new LogFile(data.LogFile);
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.LogCritical(crash.ExceptionObject as Exception, "Crashed.");
        using var display = new Display();

        // The backend and the game start on workers while this thread, the only one that may, opens the window.
        using var speakers = new Speakers();
        var opening = Task.Run(() => server is null ? OpenBackend(data, log) : null);
        var solo = new SoloTransport();
        var starting = Task.Run(() => StartGame(Settings(data.ProfileFolder(server), log), speakers, HostFor(server, solo), link));
        using var window = new Window(renderer);
        log.LogInformation("Drawing with {Surface}. Sound device: {Found}.", window.Surface.Description, speakers.Mixer is not null);
        (window.Surface as GpuSurface)?.WarmUp(window.PixelSize);
        using var backend = opening.GetAwaiter().GetResult();
        var runtime = starting.GetAwaiter().GetResult();
        if (backend is not null)
        {
            runtime.Invoke(() => Connect(solo, backend));
        }

        X11Errors.Handle(window);
        X11Errors.Lost = () => SaveAndQuit(runtime);
        try
        {
            new FrameLoop(window, speakers, runtime).Run(stop.Token);
        }
        catch (Exception crash)
        {
            // The command line catches what is thrown on this thread, so the handler above never hears of it.
            log.LogCritical(crash, "Crashed.");
            throw;
        }
        finally
        {
            window.Hide();
            speakers.SetPlaying(false);
            X11Errors.Lost = null;
            SaveAndQuit(runtime);
        }

        return !VorliqueGame.CannotSave;
    }

    private static Runtime StartGame(RuntimeSettings settings, Speakers speakers, GameHost host, string? link)
    {
        var runtime = new Runtime(settings);
        Audio.Output = speakers.Mixer;
        if (link is not null)
        {
            runtime.OpenLink(link);
        }

        runtime.Invoke(() =>
        {
            VorliqueGame.Start(host);
            Started?.Invoke();
        });
        return runtime;
    }

    private static GameHost HostFor(Uri? server, SoloTransport solo) =>
        new(server is null ? solo : new HubTransport(server)) { Server = server, Setting = FromEnvironment };

    private static void Connect(SoloTransport transport, SoloBackend backend)
    {
        transport.Connect(backend.Host);
        if (backend.DamagedFile is { } file)
        {
            Log.Warning($"The damaged database was moved to {file}.");
            SaveMishaps.BackendReplaced(file);
        }
    }

    /// <summary>The last save is the one that a pause makes, or quitting if it pays out a prize.</summary>
    private static void SaveAndQuit(Runtime runtime)
    {
        var waited = Stopwatch.StartNew();
        runtime.SetPaused(true);
        runtime.Quit();
        do
        {
            Thread.Sleep(10);
            runtime.Deliver();
        }
        while (VorliqueGame.IsSaving && waited.Elapsed < LongestSave);

        Log.Info(VorliqueGame.IsSaving ? "Closed before the backend had answered. The save on this device has it all." : "Closed.");
        runtime.Invoke(BackendClient.Current.Dispose);
    }

    private static PosixSignalRegistration StopOn(PosixSignal signal, CancellationTokenSource stop) =>
        PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            stop.Cancel();
        });

    private static Uri? ParseAddress(string option, string? address) =>
        address is null ? null
        : Uri.TryCreate(address, UriKind.Absolute, out var url) && url.Scheme is "http" or "https" ? url
        : throw new StartupException($"{option} needs an address that begins with http:// or https://.");

    private static SoloBackend OpenBackend(DataFolder data, ILogger log)
    {
        try
        {
            var damagedFile = DatabaseDamage.SetAside(data.BackendFolder);
            var options = new BackendOptions { DataDirectory = data.BackendFolder, Log = log, Actors = [new HousePlayers()] };
            return new SoloBackend(new BackendHost(options), damagedFile);
        }
        catch (Exception error) when (error is DbException or IOException or UnauthorizedAccessException)
        {
            throw new StartupException(
                $"its database in \"{data.BackendFolder}\" cannot be opened. The disk may be full. ({error.Message})");
        }
    }

    private static RuntimeSettings Settings(string profileFolder, ILogger log) => new()
    {
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        DataFolder = profileFolder,
        UsesWorkers = true,
        Logger = log,
        ReadClipboard = () => SDL_GetClipboardText() ?? "",
        WriteClipboard = text => SDL_SetClipboardText(text),
        OpenUrl = url => SDL_OpenURL(url.AbsoluteUri),
    };

    /// <summary>The setting "privacy-url" is the variable VORLIQUE_PRIVACY_URL.</summary>
    private static string? FromEnvironment(string setting) => Environment.GetEnvironmentVariable(
        "VORLIQUE_" + string.Concat(setting.Select(letter => char.IsAsciiLetterOrDigit(letter) ? char.ToUpperInvariant(letter) : '_')));

    /// <param name="DamagedFile">Where the database lies that this one had to replace.</param>
    private sealed record SoloBackend(BackendHost Host, string? DamagedFile) : IDisposable
    {
        public void Dispose() => Host.Dispose();
    }
}
