using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Covers the voting scene to introduce the competition whose looks come next, until the player is ready.</summary>
public sealed class CompetitionInfo : SingleTweenEffect
{
    private const float InitialDelay = 0.25f;
    private const float FadeSeconds = 0.5f;

    private SetCompetitionData competitionData = null!;
    private AppearDisappear voteButtonAppearDisappear = null!;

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

    public void Appear() => Show(true);

    public void Disappear()
    {
        Show(false);
        voteButtonAppearDisappear.SetDisappeared();
    }

    public void SetCompetitionData(CompetitionObject competition)
    {
        Appear();
        voteButtonAppearDisappear.Appear();
        competitionData.SetData(competition);
    }

    /// <summary>The looks behind can be tapped at once, before the fade has begun.</summary>
    public void FadeOut()
    {
        Node.IgnoresPointer = true;
        Play(Node.FadeTo(0, FadeSeconds)).After(InitialDelay).Eased(Ease.InOutSine);
        voteButtonAppearDisappear.Disappear();
    }

    public void OnNextButtonClicked() => FadeOut();

    protected override void OnWake() => Disappear();

    private void Show(bool shown)
    {
        Cancel();
        (Node.Opacity, Node.IgnoresPointer) = (shown ? 1 : 0, !shown);
    }
}
