namespace Vorlique.Game.Publisher;

/// <summary>An invisible corner that counts the taps it gets in a row. It takes none of them from what lies beneath.</summary>
public sealed class ActionButton : Component
{
    private const float Width = 480;
    private const float Height = 144;

    // The top bar's counters keep this far from the screen's edges.
    private const float Rim = 22;

    public static int actions_couted { get; private set; }

    public static Node Build() => new Node(nameof(ActionButton)).With(new ActionButton());

    public static void Reset() => actions_couted = 0;

    /// <summary>The rim around the counters, and all that a larger window shows beyond it.</summary>
    public static bool Covers(Vector2 point) => Screen.Size - point is { X: <= Width, Y: <= Rim } or { X: <= Rim, Y: <= Height };

    protected override void OnFrame()
    {
        if (Pointer.WentDown)
        {
            actions_couted = Covers(Pointer.Position) ? actions_couted + 1 : 0;
        }
    }
}
