namespace Vorlique.Game.Ui;

/// <summary>One rule of a swipe detector. Distances are fractions of the screen's width.</summary>
public sealed record OnSwipeSettings(Direction SwipeDirection, Action? OnSwipe)
{
    public float PercentageScreenSwipeThreshold { get; init; } = 0.5f;

    /// <summary>The most seconds from finger down to finger up.</summary>
    public float TimeThreshold { get; init; } = 0.3f;

    /// <summary>The edge along which the swipe must start; none accepts any start.</summary>
    public Side SideOfScreen { get; init; } = Side.None;

    public float PercentOfScreenSideActive { get; init; } = 0.15f;

    public IReadOnlyList<Node> ExcludedAreas { get; init; } = [];

    public bool Matches(Vector2 start, Vector2 end, float seconds) =>
        seconds <= TimeThreshold
        && Travelled(end - start) > PercentageScreenSwipeThreshold * Screen.Width
        && DistanceFromSide(start) <= PercentOfScreenSideActive * Screen.Width
        && !ExcludedAreas.Any(area => area.WorldRect.Contains(start));

    public void RaiseEvent() => OnSwipe?.Invoke();

    private float Travelled(Vector2 moved) => SwipeDirection switch
    {
        Direction.Up => moved.Y,
        Direction.Down => -moved.Y,
        Direction.Left => -moved.X,
        Direction.Right => moved.X,
        _ => 0,
    };

    private float DistanceFromSide(Vector2 point) => SideOfScreen switch
    {
        Side.Top => Screen.Height - point.Y,
        Side.Bottom => point.Y,
        Side.Left => point.X,
        Side.Right => Screen.Width - point.X,
        _ => 0,
    };
}
