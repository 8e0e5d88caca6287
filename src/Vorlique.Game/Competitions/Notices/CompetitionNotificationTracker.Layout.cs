using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public partial class CompetitionNotificationTracker
{
    public static Node Build() => Build(new CompetitionNotificationTracker(), line: null);

    /// <param name="line">Stands under the competition's name.</param>
    protected static Node Build(CompetitionNotificationTracker row, Node? line)
    {
        var card = row.BuildCard(
            Kit.Art(null, Fit.Cover, Theme.Gap).Square(112).Bind(out row.picture),
            out row.competitionName,
            out row.competitionTimeLeft,
            row.OnButtonClick,
            Kit.Emblem(Icons.Skip, 72, Theme.DeepLilac, Theme.PaleLilac).Named("Skip").As(out row.skipMarker));
        row.competitionName.Node.Restyled(Theme.SmallStrong).AtMostLines(2).Parent!.Holding(
            Kit.Text("Tap to check results", Theme.SmallStrong, Theme.DeepRose).AlignedLeft().As(out row.checkResultsText),
            Kit.Space(8),
            Kit.Bar(height: 16).Bind(out row.fill));
        if (line is not null)
        {
            row.competitionName.Node.Parent!.Holding(line);
            line.SiblingIndex = 1;
        }

        return card;
    }
}
