using Vorlique.Game.Competition;
using Vorlique.Game.Core;

namespace Vorlique.Game.Duels;

/// <summary>Judges a duel of two friends from the stored duel alone, so that both games come to the same result.</summary>
public static class FriendDuelVerdict
{
    /// <summary>A duel shown no more often than this counts as a tie.</summary>
    public const int ThresholdScoreCountToFakeFriendsTie = 2;

    private const long MillisecondsPerSeed = 100_000;
    private const int SpreadDivisor = 20;

    /// <summary>Gives both competitors the likes that they are shown with. These never tie, and add up to the total.</summary>
    public static DuelResult Of(CompetitionEntry duel, CompetitionUserData localUser, int shownTotal)
    {
        if (duel.sc <= ThresholdScoreCountToFakeFriendsTie || duel.usrs.TrueForAll(user => user.lc == 0))
        {
            duel.usrs.ForEach(user => user.lc = 1);
        }

        var (winner, spread) = duel.usrs[0].lc == duel.usrs[1].lc ? TossCoin(duel, shownTotal) : (duel.usrs.MaxBy(user => user.lc)!, 0);
        var total = duel.usrs.Sum(user => user.lc);
        winner.FakeLikes = Math.Max(winner.lc.Remap(0, total, 0, shownTotal) + spread, shownTotal / 2 + 1);
        duel.usrs.First(user => user != winner).FakeLikes = shownTotal - winner.FakeLikes;
        return new DuelResult(CompetitionStars.CalculatePlayerStarScoreCeiled(localUser.lc, total), localUser.FakeLikes, shownTotal)
        {
            Outcome = winner == localUser ? CompetitionOutcome.Win : CompetitionOutcome.Lose,
        };
    }

    private static (CompetitionUserData Winner, int Spread) TossCoin(CompetitionEntry duel, int shownTotal)
    {
        var shared = new Random((int)(duel.ts / MillisecondsPerSeed));
        return (duel.usrs[shared.Next(2)], shared.Next(1, Math.Max(1, shownTotal / SpreadDivisor)));
    }
}
