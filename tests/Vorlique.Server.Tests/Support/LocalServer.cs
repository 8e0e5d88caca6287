/*
 * Starts the game's web application in the constructor and offers its address, its BackendHost and
 * its log to the tests. The object is both logger provider and logger, so messages of every
 * category end up in Lines, a concurrent queue because server threads write while a test reads.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server.Tests;

/// <summary>A server inside the test's process, on a free port, that keeps its log at every level.</summary>
internal sealed class LocalServer : ILoggerProvider, ILogger
{
    private WebApplication? server;

    public LocalServer(BackendOptions options)
    {
        server = GameServer.Build(options, "http://127.0.0.1:0", logging =>
            logging.ClearProviders().AddProvider(this).AddFilter<LocalServer>(null, LogLevel.Trace));
        // The constructor has to block, and starting on the thread pool keeps the continuations
        // off any synchronization context that the blocked thread holds.
        Task.Run(() => server.StartAsync()).Wait();
        // Port 0 is replaced by the real port only once the server has started.
        Url = new Uri(server.Urls.Single());
        Backend = server.Services.GetRequiredService<BackendHost>();
    }

    public Uri Url { get; }

    public BackendHost Backend { get; }

    public ConcurrentQueue<string> Lines { get; } = [];

    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state)
        where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => true;

    public void Log<TState>(
        LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
        Lines.Enqueue($"{formatter(state, exception)} {exception}");

    public void Dispose()
    {
        // The exchange empties the field first, so a second Dispose finds null and does nothing.
        if (Interlocked.Exchange(ref server, null) is { } running)
        {
            Task.Run(async () =>
            {
                await running.StopAsync();
                await running.DisposeAsync();
            }).Wait();
        }
    }
}
