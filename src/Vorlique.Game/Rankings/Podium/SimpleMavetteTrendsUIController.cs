/*
 * Writes one standing into a set of labels and icons that has two layouts. `BuildPlate` makes the
 * one for a podium step and `BuildRow` the one for the list; both bind the same fields, so
 * `SetUIDetails` can fill either. It may be called repeatedly on the same nodes, and hides them
 * when there is no standing.
 */
using System.Globalization;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>The place, name and count of one row of a board: the plate on a step of the podium, or a line of the list.</summary>
public sealed class SimpleMavetteTrendsUIController : SimpleMavetteUIController
{
    public const float RowHeight = 112;

    private Label likesText = null!;
    private Image likesIcon = null!;
    private Label positionText = null!;
    private Box backgroundImage = null!;
    /// <summary>
    /// Bound by BuildRow alone. On a plate it stays null, as the figure above already shows the
    /// look.
    /// </summary>
    private Image? portrait;

    /// <summary>
    /// The background is bound to the name's box, not to the whole plate, which limits what
    /// SetSprite recolours.
    /// </summary>
    public static Node BuildPlate(Picture medal)
    {
        var plate = new SimpleMavetteTrendsUIController();
        var name = Kit.Row(Kit.PlayerName(Theme.Strong).Bind<Label>(out plate.nameText).Flexible())
            .Padded(Insets.Symmetric(16, 0))
            .Filled(Theme.White, Box.Round)
            .Bind(out plate.backgroundImage);
        return Kit.Column(
                6,
                Kit.Art(medal).Sized(160, 72).Holding(Kit.Text("", Theme.Subheading).Fill().Bind(out plate.positionText)),
                name.Sized(height: 56),
                plate.BuildCount())
            .Named("Plate")
            .With(plate);
    }

    /// <summary>
    /// Here the background is the whole row, so SetSprite reaches the position, the name and the
    /// count.
    /// </summary>
    public static Node BuildRow()
    {
        var row = new SimpleMavetteTrendsUIController();
        return Kit.Row(
                16,
                Kit.Text("", Theme.Subheading).OneLine().Bind(out row.positionText).Set(node => node.MinSize = new Vector2(88, 0)),
                Kit.Portrait(96).Bind<Image>(out row.portrait),
                Kit.PlayerName().AlignedLeft().Bind<Label>(out row.nameText).Flexible(),
                row.BuildCount())
            .Named("Standing")
            .Padded(new Insets(Left: 12, Right: 32))
            .Sized(height: RowHeight)
            .Filled(Theme.White, Theme.CardRadius)
            .Bind(out row.backgroundImage)
            .With(row);
    }

    /// <summary>Without a standing it hides.</summary>
    public void SetUIDetails(Standing? standing, LeaderboardType type)
    {
        Node.Active = standing is not null;
        // The pattern takes the record apart and fails on null, so below this point row and
        // position are set.
        if (standing is not var (row, position))
        {
            return;
        }

        DisplayName(row.IsLocalPlayer ? "YOU" : row.name);
        positionText.Text = position.ToString(CultureInfo.InvariantCulture);
        // The number and the icon both follow from the type, so they match what the board is
        // ordered by: likes with a like, wins with a star.
        likesText.Text = row.GetComparisonMetric(type).ToString(CultureInfo.InvariantCulture);
        likesIcon.Picture = type == LeaderboardType.AccruedLikes ? Icons.Like : Icons.GoldStar;
        SetSprite(row.IsLocalPlayer);
        if (portrait is not null)
        {
            var look = Loadout.FromIds(row.ids);
            portrait.Picture = ItemIcons.Portrait(look.Clothes, look.Background.Sprite!);
        }
    }

    /// <summary>
    /// Called for other players too, because a node that showed the local player may show someone
    /// else next and must get its light colours back.
    /// </summary>
    public void SetSprite(bool you)
    {
        backgroundImage.Color = you ? Theme.Ink : Theme.White;
        // Goes through the labels under the background's node, so on a plate the medal's number
        // and the count keep their colours.
        foreach (var label in backgroundImage.Node.FindAll<Label>())
        {
            label.Color = you ? Theme.PaleGold : Theme.Ink;
        }
    }

    private Node BuildCount() => Kit.Amount(Icons.Like).Bind(out likesText).Bind(out likesIcon);
}
