using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server;

/// <summary>A backend behind ASP.NET Core.</summary>
public static class GameServer
{
    public const string DefaultUrl = "http://127.0.0.1:5170";

    /// <summary>What a client that is being slowed down may pile up in this process.</summary>
    private const int ReadAheadBytes = 64 * 1024;

    /// <summary>Set by ASPNETCORE_FORWARDEDHEADERS_ENABLED. All sockets are then the proxy's, whatever address they speak for.</summary>
    private const string BehindProxy = "ForwardedHeaders_Enabled";

    private static readonly IResult Unknown = Results.NotFound();
    private static readonly IResult Unavailable = Results.StatusCode(StatusCodes.Status503ServiceUnavailable);

    /// <summary>Serves a database until the process is told to stop, and gives the exit code.</summary>
    public static async Task<int> RunAsync(Func<BackendOptions> findDatabase, string? urls, bool housePlayers)
    {
        // On a machine with one core there would be a single thread, and hashing a password would hold up all traffic.
        ThreadPool.GetMinThreads(out var threads, out var ports);
        ThreadPool.SetMinThreads(Math.Max(threads, 4), ports);

        string? directory = null;
        try
        {
            var options = findDatabase();
            directory = options.DataDirectory;
            using var claim = directory is null ? null : Claim(directory);
            IActor[] actors = housePlayers ? [new HousePlayers()] : [];
            await using var server = Build(options with { Quotas = new(), Actors = actors }, urls);
            await server.RunAsync();
            return 0;
        }
        catch (Exception error) when (DatabaseDamage.IsTheCauseOf(error))
        {
            StandardError.TryWriteLine(
                $"Cannot serve the game: {BackendHost.DatabaseFile(directory!)} is damaged ({error.Message}) "
                + "Move it and its -wal and -shm files away, then put a backup in its place, or start without one for an empty world.");
            return 1;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException or StorageException
            or FormatException or InvalidOperationException)
        {
            StandardError.TryWriteLine($"Cannot serve the game: {error.Message}");
            return 1;
        }
    }

    /// <summary>A server that has opened its database but does not listen yet. Disposing it closes the database.</summary>
    /// <param name="urls">Null leaves it to ASP.NET Core's settings, and without any to <see cref="DefaultUrl"/>.</param>
    public static WebApplication Build(BackendOptions options, string? urls, Action<ILoggingBuilder>? configureLogging = null)
    {
        var builder = WebApplication.CreateBuilder(["--hostBuilder:reloadConfigOnChange=false"]);
        builder.WebHost.UseUrls(urls ?? builder.Configuration[WebHostDefaults.ServerUrlsKey] ?? DefaultUrl);
        builder.WebHost.UseSockets(sockets => sockets.MaxReadBufferSize = ReadAheadBytes);
        builder.Logging.AddSimpleConsole(console => console.SingleLine = true).AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical); // It repeats a failed start with its stack.
        configureLogging?.Invoke(builder.Logging);
        var quotas = options.Quotas is { } defaults ? WithSettings(defaults, builder.Configuration) : null;
        var doorman = quotas is null ? null : new Doorman(quotas, options.Time);
        builder.WebHost.ConfigureKestrel(kestrel => kestrel.ConfigureEndpointDefaults(endpoint =>
        {
            // The game opens its sockets this way. HTTP/2 would give each of them a hundred requests at once.
            endpoint.Protocols = HttpProtocols.Http1;
            if (doorman is not null && !builder.Configuration.GetValue<bool>(BehindProxy))
            {
                endpoint.Use(next => socket => doorman.AnswerAsync(socket, next));
            }
        }));

        builder.Services.AddSingleton(services =>
            new BackendHost(options with { Quotas = quotas, Log = services.GetRequiredService<ILogger<BackendHost>>() }));
        builder.Services
            .AddSignalR(hub => (hub.MaximumReceiveMessageSize, hub.KeepAliveInterval) = (HubWire.MaxFrameBytes, HubWire.Heartbeat))
            .AddJsonProtocol(json => json.PayloadSerializerOptions = HubWire.Json);

        var server = builder.Build();
        var backend = server.Services.GetRequiredService<BackendHost>();

        // Turned away at the door, a game waits longer between its tries, and a proxy can try another server.
        server.Use((http, next) => backend.IsFailing ? Unavailable.ExecuteAsync(http) : next(http));

        // SignalR would also keep a connection for everyone who only negotiates about one, which the game never does.
        server.UseWebSockets();
        server.Use((http, next) => !http.Request.Path.StartsWithSegments(HubWire.Route) ? next(http)
            : !http.WebSockets.IsWebSocketRequest ? Unknown.ExecuteAsync(http)
            : doorman?.AdmitAsync(http, next) ?? next(http));
        server.MapConnections(HubWire.Route, route =>
            route.Use(hub => connection => doorman?.ServeAsync(connection, hub) ?? hub(connection)).UseHub<GameHub>());
        server.MapGet("/health", () => "ok");
        return server;
    }

    /// <summary>
    /// Keeps a second server off the directory: it would take the first one's players for left-overs of a crash and run their
    /// disconnect removals. The system lets go of the file when the process ends, however it ends.
    /// </summary>
    internal static FileStream Claim(string dataDirectory) => File.Open(
        Path.Combine(Directory.CreateDirectory(dataDirectory).FullName, "server.lock"), FileMode.OpenOrCreate, FileAccess.Write);

    private static Quotas WithSettings(Quotas defaults, IConfiguration configuration)
    {
        var (quotas, settings) = (defaults with { }, configuration.GetSection(nameof(Quotas)));
        settings.Bind(quotas, binder => binder.ErrorOnUnknownConfiguration = true);
        return settings.GetChildren().FirstOrDefault(setting => settings.GetValue<int>(setting.Key) < 1) is { } tooLow
            ? throw new InvalidOperationException($"{tooLow.Path} must be at least 1.")
            : quotas;
    }
}
