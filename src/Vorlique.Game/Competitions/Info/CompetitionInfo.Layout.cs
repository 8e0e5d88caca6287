using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionInfo
{
    /// <summary>The banner fills its parent, and is unseen until it is given a competition.</summary>
    public static Node Build(out CompetitionInfo banner)
    {
        banner = new CompetitionInfo();
        var card = Kit.Card(
            Kit.Art(null, Fit.Cover, Theme.Gap).Sized(height: 540).Bind(out Image picture),
            Kit.Title().AtMostLines(2).Bind(out Label name),
            Kit.Paragraph(out var description),
            Kit.Text("Which look will suit it best?", Theme.Strong, Theme.DeepRose));
        banner.competitionData = card.Add(new SetCompetitionData(name, description, picture) { InitializeWithCurrentCompetition = false });
        var slide = new AppearDisappear { AppearedPosition = new Vector2(0, 240), DisappearedPosition = new Vector2(0, -200) };
        return Kit.Layers(
                Kit.Backdrop().Solid(),
                card.Sized(936).FitHeight().At(Anchor.Center, 0, 80),
                Kit.MainButton("Let's vote", banner.OnNextButtonClicked, Icons.Heart)
                    .Set(button => button.Width = 560)
                    .At(Anchor.Bottom)
                    .With(slide, out banner.voteButtonAppearDisappear))
            .Named(nameof(CompetitionInfo))
            .Fill()
            .With(banner);
    }
}
