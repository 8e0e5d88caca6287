using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionCompletedManager
{
    private const string FaceOff = nameof(FaceOff);
    private const string Finale = nameof(Finale);

    public static Node Build()
    {
        var scene = new CompetitionCompletedManager();
        var buttons = CompetitionButtonGroupView.Build(out scene.successButton, scene.OnQuitButtonClicked);
        var score = StarScorePanel.Build(
            out scene.starScorePanel, scene.successButton.Button.Node, scene.OpenCompetitionSuccessPopup, scene.TakeTheStage);
        return StandardScene.Build(
                SceneParts.TopBar,
                DuelStage.Build(out scene.stage, SimpleMavetteCompletedUIController.Build, StarScorePanel.Height),
                Kit.Confetti().Sized(600).CenteredOn(Anchor.Center).Bind(out scene.successAnimation),
                score,
                buttons)
            .With(scene.BuildFilm(), out scene.film)
            .With(scene);
    }

    /// <summary>The player stands alone until her opponent pushes in, and again once the opponent has left.</summary>
    private Animator BuildFilm() => new(
        new Clip(FaceOff, 1.8f)
            .Track(split => stage.Split = split, (1.2f, 0), (1.8f, 1))
            .Mark(1.2f, () => starScorePanel.Play(Sound.CompetitionMavettePanel)),
        new Clip(Finale, 0.6f)
            .Track(split => stage.Split = split, (0, 1), (0.6f, 0))
            .Mark(0.6f, () => OwnTag.RegularTable.Active = true));
}
