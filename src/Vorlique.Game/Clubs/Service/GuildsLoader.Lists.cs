/*
 * Reads rows of the club list, either the recommended ones or those found by name, and announces
 * them through EventManager instead of returning them. Recommended rows are kept in a static list
 * with the time of their reading, while search results are not kept. A failed read announces
 * nothing and leaves the kept rows as they were.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

public static partial class GuildsLoader
{
    private const int guildsToLoad = Limits.ClubsRead;
    private const long REFRESH_RECOMMENDED_GUILDS_TIMER = 120_000;

    private static List<GuildListItem> loadedRecommendedGuilds = [];
    /// <summary>
    /// Server time of the last successful read, in milliseconds. Setting it to 0 makes the kept
    /// rows count as too old.
    /// </summary>
    private static long guildsLastUpdatedAt;

    public enum GuildOrderByMethod
    {
        GuildRefreshTimestamp = 0,
        MemberCount = 1,
    }

    /// <summary>
    /// A new list each time, so a listener that sorts or trims it leaves the kept one intact.
    /// </summary>
    public static List<GuildListItem> LoadedRecommendedGuilds => [.. loadedRecommendedGuilds];

    /// <summary>Announces the clubs whose moderators were here last, as they were at most two minutes ago.</summary>
    public static async Task LoadRecommendedGuilds()
    {
        var age = MultiplayerController.ServerTime - guildsLastUpdatedAt;
        // An age of 119,999 reuses the rows and 120,000 reads again. A negative age, when server
        // time has moved back, also reads, or the rows could outstay their two minutes.
        if (loadedRecommendedGuilds.Count == 0 || age is < 0 or >= REFRESH_RECOMMENDED_GUILDS_TIMER)
        {
            var order = GetStringFromOrderByMethodType(GuildOrderByMethod.GuildRefreshTimestamp);
            if (await ReadList(databaseGuildListReference.OrderByChild(order).LimitToLast(guildsToLoad)) is not { } rows)
            {
                return;
            }

            (loadedRecommendedGuilds, guildsLastUpdatedAt) = (rows, MultiplayerController.ServerTime);
        }

        EventManager.RecommendedGuildsListChanged(LoadedRecommendedGuilds);
    }

    /// <summary>Announces the clubs whose names sort at or after a text.</summary>
    public static async Task LoadFilteredGuilds(string search)
    {
        // The text is only a lower bound, not a prefix: "fox" can also bring "goat".
        if (await ReadList(databaseGuildListReference.OrderByKey().StartAt(search).LimitToFirst(guildsToLoad)) is { } rows)
        {
            EventManager.SearchedGuildsListChanged(rows);
        }
    }

    public static void RemoveGuildFromRecommendedList(string guildName)
    {
        if (loadedRecommendedGuilds.RemoveAll(row => row.guildName == guildName) > 0)
        {
            EventManager.RecommendedGuildsListChanged(LoadedRecommendedGuilds);
        }
    }

    private static string GetStringFromOrderByMethodType(GuildOrderByMethod method) => method switch
    {
        GuildOrderByMethod.GuildRefreshTimestamp => "timestamp",
        GuildOrderByMethod.MemberCount => "memberCount",
        _ => throw new NotImplementedException($"{method} is not defined!"),
    };

    /// <summary>
    /// Null means that the read failed; an empty list means that nothing matched, which is still
    /// announced.
    /// </summary>
    private static async Task<List<GuildListItem>?> ReadList(Query query) =>
        (await MultiplayerController.WithOverlay(() => TryRead(query)))?.Children.Select(GuildListItem.From).ToList();
}
