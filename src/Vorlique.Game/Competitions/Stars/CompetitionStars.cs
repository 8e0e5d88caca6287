/*
 * Keeps a row of stars in step with one number. UpdateStarScore jumps or tweens to a score, and
 * each step goes through ShowScore, which stores it and deals it out among the stars. The static
 * methods turn likes into scores and do not touch the row.
 */
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

/// <summary>The row of five stars that shows a score, and the arithmetic of such scores.</summary>
public sealed class CompetitionStars : SingleTweenEffect
{
    public const int MaxStars = Limits.StarsPerResult;

    /// <summary>
    /// Half of the five stars, given when a duel has no likes at all, so that nothing is divided by
    /// zero.
    /// </summary>
    private const float ScoreWithoutLikes = 2.5f;

    private readonly CompetitionStar[] stars = new CompetitionStar[MaxStars];

    public bool InTransition => Active;

    public Ease EaseType { get; set; } = Ease.InOutSine;

    /// <summary>The score that the row shows at this moment.</summary>
    public float CurrentStarScore { get; private set; }

    public static Node Build(out CompetitionStars row, float starSize, float spacing = 0)
    {
        row = new CompetitionStars();
        var node = Kit.Row(spacing).Named("Stars");
        for (var i = 0; i < MaxStars; i++)
        {
            node.AddChild(CompetitionStar.Build(out row.stars[i], starSize));
        }

        return node.With(row);
    }

    /// <summary>
    /// 2.2 gives 3, and 5.2 is held at 5.
    /// </summary>
    public static float CeilToFulls(float starScore, int maxStars = MaxStars) => Math.Clamp(MathF.Ceiling(starScore), 0, maxStars);

    /// <summary>
    /// Rounds up on a scale of twice the stars and halves the result: 2.2 becomes 4.4, then 5, then
    /// 2.5.
    /// </summary>
    public static float CeilToHalfs(float starScore, int maxStars = MaxStars) => CeilToFulls(2 * starScore, 2 * maxStars) / 2;

    // Multiplying first keeps an exact share exact: 3 likes of 5 are three stars, not a hair more.
    public static float CalculatePlayerStarScoreWithoutRounding(int likesCount, int totalLikesCount) =>
        totalLikesCount == 0 ? ScoreWithoutLikes : (float)likesCount * MaxStars / totalLikesCount;

    public static float CalculatePlayerStarScoreCeiled(int likesCount, int totalLikesCount) =>
        totalLikesCount == 0 ? ScoreWithoutLikes : CeilToFulls(CalculatePlayerStarScoreWithoutRounding(likesCount, totalLikesCount));

    /// <summary>
    /// Goes to the nearest whole star, unlike the ceiled version: 1 like of 4 is 1.25, so 1 here
    /// and 2 there. When there are no likes, both give 2.5 unrounded.
    /// </summary>
    public static float CalculatePlayerStarScoreRounded(int likesCount, int totalLikesCount) =>
        totalLikesCount == 0 ? ScoreWithoutLikes : Maths.RoundToInt(CalculatePlayerStarScoreWithoutRounding(likesCount, totalLikesCount));

    /// <summary>Runs from the score shown now to another; a duration of 0 jumps there.</summary>
    public void UpdateStarScore(
        float targetStarScore,
        float totalDuration = 0,
        bool shouldSpawnStarParticles = false,
        bool shouldSpawnLevelUpParticles = false,
        bool shouldPlaySound = false)
    {
        // Stops a running tween, or it would go on writing its own scores over the new one.
        Cancel();
        foreach (var star in stars)
        {
            star.CanSpawnStarParticleEffect = shouldSpawnStarParticles;
            star.CanSpawnLevelupEffect = shouldSpawnLevelUpParticles;
            star.CanPlaySounds = shouldPlaySound;
        }

        if (totalDuration > 0)
        {
            // Starts from the score now shown, so a run that was cut short goes on without a jump.
            Play(Tween.Value(Node, CurrentStarScore, targetStarScore, totalDuration, ShowScore)).Eased(EaseType);
        }
        else
        {
            ShowScore(targetStarScore);
        }
    }

    public void ResetStars() => UpdateStarScore(0);

    public void SetSeeThroughStars(float seeThroughStarScore)
    {
        foreach (var star in stars.Take((int)CeilToFulls(seeThroughStarScore)))
        {
            star.SetSeeThrough();
        }
    }

    public void Show() => Array.ForEach(stars, star => star.Node.Active = true);

    public void Hide() => Array.ForEach(stars, star => star.Node.Active = false);

    private void ShowScore(float score)
    {
        CurrentStarScore = score;
        for (var i = 0; i < MaxStars; i++)
        {
            // Star i takes what is left after i full ones: 2.5 gives 2.5, 1.5, 0.5, -0.5 and -1.5,
            // which SetFill turns into 1, 1, 0.5, 0 and 0.
            stars[i].SetFill(score - i);
        }
    }
}
