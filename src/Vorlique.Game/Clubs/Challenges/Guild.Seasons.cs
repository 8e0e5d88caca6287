/*
 * Works out how full a season is, from 0 to 1, and which difficulties earned a given part of it.
 */
namespace Vorlique.Game.Clubs;

public sealed partial class Guild
{
    public const int ChallengesPerSeason = 5;

    public float CalculateCurrentSeasonProgress() => ProgressOf(currentSeasonChallenges);

    public float CalculatePrevSeasonProgress() => ProgressOf(prevSeasonChallenges);

    /// <summary>How far the season stood before the running challenge.</summary>
    public float CalculateCurrentSeasonProgressIgnoreCurrent() =>
        ProgressOf(currentSeasonChallenges.Where(challenge => challenge != RunningChallenge));

    /// <summary>The difficulties of the challenges that took the season up to a threshold.</summary>
    public List<ChallengeDifficulty> GetChallengeDifficulties(float threshold) => DifficultiesOf(currentSeasonChallenges, threshold);

    public List<ChallengeDifficulty> GetPrevChallengeDifficulties(float threshold) => DifficultiesOf(prevSeasonChallenges, threshold);

    /// <summary>
    /// Divides by five however many weeks have run, so two full weeks give 0.4.
    /// </summary>
    private static float ProgressOf(IEnumerable<GuildChallenge> season) =>
        season.Sum(challenge => challenge.GetChallengeProgress()) / ChallengesPerSeason;

    private static List<ChallengeDifficulty> DifficultiesOf(List<GuildChallenge> season, float threshold)
    {
        var chosen = season.FindAll(challenge => challenge.challengeDifficulty != ChallengeDifficulty.notSelected);
        // Tests the progress before each challenge, so the one that crosses the threshold is
        // included. For 0.4 and full weeks the tests see 0, 0.2 and 0.4, which takes two. An
        // unreached threshold takes them all.
        var counted = chosen.TakeWhile((_, index) => ProgressOf(chosen.Take(index)) < threshold);
        return [.. counted.Select(challenge => challenge.challengeDifficulty)];
    }
}
