namespace Vorlique.Engine;

/// <summary>One touch, from the button going down to its release. Positions are stage units from the lower left corner.</summary>
public sealed class Press(Vector2 start)
{
    public Vector2 Start { get; } = start;
    public Vector2 Position { get; internal set; } = start;

    /// <summary>2 for the second press of a double click, and so on.</summary>
    public int Count { get; internal init; } = 1;

    /// <summary>The movement since the last drag event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Units a second, smoothed over the last frames.</summary>
    public Vector2 Velocity { get; internal set; }

    /// <summary>Clear it so that the release does not click. A drag clears it too.</summary>
    public bool CanClick { get; set; } = true;
}
