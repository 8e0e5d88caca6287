using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The tag of a look in a finished friend duel, with a count of its likes beside it.</summary>
public sealed class SimpleMavetteCompletedUIController : DuelistPanel
{
    private Node regularTable = null!;
    private Label likesText = null!;

    /// <summary>The likes, hidden until the scene has revealed them.</summary>
    public Node RegularTable => regularTable;

    public static Node Build(bool isLocal)
    {
        var panel = new SimpleMavetteCompletedUIController();
        var likes = Kit.Amount(Icons.Like, "0", Theme.Subheading, Theme.DeepRose).Bind(out panel.likesText)
            .Padded(Insets.Symmetric(24, 12))
            .FitContent()
            .Filled(Theme.White, Box.Round)
            .Shadowed()
            .With(new PopIn(fromScale: 0.3f))
            .At(Anchor.Right, 16)
            .Set(node => node.Pivot = Anchor.Left);
        return panel.BuildTag(isLocal, likes.Hidden().As(out panel.regularTable));
    }

    public void SetLikesCount(float animationDuration, float initialDelay, int likesCount)
    {
        regularTable.Active = false;
        ShowLikes(0);
        Tween.Value(Node, 0, likesCount, animationDuration, ShowLikes).After(initialDelay).Eased(Ease.OutQuad);
    }

    private void ShowLikes(float likes) => likesText.Text = Maths.RoundToInt(likes).ToString(CultureInfo.InvariantCulture);
}
