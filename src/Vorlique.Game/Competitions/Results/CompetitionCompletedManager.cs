using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The results scene. The entry stays open, and can be looked at again, until the player leaves the success popup.</summary>
public sealed partial class CompetitionCompletedManager : Component
{
    private const float StarsDelay = 0.5f;
    private const float SecondsPerStar = 0.7f;
    private const float NewComerIncrement = 0.5f;
    private const int StarsWorthConfetti = 3;

    private SimpleMavetteController look = null!;
    private Animator film = null!;
    private StarScorePanel starScorePanel = null!;
    private CompetitionButtonGroupView successButton = null!;
    private ParticleEmitter successAnimation = null!;
    private Showing? showing;

    /// <summary>The ended entry to show; set before the scene loads.</summary>
    public static CompetitionEntrySaveData? CurrentEntrySaveData { get; set; }

    public static float CalculateNewComerIncrement() => TutorialState.IsTutorialActive() ? NewComerIncrement : 0;

    public static float CalculateLevelIncrement() =>
        (float)PlayerLevelSystem.CurrentPlayerLevel.LevelID / PlayerLevelSystem.GetLevelCount();

    public float GetLocalPlayerStarScore() => showing?.Result.StarScore ?? 0;

    public void OnQuitButtonClicked() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);

    public void OpenCompetitionSuccessPopup()
    {
        if (showing is not var (competition, entry, localUser, result))
        {
            return;
        }

        var stars = result.StarScore;
        var rewards = competition.Rewards.ConvertAll(reward => competition.DoubleRewards(entry) ? reward.Doubled() : reward);
        var won = rewards.FindAll(reward => stars >= reward.TargetStars - 0.5f);
        successButton.ClearButtonClickActions();
        successButton.Disappear();
        BaseScene.Instance?.OpenPopup<CompetitionCompletedSuccessPopup>(
            PopupNames.COMPETITION_COMPLETED_SUCCESS_POPUP_NAME,
            popup =>
            {
                popup.SetStarsScore(stars, competition.StarsHighScore, StarsDelay, SecondsPerStar);
                popup.SetReward(won, rewards.Except(won), stars, StarsDelay, SecondsPerStar);
                popup.SetBetterThan(
                    BetterThanPercentage.AlterRatioByCompetitionLevel(BetterThanPercentage.FindPercentageRatio(stars), competition.Level));
                popup.ActionOnClick = () =>
                {
                    competition.SubmitCompetitionOutcome(result.Outcome, entry, localUser, stars, won, result.ShownLikes);
                    TutorialState.IncreaseTutorialStatusAfterCompletedCompetition(competition.Name);
                };
            },
            closeOnBackgroundClick: false);
    }

    protected override void OnFirstFrame()
    {
        var (competition, entry) = (CompetitionObject.Current, CurrentEntrySaveData);
        if (LocalCompetitor.FindOrLeave(entry?.loadedCompetitionEntry) is not { } localUser || competition is null || entry is null)
        {
            entry?.Reset();
            competition?.SaveData();
            return;
        }

        var result = DuelResult.Of(entry.loadedCompetitionEntry, localUser, competition);
        showing = new Showing(competition, entry, localUser, result);
        look.Setup(localUser);
        successButton.AddOnButtonClickAction(starScorePanel.NextButtonPressed);
        successButton.Appear();
        starScorePanel.StartAnimation(competition.Name, result);
        film.Play(Film);
    }

    protected override void OnDisable() => CurrentEntrySaveData = null;

    private void ReactToStars()
    {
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

    private sealed record Showing(
        CompetitionObject Competition,
        CompetitionEntrySaveData Entry,
        CompetitionUserData LocalUser,
        DuelResult Result);
}
