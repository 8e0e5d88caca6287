/*
 * Builds the card of an entry's row and hands its parts to the tracker's fields through out
 * parameters, which the tracker's setup and updates then write to.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public partial class CompetitionNotificationTracker
{
    public static Node Build() => Build(new CompetitionNotificationTracker(), line: null);

    /// <param name="line">Stands under the competition's name.</param>
    protected static Node Build(CompetitionNotificationTracker row, Node? line)
    {
        var card = row.BuildCard(
            Kit.Art(null, Fit.Cover, 16).Square(IconSize).Bind(out row.picture),
            out row.competitionName,
            out row.competitionTimeLeft,
            row.OnButtonClick,
            Kit.Emblem(Icons.Skip, 64, Theme.DeepLilac, Theme.PaleLilac).Named("Skip").As(out row.skipMarker));
        // The name's parent is the column to extend, so BuildCard has to have set competitionName
        // first.
        row.competitionName.Node.Parent!.Holding(
            Kit.Text("Tap to check results", Theme.SmallStrong, Theme.DeepRose).AlignedLeft().As(out row.checkResultsText),
            Kit.Bar(height: 8).Bind(out row.fill));
        if (line is not null)
        {
            row.competitionName.Node.Parent!.Holding(line);
            // Index 1 is second place, which lifts the line above the results text and the bar.
            line.SiblingIndex = 1;
        }

        return card;
    }
}
