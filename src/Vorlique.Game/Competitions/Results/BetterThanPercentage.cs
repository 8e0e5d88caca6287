namespace Vorlique.Game.Competition;

/// <summary>The share of players that a score is said to beat, from a fixed distribution of scores.</summary>
public static class BetterThanPercentage
{
    private const float UnflatteredLevel = 10;

    /// <summary>How many players score 0, 1, 2, 3, 4 and 5 stars.</summary>
    private static readonly int[] PlayersByStars = [400, 300, 450, 800, 250, 50];

    private static readonly Curve ShareBelow = Curve.Linear(
        [.. PlayersByStars.Select((_, stars) => ((float)stars, PlayersByStars.Take(stars).Sum() / (float)PlayersByStars.Sum()))]);

    public static float FindPercentageRatio(float starScore) => ShareBelow.Evaluate(starScore);

    /// <summary>The easier the competition, the more the share is flattered.</summary>
    public static float AlterRatioByCompetitionLevel(float ratio, int competitionLevel) => competitionLevel <= 0
        ? ratio
        : Maths.Lerp((1.1f - MathF.Pow(1 - ratio, 1.5f)) / 1.1f, ratio, competitionLevel / UnflatteredLevel);

    /// <summary>Nobody is better than everybody.</summary>
    public static int ToPercent(float ratio) => Math.Clamp((int)MathF.Ceiling(ratio * 100), 0, 99);
}
