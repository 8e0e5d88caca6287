namespace Vorlique.Game.Tutorial;

/// <summary>What to tell the player, if anything, and the control that the finger taps meanwhile.</summary>
public sealed record Cue(string Text, Node? Target)
{
    /// <summary>Puts the bubble under the control, where above it would cover what it talks about.</summary>
    public bool Below { get; init; }

    /// <summary>The group that the bubble keeps clear of, where that is more than the control.</summary>
    public Node? Around { get; init; }

    /// <summary>What the bubble stays to the left of, wrapping its text if need be.</summary>
    public Node? LeftOf { get; init; }

    /// <summary>Lays the finger to the left of the control, where it would else cover others.</summary>
    public bool FromLeft { get; init; }

    /// <summary>A remark about a node, which gets no finger and need not be tappable.</summary>
    public bool IsRemark { get; init; }
}
