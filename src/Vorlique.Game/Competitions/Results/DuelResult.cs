using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>How a finished duel went, in the numbers that the player is shown.</summary>
public sealed record DuelResult(float StarScore, int ShownLikes, int ShownTotal)
{
    /// <summary>A duel shown no more often than this has not had a fair chance of a like.</summary>
    public const int ThresholdUntilFakingVoteTie = 2;

    private const int LikesInFakedTie = 3;
    private const int SpreadDivisor = 30;
    private const int TutorialDivisor = 10;

    /// <summary>A duel against a random opponent is never lost: what it earns depends on its stars alone.</summary>
    public CompetitionOutcome Outcome { get; init; } = CompetitionOutcome.Win;

    /// <summary>Judges a random duel. What chance decides is drawn once and saved, so a second look gives the same result.</summary>
    public static DuelResult Of(CompetitionEntrySaveData entry, CompetitionUserData localUser, CompetitionObject competition)
    {
        var duel = entry.loadedCompetitionEntry;
        var shownTotal = CompetitionLevelFakeVoteSettings.FakeVotes[competition.Level - 1];
        var divisor = competition.IsFaked ? TutorialDivisor : 1;
        if (entry.shownLikes < 0)
        {
            SettleLikes(duel, localUser, competition);
            var shown = localUser.lc.Remap(0, duel.usrs.Sum(user => user.Likes), 0, shownTotal);
            entry.shownLikes = Spread(shown, shownTotal, duel, localUser) / divisor;
            competition.SaveData();
        }

        localUser.FakeLikes = entry.shownLikes;
        var stars = CompetitionStars.CalculatePlayerStarScoreCeiled(localUser.Likes, duel.usrs.Sum(user => user.Likes));
        return new DuelResult(stars, entry.shownLikes, shownTotal / divisor);
    }

    /// <summary>
    /// Moves the likes of whoever entered a random duel off their round figure, the same everywhere, but leaves them well within their
    /// star: exactly four fifths would look like a fifth star to her.
    /// </summary>
    public static int Spread(int likes, int shownTotal, CompetitionEntry duel, CompetitionUserData competitor)
    {
        var (star, margin) = (shownTotal / CompetitionStars.MaxStars, shownTotal / SpreadDivisor);
        var stars = (int)CompetitionStars.CalculatePlayerStarScoreCeiled(likes, shownTotal);
        return likes == shownTotal || competitor.UID != duel.uid
            ? likes
            : likes.Randomize(
                margin, Math.Max(0, (stars - 1) * star + margin), Math.Max(0, stars * star - margin), new Random((int)duel.ts));
    }

    /// <summary>Breaks a tie in the player's favour, and makes up likes for a duel that the voters passed by.</summary>
    private static void SettleLikes(CompetitionEntry duel, CompetitionUserData localUser, CompetitionObject competition)
    {
        var competitors = duel.usrs.FindAll(user => user != localUser);
        var tied = localUser.lc == competitors.Max(user => user.lc);
        if (localUser.lc > 0)
        {
            localUser.lc += tied ? 1 : 0;
        }
        else if (duel.sc <= ThresholdUntilFakingVoteTie)
        {
            duel.usrs.ForEach(user => user.lc = LikesInFakedTie);
        }
        else if (tied)
        {
            localUser.lc = Dice.Range(competition.MinimumAddedLikes, competition.MaximumAddedLikes);
            competitors.ForEach(user => user.lc = Dice.Range(0, localUser.lc));
        }
    }
}
