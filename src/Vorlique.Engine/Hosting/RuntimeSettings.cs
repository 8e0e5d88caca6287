using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;

namespace Vorlique.Engine;

/// <summary>Everything that the engine takes from the program that hosts it.</summary>
public sealed record RuntimeSettings
{
    public required string ContentFolder { get; init; }
    public required string DataFolder { get; init; }
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Seeds <see cref="Dice"/>; none gives a different game each run.</summary>
    public int? Seed { get; init; }

    /// <summary>Whether slow pictures may come late, from other threads. Without it every frame is complete, and a run repeats.</summary>
    public bool UsesWorkers { get; init; }

    public ILogger Logger { get; init; } = NullLogger.Instance;
    public Func<string> ReadClipboard { get; init; } = () => "";
    public Action<string> WriteClipboard { get; init; } = _ => { };
    public Action<Uri> OpenUrl { get; init; } = _ => { };
}
