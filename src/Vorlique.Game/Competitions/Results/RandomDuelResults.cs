/*
 * Shows a random duel's result in two acts on one stage node. Build makes the stage and the film
 * that moves it; Present fills the look, queues the star panel behind a delay and starts the film
 * at once. ReactToStars goes to BuildAround as a callback and picks the win or lose reaction from
 * the score.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The results of a duel against a random opponent: a short film of the player's look, and then her score.</summary>
public sealed class RandomDuelResults : CompetitionCompletedManager
{
    private const string Film = nameof(Film);
    private const float CloseUp = 2;
    /// <summary>
    /// Longer than the film's 3.8 seconds, so the count does not begin before the camera has drawn
    /// back.
    /// </summary>
    private const float StarsAnimationResumeDelay = 4;
    private const int StarsWorthConfetti = 3;

    private SimpleMavetteController look = null!;
    private Animator film = null!;

    public static Node Build()
    {
        var scene = new RandomDuelResults();
        var stage = SimpleMavetteController.Build(out scene.look).Fill();
        // Keeps the look clear of the top bar and the panel. It must follow
        // SimpleMavetteController.Build, which sets scene.look.
        scene.look.Stage.Margin = new Insets(Top: TopBar.TopBarHeight, Bottom: StarScorePanel.Height);
        return scene.BuildAround(stage, scene.ReactToStars).With(scene.BuildFilm(stage), out scene.film);
    }

    protected override DuelResult Present(CompetitionEntrySaveData entry, CompetitionUserData localUser, CompetitionObject competition)
    {
        var result = DuelResult.Of(entry, localUser, competition);
        look.Setup(localUser);
        starScorePanel.StartAnimation(competition.Name, result, StarsAnimationResumeDelay);
        film.Play(Film);
        return result;
    }

    /// <summary>The camera climbs from her shoes to her face, and has drawn back by the time the likes are counted.</summary>
    private Animator BuildFilm(Node stage) => new(
        new Clip(Film, 3.8f)
            .Track(height => stage.Pivot = stage.Pivot with { Y = height }, (0.3f, 0.2f), (2.6f, 0.92f))
            .Track(zoom => stage.Scale = new Vector2(zoom), (0, CloseUp), (2.9f, CloseUp), (3.8f, 1))
            .Mark(2.9f, () => starScorePanel.Play(Sound.CompetitionMavettePanel)));

    private void ReactToStars()
    {
        // No star plays the loss and leaves early; 1 or 2 play the win without confetti, and 3 or
        // more add the burst and its sound.
        if (GetLocalPlayerStarScore() == 0)
        {
            look.PlayLose();
            return;
        }

        look.PlayWin();
        look.LocalPlayerWinAnimation.Active = true;
        if (GetLocalPlayerStarScore() >= StarsWorthConfetti)
        {
            successAnimation.Burst(90);
            starScorePanel.Play(Sound.CompetitionMavetteWin);
        }
    }
}
