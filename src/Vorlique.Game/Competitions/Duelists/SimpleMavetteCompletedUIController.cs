/*
 * Adds a likes pill and a crown to the shared name tag, both built hidden. SetLikesCount runs the
 * number up, while the two exposed nodes let the scene decide when each part appears.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The tag of a look in a finished friend duel. The scene reveals its likes and the winner's crown.</summary>
public sealed class SimpleMavetteCompletedUIController : DuelistPanel
{
    private LikesTable regularTable = null!;
    private Node winAnimation = null!;

    public Node RegularTable => regularTable.Node;

    public Node WinAnimation => winAnimation;

    public static Node Build(bool isLocal)
    {
        var panel = new SimpleMavetteCompletedUIController();
        var likes = LikesTable.Build(out panel.regularTable).CenteredOn(Anchor.Bottom, 0, -52);
        var crown = Kit.Emblem(Icons.Crown, 88, Theme.Ink, Theme.Gold)
            .Named("Winner")
            .Bordered(Theme.White, 6)
            .With(new PopIn(fromScale: 0.3f))
            .CenteredOn(Anchor.Right, 28);
        return panel.BuildTag(isLocal, likes.Hidden(), crown.Hidden().As(out panel.winAnimation));
    }

    public void SetLikesCount(float animationDuration, float initialDelay, int likesCount)
    {
        // Hiding the pill and showing 0 lets a repeated call start over. This method does not show
        // the pill again; that is left to whoever holds RegularTable.
        RegularTable.Active = false;
        regularTable.Show(0);
        // The tween is given the panel's own node, not that of the pill, which has just been made
        // inactive.
        Tween.Value(Node, 0, likesCount, animationDuration, regularTable.Show).After(initialDelay).Eased(Ease.OutQuad);
    }
}
