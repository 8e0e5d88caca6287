/*
 * Covers the stack of recent winning looks, from the stored duels to the front card. Store writes
 * a finished duel under S, the scene is opened through the trends list or OpenWinningLooks, and
 * FrontCard reads the label texts of the current look. The later tests work with the house
 * players' duels, and load and select the winners of all competitions without opening the scene.
 * Looks once loaded are kept for a while, so a change under S shows up on the cards only after
 * enough game time has passed.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Rankings;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Rankings;

public sealed class WinningLooksTests
{
    private const string Name = TutorialState.FirstCompetitionName;
    private const string Failure = $"Failed loading recent looks for {Name} competition";
    private const string SwipeHint = "Swipe for more looks!";

    [Fact]
    public void SixLooksOpenAStackOfTheWinnersThatCanBeSwipedAndOpenedAgain()
    {
        using var ana = Player.Start();
        ana.Do(() => PlayerUsername.Username = "Ana");
        // A card shows 200 times the share of the likes: Bea's 8 of 10 become 160 and Ana's 9 of
        // 10 become 180.
        Store(ana, ("Loser1", 2), ("Bea", 8));
        Store(ana, ("Loser2", 1), (ana.Uid, 9));
        Store(ana, ("Unliked", 0), ("Unseen", 1), shows: 1);
        // This look wins two duels by seven to nothing, yet the stack below holds just Ana and
        // Bea, so it must not get a card.
        Store(ana, ("Twice", 7), ("Unliked2", 0));
        Store(ana, ("Unliked3", 0), ("Twice", 7));
        ana.ChooseTrends(Name);
        ana.Sees(Failure);
        ana.Tap("OK");

        Store(ana, ("Unliked4", 0), ("Unseen2", 1), shows: 1);
        // Duels are stamped with the world's clock, so those that follow are newer.
        ana.Wait(0.1);
        // Twenty-five newer duels without a single like must not crowd the older winners out.
        Array.ForEach([.. Enumerable.Range(0, 25)], later => Store(ana, ("Nobody", 0), ($"Unliked by all {later}", 0)));
        ana.Tap(Name, thenWait: 1);
        Assert.Equal("Ana (You) 180", FrontCard(ana));

        // A drag of 240 is too short to change the card, which returns to its place and leaves the
        // hint up; the swipes below cover 260.
        ana.Drag(400, 480, 160, 480);
        ana.Wait(1);
        Assert.Equal("Ana (You) 180", FrontCard(ana));
        Assert.Equal(0, ana.Get(() => Stage.Find<SwipableLooksController>()!.CurrentLook.Node.Shift.X));
        ana.Sees(SwipeHint);

        // The elements are evaluated from left to right. Both directions lead on to the other
        // card, and after the last the stack begins again.
        string[] seen = [Swipe(ana, 400, 140), Swipe(ana, 140, 400), Swipe(ana, 400, 140)];
        Assert.Equal(["Bea 160", "Ana (You) 180", "Bea 160"], seen);
        ana.DoesNotSee(SwipeHint);

        // The duels are gone from the database, so the cards of the second opening must come from
        // what was loaded before.
        ana.Store(Node("S"), "null");
        ana.Tap("#Back", thenWait: 1);
        ana.OpenWinningLooks(Name);
        Assert.Equal("Ana (You) 180", FrontCard(ana));
    }

    [Fact]
    public void LooksAreReadAgainAfterTenMinutesAndWithoutAWinnerTheSceneLeadsBack()
    {
        using var ana = Player.Start();
        // Three duels are enough to open the scene, but shown just once each they yield no winner,
        // and the scene returns to the map by itself.
        Array.ForEach(["a", "b", "c"], pair => Store(ana, (pair + 1, 4), (pair + 2, 6), shows: 1));
        ana.OpenWinningLooks(Name);
        ana.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME), seconds: 2);

        Store(ana, ("Loser", 1), ("Bea", 3));
        // Without the skip the looks already loaded would be used again and Bea would not be
        // found. Her 3 of 4 likes make 150.
        ana.Skip(TimeSpan.FromMinutes(10));
        ana.OpenWinningLooks(Name);

        Assert.Equal("Bea 150", FrontCard(ana));
    }

    [Fact]
    public void TheCitysButtonOpensWithItsCompetitionAndALostConnectionEndsInTheAlert()
    {
        using var ana = Player.Start();
        ana.World.SeedHousePlayers();
        ana.Tap("#City Trends");
        ana.Sees("Trends are locked");
        ana.Tap("Got it");

        // One completed competition is what unlocks the button.
        ana.Do(() => Statistics.RecordCompleted(109, won: true, 0, 0));
        ana.Tap("#City Trends");
        // The lag keeps the looks loading until the connection is cut, so the load fails halfway.
        ana.SetLag(3);
        ana.Tap(Name);
        ana.GoOffline();

        ana.Sees(Failure, seconds: 30);
        ana.Tap("OK");
        // The alert closes but the list beneath stays, so the same competition can be tapped again
        // once she is back online.
        Assert.Equal(["CompetitionSelectionPopup"], ana.Popups);

        ana.SetLag(0);
        ana.GoOnline();
        ana.Sees("Back online!", seconds: 30);
        ana.Tap(Name);
        ana.Sees("Recent winning looks");
        ana.Tap("#Back");
        ana.Sees("Competitions in Montreal");
    }

    [Fact]
    public void AloneEveryCompetitionHasTenCardsAlsoAfterMuchVotingAndHerOwnClearWinIsOneWithTheLikesOfItsResult()
    {
        using var world = World.WithHousePlayers();
        var ana = world.Join();
        Assert.All(CardCounts(ana), count => Assert.Equal(10, count));
        Assert.True(ana.Get(TheBestHikerWearsWhatJudgesLove));
        Assert.All(ana.Get(WinningShares), share => Assert.True(share > 0.5));

        // 120 rounds of six seconds make at least twelve minutes, longer than loaded looks are
        // kept, so the later card counts come from the duels as the votes left them.
        for (var batch = 0; batch < 120; batch++)
        {
            ana.Await(Competitions.LoadCompetitionsEntriesToVoteOn);
            ana.Do(() => CompetitionObjectList.All.GetList().ForEach(VoteOnLoaded));
            ana.Wait(0.2);
            world.Time.Advance(TimeSpan.FromSeconds(6));
        }

        ana.EnterDirectly();
        // One like against forty-nine makes her win clear. The likes are put in before the hour
        // passes and the result is checked.
        ana.Store(Node($"A/{ana.Uid}/usrs/0/lc"), "1");
        ana.Store(Node($"A/{ana.Uid}/usrs/1/lc"), "49");
        world.Skip(TimeSpan.FromHours(1));
        ana.Do(() => Brunch.CheckResults(Brunch.LocalEntry!, null, tryToSkipTime: false));
        ana.Wait(2);
        var likes = ana.Get(() => CompetitionCompletedManager.CurrentEntrySaveData!.shownLikes);
        ana.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);

        Assert.All(CardCounts(ana), count => Assert.Equal(10, count));
        ana.OpenWinningLooks(Name);
        // Her card repeats the number from the result screen, not a share worked out anew.
        Assert.EndsWith(FormattableString.Invariant($"(You) {likes}"), FrontCard(ana));
    }

    [Fact]
    public async Task ADatabaseThatHasItsDuelsAlreadyGetsTheFixedPairsAtTheNextStartAlsoInPlaceOfOlderOnes()
    {
        using var world = World.WithHousePlayers();
        var stored = await world.Backend.GetAsync(Node("S"));
        // Empties the finished duels but leaves the rest of the database, so the next seeding
        // meets one that is already in use. It brings back ten pairs where there were eleven duels
        // before.
        await world.Backend.SetAsync(Node("S"), "null");

        world.SeedHousePlayers();
        var pairs = await world.Backend.GetAsync(Node("S"));
        var (key, duel) = pairs.Children.First();
        var (dated, other) = pairs.Children.Last();
        // One pair gets another name and one an ancient time. Seeding again must overwrite both,
        // which shows that stored pairs are replaced and not just added when absent.
        await world.Backend.SetAsync(Node($"S/{key}/usrs/1/name"), "\"Rosalind\"");
        await world.Backend.SetAsync(Node($"S/{dated}/ts"), "0");
        world.SeedHousePlayers();

        Assert.Equal((11, 10), (stored.Children.Count, pairs.Children.Count));
        Assert.Equal(duel["usrs"]["1"]["name"], await world.Backend.GetAsync(Node($"S/{key}/usrs/1/name")));
        Assert.Equal(other["ts"], await world.Backend.GetAsync(Node($"S/{dated}/ts")));
    }

    /// <summary>
    /// Takes the first winner's outfit, so the looks must have been loaded before, as CardCounts
    /// does. Ids without a clothing item are dropped, and only tops and shorts are judged.
    /// </summary>
    private static bool TheBestHikerWearsWhatJudgesLove()
    {
        var hike = CompetitionObjectList.All.Named("Table Mountain Hike");
        var clothes = RecentWinningLooksUtility.SelectWinners(hike)[0].CompetitionUserData.ids.Select(Catalogue.FindClothing).OfType<ClothingObject>();
        return clothes.Where(item => item.ExternalType is ClothingType.Top or ClothingType.Shorts)
            .All(item => item.HasAtLeastOneFilter([Filter.ColorGreen, Filter.ColorBrown]));
    }

    private static float[] WinningShares() =>
        [.. CompetitionObjectList.All.SelectMany(RecentWinningLooksUtility.SelectWinners).Select(look => look.LikeRatio)];

    /// <summary>
    /// Clears the list after voting, so that no entry is voted on twice and the next round has to
    /// load others.
    /// </summary>
    private static void VoteOnLoaded(CompetitionObject competition)
    {
        Competitions.SubmitVotedCompetitionEntries(competition, competition.LoadedVotingEntries);
        competition.LoadedVotingEntries = [];
    }

    /// <summary>
    /// Selecting works on what has been loaded, so all competitions are loaded first and then
    /// counted in one go.
    /// </summary>
    private static int[] CardCounts(Player player)
    {
        player.Await(() => Task.WhenAll(CompetitionObjectList.All.Select(RecentWinningLooksUtility.LoadRecentWinningLooks)));
        return player.Get(() => CompetitionObjectList.All.Select(each => RecentWinningLooksUtility.SelectWinners(each).Count).ToArray());
    }

    // Keyed as a duel of friends is, so the cards show the plain share of the likes.
    private static void Store(Player player, (string Who, int Likes) first, (string Who, int Likes) second, int shows = 2)
    {
        // The node is named after both players, so a repeated pair would overwrite the first.
        var usrs = new[] { first, second }.Select(side => new { name = side.Who, ids = new[] { 1100 }, UID = side.Who, lc = side.Likes });
        player.StoreValue(Node($"S/{first.Who}{second.Who}"), new { usrs, sc = shows, ts = player.World.Time.GetUtcNow().ToUnixTimeMilliseconds() });
    }

    private static string Swipe(Player player, float from, float to)
    {
        player.Drag(from, 480, to, 480);
        // Lets the movement end, as the current look is read right after it.
        player.Wait(1);
        return FrontCard(player);
    }

    private static string FrontCard(Player player) => player.Get(() =>
        string.Join(' ', Stage.Find<SwipableLooksController>()!.CurrentLook.Node.FindAll<Label>().Select(label => label.Text)));
}
