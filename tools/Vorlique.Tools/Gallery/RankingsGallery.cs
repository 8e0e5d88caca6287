/*
 * Prepares the leaderboards, trends and winning looks with enough players, days and likes to fill
 * them, then opens the view of each page. Boards and Looks wrap a page's own steps in a common
 * preparation and run those steps last. The world's clock is moved as part of this, so anything
 * filed under a date has to use that clock. AddUnrulyRows writes straight to the backend, to try
 * the rows with extreme names and numbers.
 */
using System.Text.Json;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Tools;

internal sealed class RankingsGallery : IGallery
{
    private const string Brunch = TutorialState.FirstCompetitionName;

    public IEnumerable<GalleryPage> Pages =>
    [
        Boards("CompetitionTopsScene", likes: 4600, player => player.OpenLeaderboards()),
        Boards("CompetitionTopsScene-early", likes: 4600, player => OpenNextMorning(player, board: null)),
        Boards("CompetitionTrendsScene", likes: 4600, player => player.OpenLeaderboards("Daily")),
        Boards("CompetitionTrendsScene-first", likes: 61_800, player => player.OpenLeaderboards("Monthly")),
        Boards("CompetitionTrendsScene-alone", likes: 4600, player => OpenNextMorning(player, "Daily")) with { Seconds = 4 },
        Boards("CompetitionTrendsScene-outside", likes: 200, player =>
        {
            AddUnrulyRows(player);
            player.OpenLeaderboards("Daily");
            player.Tap("Show all");
        }),
        Boards("CompetitionTrendsScene-unruly", likes: 200, player =>
        {
            AddUnrulyRows(player);
            player.OpenLeaderboards("Daily");
        }),
        Boards("CompetitionMapScene-trending", likes: 4600, player => player.Sees("You're trending!", seconds: 10)),
        Looks("CompetitionRecentWinningLooksScene", _ => { }) with { Overlaps = true },
        Looks("CompetitionRecentWinningLooksScene-later", player =>
        {
            player.Drag(420, 500, 100, 500);
            player.Wait(10);
        }) with { Overlaps = true },
        new("UnlockLeaderboardsPopup", player =>
        {
            player.Tap("Menu");
            player.Tap("#Leaderboards");
        }),
        new("UnlockTrendsPopup", player => player.Tap("#City Trends")),
        GalleryPage.Of("LevelRewardPopup-winning-looks", () => ShowReward(RewardType.RecentWinningLooks, "Winning Looks")),
        GalleryPage.Of("LevelRewardPopup-on-trends", () => ShowReward(RewardType.OnTrendsFeature, "On Trend")),
    ];

    /// <summary>The house players have a few days behind them, so that each board has a leader of its own.</summary>
    private static GalleryPage Boards(string name, int likes, Action<Player> then) => new(name, player =>
    {
        player.World.SeedHousePlayers();
        // One seeding before the loop and six within it make seven, each a day apart. The likes
        // are earned after the loop, and so on the last of these days.
        for (var day = 0; day < 6; day++)
        {
            player.Skip(TimeSpan.FromDays(1));
            player.World.SeedHousePlayers();
        }

        player.UnlockLeaderboards();
        player.EarnLikes(likes);
        then(player);
    });

    private static GalleryPage Looks(string name, Action<Player> then) => new(name, player =>
    {
        player.World.SeedHousePlayers();
        player.OpenWinningLooks(Brunch);
        then(player);
    });

    /// <summary>
    /// The house players are not seeded again after this skip, so the new day starts without them
    /// and she earns 350 likes on it.
    /// </summary>
    private static void OpenNextMorning(Player player, string? board)
    {
        player.Skip(TimeSpan.FromDays(1));
        player.EarnLikes(350);
        player.OpenLeaderboards(board);
    }

    private static void AddUnrulyRows(Player player)
    {
        // Taken from the world's clock, which Boards has moved six days on. The computer's own
        // date would file the rows under another day.
        var today = player.World.Time.GetUtcNow();
        var endless = "<b>A name</b>\nthat " + new string('w', 80);
        // U+0301 is a combining accent: 63 of them on one Z make a string of 64 chars that reads
        // as a single, very tall letter.
        var piledUp = "Z" + new string('\u0301', 63);
        // The likes also end the node's name, so they must differ from row to row, or one row
        // would overwrite another. Two billion still fits an int, whose limit is about 2.147
        // billion.
        foreach (var (likes, name) in new[] { (2_000_000_000, endless), (90_000, piledUp), (5000, endless) })
        {
            // The property names become the JSON keys, so renaming one changes the stored row.
            var row = new { name, ids = new[] { 7, 79008 }, AC = likes, CW = 1 };
            var node = Invariant($"Leaderboards/live/Daily/{today:yyyy-M-d}/Unruly{likes}");
            // Blocks until the row is written, so that it is there before the board opens.
            player.World.Backend.SetAsync(node, JsonSerializer.Serialize(row)).GetAwaiter().GetResult();
        }
    }

    private static void ShowReward(RewardType type, string description) => BaseScene.OpenOnce<LevelRewardPopup>(
        PopupNames.LEVEL_REWARD_POPUP_NAME,
        popup => popup.Setup(new LevelRewardObject(0, new LevelReward { Type = type, Description = description }), true, false, 5));
}
