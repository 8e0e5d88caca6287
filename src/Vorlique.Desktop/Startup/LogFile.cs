/*
 * Appends each entry at Information level or above to a text file, with its local time, level and
 * any exception. Before an entry would take the file past the limit, the file is renamed with .old
 * added, and the append then starts a new one.
 */
using System.Globalization;
using Microsoft.Extensions.Logging;
using Vorlique.Backend;

namespace Vorlique.Desktop;

/// <summary>A log that keeps to a bounded size: a full file replaces the one older file beside it.</summary>
internal sealed class LogFile(string path, int maxBytes = 1 << 20) : ILogger
{
    /// <summary>
    /// Makes the size check, the move and the append one step, so that two threads cannot both
    /// rotate the file or mix their entries.
    /// </summary>
    private readonly Lock gate = new();
    private bool failed;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Information;

    public IDisposable? BeginScope<TState>(TState state)
        where TState : notnull => null;

    public void Log<TState>(
        LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        if (IsEnabled(logLevel))
        {
            var time = DateTimeOffset.Now.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
            Append($"{time} {logLevel}: {formatter(state, exception)}\n{(exception is null ? "" : $"{exception}\n")}");
        }
    }

    private void Append(string entry)
    {
        lock (gate)
        {
            try
            {
                // With the default limit of 1,048,576, a file of 1,048,500 bytes and an entry of
                // 100 characters make 1,048,600, so the file moves first. A missing file skips
                // this, and the append creates it.
                if (new FileInfo(path) is { Exists: true } file && file.Length + entry.Length > maxBytes)
                {
                    File.Move(path, path + ".old", overwrite: true);
                }

                File.AppendAllText(path, entry);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // Once is enough to say so.
                if (!failed)
                {
                    StandardError.TryWriteLine($"The log cannot be written: {error.Message}");
                }

                // Stays set for the life of the object: later entries are still tried, but further
                // failures pass silently.
                failed = true;
            }
        }
    }
}
