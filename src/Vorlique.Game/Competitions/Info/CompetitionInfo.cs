using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Covers the voting scene to introduce the competition whose looks come next, until the player is ready.</summary>
public sealed partial class CompetitionInfo : SingleTweenEffect
{
    private const float InitialDelay = 0.25f;
    private const float FadeSeconds = 0.5f;

    private SetCompetitionData competitionData = null!;
    private AppearDisappear voteButtonAppearDisappear = null!;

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
