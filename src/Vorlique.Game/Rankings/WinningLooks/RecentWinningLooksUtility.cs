using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Rankings;

/// <summary>Reads the looks of a competition's latest ended duels, keeps them for a while, and picks the winners among them.</summary>
public static class RecentWinningLooksUtility
{
    private const int DuelsToRead = 25;
    private const int FewestLooks = 6;
    private const int MaxSwipableLooks = 10;
    private const int MinimumShowCount = 2;

    private static readonly Dictionary<int, (List<RecentWinningLooksUserData> Looks, long RefreshTime)> loadedUsers = [];

    public static bool CanShowForCompetition(CompetitionObject competition) => loadedUsers.ContainsKey(competition.Id);

    public static bool ShouldRefreshLoadedUsers(CompetitionObject competition) =>
        !loadedUsers.TryGetValue(competition.Id, out var loaded)
        || MultiplayerController.ServerTime < loaded.RefreshTime
        || MultiplayerController.ServerTime >= loaded.RefreshTime + MultiplayerSettings.CompetitionRecentlyWinningLooksListRefreshCooldown;

    /// <summary>A read that fails or finds too few looks leaves whatever was loaded before.</summary>
    public static async Task LoadRecentWinningLooks(CompetitionObject competition)
    {
        if (!ShouldRefreshLoadedUsers(competition))
        {
            return;
        }

        var duels = await ReadLatest(competition, DuelsToRead);
        var looks = ExtractCompetitionUsersFromEntries(duels);
        if (looks.Count < FewestLooks && duels.Count >= DuelsToRead)
        {
            // A few strangers can end as many duels that nobody has voted on.
            looks = ExtractCompetitionUsersFromEntries(await ReadLatest(competition, Competitions.FurthestLook));
        }

        if (looks.Count >= FewestLooks)
        {
            loadedUsers[competition.Id] = (looks, MultiplayerController.ServerTime);
        }
    }

    /// <summary>The looks that got a like. A player who has several of them is left out altogether.</summary>
    public static List<RecentWinningLooksUserData> ExtractCompetitionUsersFromEntries(IEnumerable<CompetitionEntry> entries) =>
    [
        .. from entry in entries
           let total = int.CreateSaturating(entry.usrs.Sum(user => (long)user.Likes))
           from user in entry.usrs
           where user.lc != 0 && total != 0
           group new RecentWinningLooksUserData(user, total, entry) by user.UID into looks
           where looks.Count() == 1
           select looks.First(),
    ];

    /// <summary>The loaded looks that won, the clearest win first, with their likes on the competition's scale.</summary>
    public static List<RecentWinningLooksUserData> SelectWinners(CompetitionObject competition)
    {
        var scale = CompetitionLevelFakeVoteSettings.FakeVotes[competition.Level - 1];
        var winners =
            from look in loadedUsers.GetValueOrDefault(competition.Id).Looks ?? []
            let shown = FindRemappedFakedLocalLikes(look.CompetitionUserData.Likes, look.TotalEntryLikes, scale)
            where look.Duel.sc >= MinimumShowCount && 2 * shown >= scale
            let likes = DuelResult.Spread(shown, scale, look.Duel, look.CompetitionUserData)
            orderby likes descending, look.LikeRatio descending, look.CompetitionUserData.lc descending
            select look with { FakeLikes = likes };
        return [.. winners.Take(MaxSwipableLooks)];
    }

    private static Task<List<CompetitionEntry>> ReadLatest(CompetitionObject competition, int count) => Competitions.GetCompetitionEntries(
        competition, count, Competitions.S, CompetitionOrderByMethod.TimeStamp, CompetitionSortOrder.Last, includeSelf: true);

    private static int FindRemappedFakedLocalLikes(int userLikes, int totalLikesCount, int competitionTotalFakeLikes) =>
        userLikes.Remap(0, totalLikesCount, 0, competitionTotalFakeLikes);
}
