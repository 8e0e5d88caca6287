namespace Vorlique.Game.Publisher;

/// <summary>An invisible corner that counts the taps it gets in a row. It takes none of them from what lies beneath.</summary>
public sealed class ActionButton : Component
{
    // It lies in the margin above the top bar's counters.
    private const float Width = 120;
    private const float Height = 22;

    public static int actions_couted { get; private set; }

    public static Node Build() => new Node(nameof(ActionButton)).At(Anchor.TopRight).Sized(Width, Height).With(new ActionButton());

    public static void Reset() => actions_couted = 0;

    protected override void OnFrame()
    {
        if (Pointer.WentDown)
        {
            actions_couted = Node.WorldRect.Contains(Pointer.Position) ? actions_couted + 1 : 0;
        }
    }
}
