using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The tag of a look about to be entered. It can offer to draw another opponent.</summary>
public sealed class SimpleMavetteEnteredUIController : DuelistPanel
{
    public static Node Build(bool isLocal, Action? onRerollButtonClick = null) => new SimpleMavetteEnteredUIController().BuildTag(
        isLocal,
        onRerollButtonClick is null ? null : Kit.IconButton("Reroll", Icons.Refresh, onRerollButtonClick).CenteredOn(Anchor.Right, 56));
}
