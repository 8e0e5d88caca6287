/*
 * Pins the arithmetic that turns likes into stars, rounds a score to full and half stars, and
 * turns stars into a percentage of players beaten. The methods under test are static, so no Player
 * is started.
 */
using Vorlique.Game.Competition;

namespace Vorlique.Game.Tests.Competition;

public sealed class StarTests
{
    /// <summary>
    /// With no likes on either side both methods give 2.5, but 0 of 5 gives 0. For 81 of 100 the
    /// share is 4.05 stars, which goes up to 5 or rounds to 4.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 2.5, 2.5)]
    [InlineData(0, 5, 0, 0)]
    [InlineData(1, 100, 1, 0)]
    [InlineData(1, 2, 3, 2)]
    [InlineData(3, 5, 3, 3)]
    [InlineData(10, 13, 4, 4)]
    [InlineData(81, 100, 5, 4)]
    public void AShareOfTheLikesBecomesStars(int likes, int total, float ceiled, float rounded)
    {
        Assert.Equal(ceiled, CompetitionStars.CalculatePlayerStarScoreCeiled(likes, total));
        Assert.Equal(rounded, CompetitionStars.CalculatePlayerStarScoreRounded(likes, total));
    }

    /// <summary>
    /// Results stay between 0 and 5: -1 becomes 0 and 7 becomes 5.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(2.2, 3, 2.5)]
    [InlineData(2.5, 3, 2.5)]
    [InlineData(7, 5, 5)]
    public void AScoreIsRoundedUpWithinTheRow(float score, float fulls, float halves) =>
        Assert.Equal((fulls, halves), (CompetitionStars.CeilToFulls(score), CompetitionStars.CeilToHalfs(score)));

    /// <summary>
    /// Level 12 expects the same row as level 0.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0, 18, 32, 52, 87, 98 })]
    [InlineData(1, new[] { 9, 31, 47, 68, 95, 99 })]
    [InlineData(5, new[] { 5, 25, 40, 61, 92, 99 })]
    [InlineData(12, new[] { 0, 18, 32, 52, 87, 98 })]
    public void EasyCompetitionsFlatterTheShareOfPlayersBeaten(int level, int[] percentByStars)
    {
        var shown = Enumerable.Range(0, 6)
            .Select(stars => BetterThanPercentage.AlterRatioByCompetitionLevel(BetterThanPercentage.FindPercentageRatio(stars), level))
            .Select(BetterThanPercentage.ToPercent);
        Assert.Equal(percentByStars, shown);
    }
}
