using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;

namespace Vorlique.Backend;

/// <summary>How to run a backend. The defaults suit real players, apart from the missing <see cref="DataDirectory"/>.</summary>
public sealed record BackendOptions
{
    /// <summary>Where the database is kept; null keeps it in memory.</summary>
    public string? DataDirectory { get; init; }

    /// <summary>Takes the place of <see cref="DataDirectory"/>.</summary>
    public SharedDatabase? Database { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Carries out each request inside the call that sends it, with no thread of its own, so that runs repeat exactly.</summary>
    public bool Inline { get; init; }

    /// <summary>Makes user ids and coin tosses repeatable. Tokens and salts never come from it.</summary>
    public Random? Random { get; init; }

    public int PasswordRounds { get; init; } = 600_000;

    /// <summary>Null trusts the clients, as the backend inside a game does: neither these nor any <see cref="Pace"/> applies.</summary>
    public Quotas? Quotas { get; init; }

    public IReadOnlyList<Feature> ExtraFeatures { get; init; } = [];

    public IReadOnlyList<IActor> Actors { get; init; } = [];

    /// <summary>Another process may be serving this database: its clients' disconnect removals are not left-overs of a crash.</summary>
    public bool IsGuest { get; init; }

    public ILogger Log { get; init; } = NullLogger.Instance;

    /// <summary>For tests and headless tools: inline, seeded and with a cheap password hash.</summary>
    public static BackendOptions Repeatable(TimeProvider time, int seed, string? dataDirectory = null) =>
        new() { DataDirectory = dataDirectory, Time = time, Inline = true, Random = new Random(seed), PasswordRounds = 1 };
}
