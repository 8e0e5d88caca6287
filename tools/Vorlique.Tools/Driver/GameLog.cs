using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Vorlique.Tools;

/// <summary>Keeps what a driven game logs, and the errors that nobody expected.</summary>
internal sealed class GameLog : ILogger
{
    private readonly ConcurrentQueue<string> lines = [];
    private readonly ConcurrentQueue<string> errors = [];
    private readonly ConcurrentBag<string> allowed = [];

    public IReadOnlyList<string> Lines => [.. lines];

    public void Allow(string text) => allowed.Add(text);

    /// <summary>The first unexpected error since the last call; later ones mostly follow from it.</summary>
    public string? TakeError()
    {
        if (errors.TryDequeue(out var error))
        {
            errors.Clear();
        }

        return error;
    }

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Information;

    public IDisposable? BeginScope<TState>(TState state)
        where TState : notnull => null;

    public void Log<TState>(
        LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        var line = $"{logLevel}: {formatter(state, exception)} {exception}".TrimEnd();
        lines.Enqueue(line);
        if (logLevel >= LogLevel.Error && !allowed.Any(line.Contains))
        {
            errors.Enqueue(line);
        }
    }
}
