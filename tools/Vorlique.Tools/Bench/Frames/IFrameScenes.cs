namespace Vorlique.Tools;

/// <summary>One feature's scenes of ./dev bench frames. Every implementation in this assembly is timed.</summary>
internal interface IFrameScenes
{
    IEnumerable<FrameScene> Scenes { get; }
}

/// <summary>A screen whose frames are timed, once a fresh player has been brought to it.</summary>
internal sealed record FrameScene(string Name, Action<Player> Reach)
{
    /// <summary>Runs inside the game as part of every timed frame, to keep the scene moving.</summary>
    public Action? EachFrame { get; init; }

    /// <summary>The limit of the median frame, in floors.</summary>
    public double Floors { get; init; } = 2;

    /// <summary>The limit of the 99th percentile, as a multiple of the floor's own; none leaves it a note.</summary>
    public double? SlowFloors { get; init; }

    /// <summary>Makes the content to play with, in place of the shipped one.</summary>
    public Func<ContentCopy>? Content { get; init; }

    /// <summary>The limit of what a frame allocates on average.</summary>
    public int Bytes { get; init; } = 2048;
}
