/*
 * Assembles the results scene for one look: the stage fills it, with confetti, score panel and
 * buttons layered over it. The film is an animator that moves and zooms the same stage node, and
 * its mark at 2.9 seconds starts the score panel as the camera begins to draw back.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionCompletedManager
{
    private const string Film = nameof(Film);
    private const float CloseUp = 2;

    public static Node Build()
    {
        var scene = new CompetitionCompletedManager();
        var stage = SimpleMavetteController.Build(out scene.look).Fill();
        // The top bar and the score panel lie over the stage, so the margin keeps the look clear
        // of both.
        scene.look.Stage.Margin = new Insets(Top: TopBar.TopBarHeight, Bottom: StarScorePanel.Height);
        // Built before the score panel, which takes the node of the Next button bound here.
        var buttons = CompetitionButtonGroupView.Build(out scene.successButton, scene.OnQuitButtonClicked);
        var score = StarScorePanel.Build(
            out scene.starScorePanel, scene.successButton.Button.Node, scene.OpenCompetitionSuccessPopup, scene.ReactToStars);
        return StandardScene.Build(
                SceneParts.TopBar,
                stage,
                Kit.Confetti().Sized(600).CenteredOn(Anchor.Center).Bind(out scene.successAnimation),
                score,
                buttons)
            .With(scene.BuildFilm(stage), out scene.film)
            .With(scene);
    }

    /// <summary>The camera climbs from her shoes to her face, and has drawn back by the time the likes are counted.</summary>
    private Animator BuildFilm(Node stage) => new(
        new Clip(Film, 3.8f)
            .Track(height => stage.Pivot = stage.Pivot with { Y = height }, (0.3f, 0.2f), (2.6f, 0.92f))
            .Track(zoom => stage.Scale = new Vector2(zoom), (0, CloseUp), (2.9f, CloseUp), (3.8f, 1))
            .Mark(2.9f, () => starScorePanel.Play(Sound.CompetitionMavettePanel)));
}
