/*
 * Builds a rounded pill with a like icon and a number, and hands back the component through which
 * its owner sets that number later.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>A pill with the likes of one look.</summary>
public sealed class LikesTable : Component
{
    private Label likesCount = null!;

    public static Node Build(out LikesTable table)
    {
        table = new LikesTable();
        return Kit.Amount(Icons.Like, "0", Theme.Subheading, Theme.DeepRose).Bind(out table.likesCount)
            .Padded(Insets.Symmetric(24, 12))
            .FitContent()
            .Filled(Theme.White, Box.Round)
            .Shadowed()
            .With(new PopIn(fromScale: 0.3f))
            .With(table);
    }

    /// <summary>
    /// Takes a float so that a tween can call it directly with its in-between values; only the
    /// displayed text is rounded.
    /// </summary>
    public void Show(float likes) => likesCount.Text = Maths.RoundToInt(likes).ToString(CultureInfo.InvariantCulture);
}
