using System.Globalization;

namespace Vorlique.Tools;

/// <summary>Who a <see cref="Player"/> is and what she plays on.</summary>
public sealed record PlayerOptions
{
    /// <summary>Meets the game as on a new installation. Otherwise the consent screens and the tutorial are behind her.</summary>
    public bool FirstRun { get; init; }

    /// <summary>Whether starting waits for the loading screen to end.</summary>
    public bool WaitsForLoading { get; init; } = true;

    public bool StartsOffline { get; init; }

    /// <summary>Runs inside the game before it starts, at every start: the place to prepare preferences.</summary>
    public Action? BeforeStart { get; init; }

    /// <summary>The same seed and the same steps give the same game.</summary>
    public int? Seed { get; init; }

    public TimeZoneInfo TimeZone { get; init; } = TimeZoneInfo.Utc;

    public CultureInfo Culture { get; init; } = CultureInfo.InvariantCulture;

    /// <summary>The named settings of the build, such as addresses and keys.</summary>
    public Dictionary<string, string> Settings { get; init; } = [];

    /// <summary>Her device's files; by default a temporary folder that goes with her.</summary>
    public string? DataFolder { get; init; }

    /// <summary>By default the content that ships; see <see cref="ContentCopy"/>.</summary>
    public string ContentFolder { get; init; } = ContentCopy.Shipped;

    /// <summary>Runs as the real program does, with its workers.</summary>
    internal bool FullSpeed { get; init; }

    /// <summary>Runs each frame, inside the game.</summary>
    internal Action Frame { get; init; } = HeadlessGame.Frame;
}
