/*
 * Plays the leaderboards through the screens a player sees, against a stored database shared by
 * the players of a World. Likes come in through Collect, which plays a result screen to its end,
 * or through EarnLikes, while Seed writes rivals straight into a day's node. Tests then open a
 * board and compare Rows, or read the stored totals. Much depends on order: lag has to be set
 * before the request it should delay, and rivals must be stored before the board that should show
 * them is loaded.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Rankings;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;
using static System.FormattableString;

namespace Vorlique.Game.Tests.Rankings;

public sealed class LeaderboardTests
{
    /// <summary>
    /// The days in these paths have no leading zeros, and the first matches the date on which the
    /// world begins.
    /// </summary>
    private const string Today = "Leaderboards/live/Daily/2026-3-4";
    private const string Tomorrow = "Leaderboards/live/Daily/2026-3-5";
    private const string TooEarly = "It's too early to tell who is at the top right now! Check back later.";
    private const string Trending = "You're trending!";

    [Fact]
    public void TheBoardsOpenAtFifteenEntriesOnceThreeAreOnThem()
    {
        using var ana = Player.Start();
        ana.Do(() => Progress.HaveEntered(14));
        Collect(ana, "Ana", likes: 7);
        // A result collected while the boards are locked stores nothing. It doesn't raise the
        // count of entries either, which is still 14 below.
        Assert.Equal("null", ana.Stored("Leaderboards/live"));
        TapButton(ana);
        ana.Sees("14/15");
        ana.Tap("Got it");

        ana.UnlockLeaderboards();
        Collect(ana, "Ana", likes: 7);
        // Ana and one rival make two entries, one short of what the boards need.
        Seed(ana, 100);
        TapButton(ana);
        ana.Sees(TooEarly);
        ana.Tap("OK");

        // The rival with 100 is written over himself, so 90 is the third entry.
        Seed(ana, 100, 90);
        ana.OpenLeaderboards();
        ana.Sees("Ana");
    }

    [Fact]
    public void ThreePlayersShareAPodiumWithTheLikesTheyWereShownAndANewDayStartsEmpty()
    {
        using var world = new World();
        var (ana, bea, cleo) = (world.Join(), world.Join(), world.Join());
        Array.ForEach([ana, bea, cleo], player => player.UnlockLeaderboards());
        // The likes shown on a result screen needn't equal the votes passed in, so the totals
        // returned here are what the rows are compared with.
        var (anas, beas, cleos) = (Collect(ana, "Ana", likes: 3), Collect(bea, "Bea", likes: 9), Collect(cleo, "Cleo", likes: 6));

        cleo.Sees(Trending, seconds: 10);
        cleo.Wait(1);
        // A second look after the notice appeared makes sure that it isn't shown twice.
        Assert.Single(cleo.Texts, Trending);
        cleo.ScrollTo("Daily leaderboard");
        cleo.Tap("Daily leaderboard", thenWait: 1);
        Assert.Equal([$"1 Bea {beas}", $"2 YOU {cleos}", $"3 Ana {anas}"], Rows(cleo));
        Assert.Equal(3, cleo.Get(() => Stage.Root.FindAll<SimpleMavetteController>().Count(model => model.Loadout?.Clothes.Count > 3)));

        // The second result is added to the first of the day and lifts her past Bea, but she has
        // already seen that she trends, so no new notice may come.
        cleos += Collect(cleo, "Cleo", likes: 9);
        cleo.Wait(10);
        Assert.False(cleo.CanSee(Trending));
        cleo.OpenLeaderboards("Daily");
        Assert.Equal($"1 YOU {cleos}", Rows(cleo)[0]);

        world.Skip(TimeSpan.FromDays(1));
        cleo.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        cleo.OpenLeaderboards("Daily");
        Assert.Empty(Rows(cleo));

        // This falls on the second day: the daily board counts it alone, while the weekly and
        // monthly ones add it to yesterday's total.
        var more = Collect(ana, "Ana", likes: 1);
        ana.OpenLeaderboards("Daily");
        Assert.Equal([$"1 YOU {more}"], Rows(ana));
        foreach (var board in new[] { "Weekly", "Monthly" })
        {
            ana.Tap("#Back", thenWait: 1);
            ana.Tap($"#{board} cover", thenWait: 1);
            Assert.Equal($"3 YOU {anas + more}", Rows(ana)[2]);
        }
    }

    /// <summary>
    /// Rivals have 10, 20, 30 and so on. Ten of them fill the top ten, so 5 likes give place 11,
    /// while 10 likes tie with the last rival and take his place. With 99 rivals the tenth has 990
    /// - 90 = 900 and she is 100th. The last two cases expect a place lower than the plain count:
    /// 103 with 100 rivals ahead, and 13 with ten ahead after the connection is lost.
    /// </summary>
    [Theory]
    [InlineData(10, 5, "10 Rival 10", "11 YOU 5")]
    [InlineData(10, 10, "9 Rival 20", "10 YOU 10")]
    [InlineData(99, 5, "10 Rival 900", "100 YOU 5")]
    [InlineData(100, 5, "10 Rival 910", "103 YOU 5")]
    [InlineData(10, 5, "10 Rival 10", "13 YOU 5", true)]
    public void APlayerOutsideTheTopTenIsListedAfterThemOrAboveAnEqual(
        int rivals, int likes, string lastButOne, string last, bool losesConnection = false)
    {
        using var ana = Player.Start();
        Seed(ana, [.. Enumerable.Range(1, rivals).Select(rival => 10 * rival)]);
        ana.UnlockLeaderboards();
        ana.EarnLikes(likes);

        ana.OpenLeaderboards();
        // The connection goes after the boards have opened but before the daily one is chosen, so
        // that board has to appear without it.
        if (losesConnection)
        {
            ana.GoOffline();
        }

        ana.Tap("#Daily cover");
        ana.Sees("YOU", seconds: 30);
        ana.Tap("Show all");

        Assert.Equal([lastButOne, last], Rows(ana)[^2..]);
        // Places 1, 4 and 9 show their likes: with ten rivals 100, 70 and 20.
        Assert.All([0, 3, 8], above => ana.Sees(Invariant($"{10 * (rivals - above)}")));
    }

    [Fact]
    public void ABoardThatArrivesAfterItsSessionHasEndedDoesNotLeadPastTheLoadingScene()
    {
        using var ana = Player.Start();
        Seed(ana, [.. Enumerable.Range(1, 20).Select(rival => 10 * rival)]);
        ana.UnlockLeaderboards();
        ana.EarnLikes(5);
        ana.OpenLeaderboards();
        // The answer needs four seconds and the relaunch comes after one, so the board arrives in
        // a session that is already over.
        ana.SetLag(4);
        ana.Tap("#Daily cover", thenWait: 1);
        ana.Do(() => MultiplayerController.Relaunch().Forget());
        ana.Wait(20);

        Assert.Equal(SceneNames.COMPETITIONMAP_SCENE_NAME, ana.Scene);
    }

    [Fact]
    public void ResultsThatOverlapEachOtherAndMidnightAllCountForTheDayTheyCameIn()
    {
        using var world = new World(start: new DateTimeOffset(2026, 3, 4, 23, 59, 0, TimeSpan.Zero));
        var ana = world.Join();
        ana.UnlockLeaderboards();
        ana.EarnLikes(1000);
        // Two seconds before midnight, with a lag of three, both results are sent on 4 March and
        // answered on 5 March. They must be added to the 1000 of the day they were earned on, and
        // the new day must stay empty.
        ana.Until(() => MultiplayerController.GetWorldWideCurrentDateTime().Second == 58);
        ana.SetLag(3);

        ana.EarnLikes(20);
        ana.EarnLikes(3);
        ana.Wait(30);

        Assert.Equal("1023", ana.Stored($"{Today}/{ana.Uid}/AC"));
        Assert.Equal("null", ana.Stored(Tomorrow));
    }

    [Fact]
    public void AResultThatLosesTheConnectionCountsWithTheNext()
    {
        using var ana = Player.Start();
        ana.UnlockLeaderboards();
        ana.SetLag(3);
        ana.EarnLikes(20);
        // The connection drops while the 20 likes are still on their way, so they have to be kept
        // and sent with the next 3.
        ana.GoOffline();
        ana.Wait(30);
        ana.SetLag(0);
        ana.GoOnline();
        ana.Sees("Back online!", seconds: 30);

        ana.EarnLikes(3);

        Assert.Equal("23", ana.Stored($"{Today}/{ana.Uid}/AC"));
    }

    [Fact]
    public void OtherPlayersNamesAreShownLiterallyAndAnyLookCanBeDrawn()
    {
        using var ana = Player.Start();
        var everything = ana.Get(() => Catalogue.Clothes.Select(item => item.Id).ToArray());
        var nothings = ana.Get(() => Catalogue.Clothes.Where(item => item.IsEmpty).Select(item => item.Id).ToArray());
        // The looks range from no clothes, or only empty items, to the whole catalogue at once.
        // The falling likes give the five entries distinct places.
        foreach (var (index, ids) in new[] { nothings, [-1, 0, 1100, 1101], everything, [], nothings }.Index())
        {
            ana.StoreValue($"{Today}/{StagedFriends.CodeOf("eve", index)}", new { name = "<b>Eve</b>", ids, AC = 9 - index, CW = 1 });
        }

        ana.UnlockLeaderboards();
        ana.OpenLeaderboards("Daily");
        // Has the podium drawn with these looks. The picture isn't compared, so drawing it without
        // an error is what counts.
        ana.Shot(Path.Combine(ana.DataFolder, "podium.png"));

        Assert.Equal(5, ana.Texts.Count(text => text == "<b>Eve</b>"));
    }

    [Fact]
    public void TheNoticeListKeepsOffTheCoversAndIsOpenAgainOnTheMap()
    {
        using var ana = Player.Start();
        ana.Do(() => Notifications.ScheduleActionableNotification("News", "", Clock.Now, null, "news"));

        ana.GoTo(SceneNames.COMPETITIONTOPS_SCENE_NAME);
        Assert.False(ana.Get(() => Notifications.Instance!.Holder.Active));

        ana.Do(() => Notifications.ScheduleActionableNotification("More news", "", Clock.Now, null, "more"));
        // The second notice must have reached the list before the check, or a closed list would
        // prove nothing about new arrivals.
        ana.Until(() => Notifications.Instance!.Holder.HasNotification("more"));
        ana.Wait(2);
        Assert.False(ana.Get(() => Notifications.Instance!.Holder.Active));

        ana.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        Assert.True(ana.Get(() => Notifications.Instance!.Holder.Active));
    }

    [Fact]
    public void SheIsToldEachDayThatSheTrendsUntilSheHasLooked()
    {
        using var ana = Player.Start();
        ana.UnlockLeaderboards();
        // Each round is one day, and her total is 10 again in the second because daily likes start
        // afresh.
        foreach (var day in new[] { Today, Tomorrow })
        {
            Seed(ana, day, 5, 4, 3);
            ana.EarnLikes(10);
            ana.Sees(Trending, seconds: 10);
            // She hasn't looked at the board yet, so the notice has to outlast a restart. After
            // she has looked, the next restart must not bring it back.
            ana.Restart();
            ana.ScrollTo("Daily leaderboard");
            ana.Tap("Daily leaderboard", thenWait: 2);
            Assert.Equal("1 YOU 10", Rows(ana)[0]);

            ana.OpenMap();
            ana.Restart();
            ana.Wait(1);
            Assert.False(ana.CanSee(Trending));
            ana.Skip(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void AtMidnightTheNewDaysBoardTakesThePlaceOfYesterdays()
    {
        using var world = new World(start: new DateTimeOffset(2026, 3, 4, 23, 59, 0, TimeSpan.Zero));
        var ana = world.Join();
        Seed(ana, 30, 20, 10);
        ana.UnlockLeaderboards();
        ana.OpenLeaderboards();
        ana.Sees("MARCH 4");
        Assert.False(ana.CanSee("Too early to tell"));
        // From 23:59:00 this ends two seconds past midnight, with the scene left open.
        ana.Wait(62);

        ana.Sees("MARCH 5");
        ana.Sees("Too early to tell");
        // The open scene has to find these three entries by itself, since nothing reopens it.
        Seed(ana, Tomorrow, 5, 4, 3);
        ana.Wait(10);
        Assert.False(ana.CanSee("Too early to tell"));

        ana.Tap("#Daily cover", thenWait: 2);
        Assert.Equal("1 Rival 5", Rows(ana)[0]);
        // Stored before the day changes, so the board is ready at midnight. The loop then looks
        // every second, because an empty board shown for a moment between the two days would be
        // missed by a single check at the end.
        Seed(ana, "Leaderboards/live/Daily/2026-3-6", 8, 7, 6, 2);
        ana.Skip(TimeSpan.FromDays(1));
        for (var second = 0; second < 10; second++)
        {
            ana.Wait(1);
            Assert.False(ana.CanSee("There is room at the top!"));
        }

        Assert.Equal("1 Rival 8", Rows(ana)[0]);
    }

    [Fact]
    public void ALoadThatLosesTheConnectionEndsInTheAlert()
    {
        using var ana = Player.Start();
        Seed(ana, 30, 20, 10);
        ana.UnlockLeaderboards();
        // Keeps the load under way long enough for the connection to be lost during it. Three
        // rivals are stored, so the alert comes from the failed load and not from too few entries.
        ana.SetLag(3);
        TapButton(ana);
        Assert.Contains("LoadingPopup", ana.Popups);

        ana.GoOffline();

        ana.Sees(TooEarly, seconds: 30);
        ana.Tap("OK");
        Assert.Empty(ana.Popups);
    }

    [Fact]
    public void AloneSheClimbsFromLastToFirstAndTheBoardsFillAgainAtMidnightOnTheFirst()
    {
        using var world = World.WithHousePlayers();
        var ana = world.Join();
        ana.UnlockLeaderboards();
        // The two skips add up to 24 hours, so each round has a day of its own and its likes
        // aren't added to the last. Her 5800 likes slip from fourth to fifth place because the
        // house players go on earning during the day.
        foreach (var (likes, atNoon, atNight) in new[] { (400, 10, 10), (5800, 4, 5), (19_000, 1, 1) })
        {
            ana.EarnLikes(likes);
            foreach (var (place, hours) in new[] { (atNoon, 11), (atNight, 13) })
            {
                ana.OpenLeaderboards("Daily");
                Assert.Contains(Invariant($"{place} YOU {likes}"), Rows(ana));
                world.Skip(TimeSpan.FromHours(hours));
            }
        }

        // 1 June 2026 is a Monday, so the day, the month and a week counted from Monday all turn
        // at this midnight.
        world.Skip(new DateTimeOffset(2026, 5, 31, 23, 59, 50, TimeSpan.Zero) - world.Time.GetUtcNow());
        ana.Wait(20);
        ana.OpenLeaderboards();

        // Nine rows without her, as she has no likes in the new periods; this agrees with the
        // tenth place she had when last.
        Assert.Equal([9, 9, 9], ana.Get(() =>
            Enum.GetValues<LeaderboardDuration>().Select(board => MultiplayerLeaderboards.GetLoadedRows(board).Count).ToArray()));
        Assert.Equal(9, DataJson.Parse(ana.Stored("Leaderboards/live/Monthly/2026-6")).Children.Count);
    }

    /// <summary>Takes the result of a duel of ten votes, and gives the likes that its screen showed.</summary>
    private static int Collect(Player player, string name, int likes)
    {
        player.OpenResults(likes, 10 - likes);
        var shown = player.Get(() =>
        {
            // She is the last of the two in the entry. Her name is set before the result is taken,
            // so that it is the one other players read on their boards.
            var herself = CompetitionCompletedManager.CurrentEntrySaveData!.loadedCompetitionEntry!.usrs[^1];
            herself.name = name;
            return herself.FakeLikes;
        });
        player.Wait(10);
        player.Sees(Invariant($"{shown}"));
        // The number of scenes between the result and the map isn't fixed here; a scene that
        // offers no way on fails the test instead of looping for ever.
        while (player.Scene != SceneNames.COMPETITIONMAP_SCENE_NAME)
        {
            Assert.True(player.Follow());
            player.Wait(4);
        }

        player.ClosePopups();
        return shown;
    }

    // Their ids sort after any real one, so they win a tie for the last place.
    private static void Seed(Player player, params int[] likes) => Seed(player, Today, likes);

    /// <summary>
    /// The key is made from the likes, so seeding the same number twice for a day replaces the
    /// rival and doesn't add one.
    /// </summary>
    private static void Seed(Player player, string day, params int[] likes) => Array.ForEach(likes, AC =>
        player.StoreValue($"{day}/{StagedFriends.CodeOf("zzzz", AC)}", new { name = "Rival", ids = new[] { 1100 }, AC, CW = 1 }));

    private static void TapButton(Player player)
    {
        player.Tap("Menu");
        player.Tap("#Leaderboards");
    }

    /// <summary>
    /// Joins the labels of each row in tree order, giving texts such as "1 Rival 5".
    /// </summary>
    private static string[] Rows(Player player) => player.Get(() => Stage.Root.FindAll<SimpleMavetteTrendsUIController>()
        .Select(row => string.Join(' ', row.Node.FindAll<Label>().Select(label => label.Text)))
        .ToArray());
}
