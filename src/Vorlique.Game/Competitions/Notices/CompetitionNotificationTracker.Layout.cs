using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionNotificationTracker
{
    public static Node Build()
    {
        var row = new CompetitionNotificationTracker();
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
        return card;
    }
}
