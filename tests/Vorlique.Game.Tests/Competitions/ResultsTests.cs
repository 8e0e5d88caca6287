/*
 * Takes staged duels through the results screen, from the settling of likes to the payment of
 * rewards and the return to the map. OpenResults or StagedDuels.GiveEntry sets up an entry of
 * Brunch, the competition that the tests share, and Collect taps through to the prize. Reopen
 * enters again a result that was left uncollected. Since collecting clears Brunch.LocalEntry,
 * whatever a test needs from the entry has to be read before that.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Competition;

public sealed class ResultsTests
{
    private const string Map = SceneNames.COMPETITIONMAP_SCENE_NAME;

    /// <summary>
    /// Each star stands for 40 shown likes, rounded up, so 4 stars mean 121 to 160 likes. The shown
    /// number need not be the real one, but it has to fit the stars and stay the same afterwards.
    /// </summary>
    [Fact]
    public void LikesAreSettledIntoAResultThatASecondLookDoesNotChange()
    {
        (int Own, int Rival, int Shows, float Stars)[] cases =
        [
            (10, 3, 0, 4),
            (4, 1, 9, 4), // Some likes more would show a fifth star's.
            (1, 9, 9, 1),
            (1, 1, 9, 4), // A tie goes to the player.
            (0, 0, 2, 3), // Hardly shown: three likes each.
            (0, 1, 2, 3),
            (0, 5, 3, 0),
        ];
        using var player = Player.Start();
        foreach (var (own, rival, shows, stars) in cases)
        {
            var (first, second) = Judge(player, own, rival, shows);
            // Compares the stars with the case and the whole second result with the first, in one
            // assertion.
            Assert.Equal((stars, first), (first.Stars, second));
            Assert.Equal(stars, MathF.Ceiling(first.Likes / 40f));
        }

        // With no likes on either side after five showings, the exact stars are left open, but a
        // second look must still repeat them.
        var (unseen, again) = Judge(player, 0, 0, shows: 5);
        Assert.InRange(unseen.Stars, 3, 5);
        Assert.Equal(unseen, again);
    }

    /// <summary>
    /// The mark has to outlast the opening of the result and disappear only with the collecting, so
    /// both moments are checked.
    /// </summary>
    [Fact]
    public void TheBackendMayPruneADuelOnlyOnceItsResultIsCollected()
    {
        using var player = Player.Start();
        var mark = $"Default/live/Players/{player.Uid}/uncollected";
        player.StoreValue(Duels.Node($"S/{player.Uid}"), Duels.Duel(Duels.Uid('a'), player.Uid));
        player.OpenResults(likes: 9, rivalLikes: 0);
        // Waits for the button, which shows that the result is fully open while the mark is still
        // there.
        player.Sees("Next", seconds: 30);
        Assert.NotEqual("null", player.Stored(mark));

        Collect(player);
        Assert.Equal("null", player.Stored(mark));
    }

    /// <summary>
    /// Checks the order of the show: the stars stay empty while the likes are counted, and are all
    /// filled once the full count is reached.
    /// </summary>
    [Fact]
    public void TheLikesAreCountedUpScaledAndThenPouredIntoStars()
    {
        using var player = Player.Start();
        player.OpenResults(likes: 9, rivalLikes: 0);
        Assert.Equal(["Camille"], player.Get(() => Stage.FindAll<SimpleMavetteController>().Select(look => look.UserData!.name).ToArray()));
        player.Sees("OUT OF 200");
        Assert.Equal(0, player.Get(StarsShown));
        player.Sees("200 out of 200");
        Assert.Equal(5, player.Get(StarsShown));
    }

    /// <summary>
    /// starsPaid lists each star reached, because rewards add up: three stars pay for 1, 2 and 3.
    /// An empty list stands for a result that pays nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 5, false, new int[0])]
    [InlineData(1, 9, false, new[] { 1 })]
    [InlineData(5, 4, true, new[] { 1, 2, 3 })]
    [InlineData(9, 1, true, new[] { 1, 2, 3, 4, 5 })]
    public void CollectingPaysWhatTheStarsReach(int likes, int rivalLikes, bool doubled, int[] starsPaid)
    {
        using var player = Player.Start();
        var before = Money(player);
        var (coins, bucks) = player.Get(() => (Prize(RewardType.Coins, starsPaid), Prize(RewardType.Bucks, starsPaid)));
        player.OpenResults(likes, rivalLikes);
        // Set after the results have opened and before collecting, so the doubling must be read
        // when the prize is paid.
        player.Do(() => Brunch.LocalEntry!.doubleRewards = doubled);
        Collect(player);

        var factor = doubled ? 2 : 1;
        Assert.Equal((before.Coins + factor * coins, before.Bucks + factor * bucks), Money(player));
        // A single star is enough to open the second city, and without one it stays closed.
        Assert.Equal(starsPaid.Length > 0, player.Get(() => CityObjectList.All.ElementAt(1).IsOwned()));
        Assert.Equal(starsPaid.Length, player.Get(() => Brunch.StarsHighScore));
        // The count goes up in each row, even in the one without a star, and the entry is gone
        // after collecting.
        Assert.Equal((1, true), player.Get(() => (Brunch.TimesWon, Brunch.LocalEntry is null)));
    }

    /// <summary>
    /// Wins twice with the same staged duel and compares the coins, then asks HasWonIn directly
    /// about changed looks.
    /// </summary>
    [Fact]
    public void TheClothesThatHaveWonHereWinHalfAsMuchTheNextTimeWhateverGoesWithThem()
    {
        using var player = Player.Start();
        var coins = player.Coins;
        player.OpenResults(likes: 9, rivalLikes: 1);
        // Read now, because the entry is cleared when its result is collected.
        var look = player.Get(() => Brunch.LocalEntry!.loadedCompetitionEntry!.usrs.Single(user => user.UID == Brunch.LocalEntry.id).ids);
        Collect(player);
        var won = player.Coins - coins;
        player.Tap("Let's go!", thenWait: 2);

        player.OpenResults(likes: 9, rivalLikes: 1);
        player.Tap("Next");
        player.Sees("stars that you already have pay half.");
        player.Tap("#Collect");
        // The second win adds half of the first, rounded down: after 101 coins it would pay 50.
        Assert.Equal(coins + won + won / 2, player.Coins);

        player.Do(() =>
        {
            int Another(ClothingType type) => Catalogue.ClothesOf(type).First(item => !item.IsEmpty && !look.Contains(item.Id)).Id;
            // A new necklace doesn't make a look new, but a new jacket does. Wins against a friend
            // are kept apart from the others.
            Assert.True(Brunch.HasWonIn([.. look, Another(ClothingType.Necklace)], withFriend: false));
            Assert.False(Brunch.HasWonIn([.. look, Another(ClothingType.Jacket)], withFriend: false));
            Assert.False(Brunch.HasWonIn(look, withFriend: true));

            // Nor does another look that has won since make them new.
            ((CompetitionObjectSaveData)FileDatabase.GetEntry("101")!).wonIn!.Add(Another(ClothingType.Jacket));
            Assert.True(Brunch.HasWonIn(look, withFriend: false));
        });
    }

    /// <summary>
    /// Interrupts the same result three times, by leaving, by a crash and by a lost connection, and
    /// compares likes and money after each.
    /// </summary>
    [Fact]
    public void AResultWaitsThroughLeavingACrashAndALostConnectionAndIsPaidOnce()
    {
        using var player = Player.Start();
        var before = Money(player);
        player.OpenResults(likes: 4, rivalLikes: 6);
        var likes = LikesShown(player);
        player.Tap("#Back", thenWait: 1);
        Assert.Equal((Map, before), (player.Scene, Money(player)));

        Reopen(player);
        Assert.Equal(likes, LikesShown(player));
        player.Tap("Next");
        player.Sees("For the next star, it's enough to wear your Heart Pendant.");
        player.Sees("BETTER THAN: 47% of players");
        // The short wait puts the crash just after the tap, before anything is paid, so the result
        // must still be there after the restart.
        player.Tap("Collect", thenWait: 0.1);
        player.Kill();
        player.Open();
        Assert.Equal(before, Money(player));

        Reopen(player);
        Assert.Equal(likes, LikesShown(player));
        player.Tap("Next");
        player.Wait(1);
        player.GoOffline();
        // Both clicks come in one step, before the game can react to the first, so a second
        // payment would show in the balance.
        player.Do(() =>
        {
            var popup = BaseScene.Instance!.GetActivePopupOfType<CompetitionCompletedSuccessPopup>()!;
            popup.NextButtonClicked();
            popup.NextButtonClicked();
        });
        player.Until(() => Scenes.ActiveName == Map);
        // Ends the game while it is still offline, so what was collected has to survive on the
        // device until the next start.
        player.Kill();
        player.GoOnline();
        player.Open();

        Assert.Equal(before.Coins + player.Get(() => Prize(RewardType.Coins, [2])), Money(player).Coins);
        Assert.Equal((1, true), player.Get(() => (Brunch.TimesCompleted, Brunch.LocalEntry is null)));
    }

    /// <summary>
    /// Only the display is scaled down: the high score still reaches the four stars that 10 likes
    /// against 3 give elsewhere.
    /// </summary>
    [Fact]
    public void TheFirstTutorialResultShowsATenthOfTheLikesAndMovesTheTutorialOn()
    {
        using var player = Player.Start();
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.AfterFirstCompetitionEntered);
        player.OpenResults(likes: 10, rivalLikes: 3, shows: 0);
        player.Sees("OUT OF 20");
        Assert.False(player.CanSee("OUT OF 200"));
        // Notes the status at the moment a scene starts to load. Collect returns only when the map
        // is active, and by then the tutorial may have moved further.
        player.Do(() => EventManager.OnBeginLoadScene.Subscribe(_ => Preferences.SetInt("status", (int)TutorialState.TutorialStatus)));
        Collect(player);
        Assert.Equal(TutorialStatus.FirstCompetitionWon, player.Get(() => (TutorialStatus)Preferences.GetInt("status")));
        Assert.Equal(4, player.Get(() => Brunch.StarsHighScore));
    }

    /// <summary>
    /// Renames the player's side of the duel, so that no user in it has her uid.
    /// </summary>
    [Fact]
    public void ADuelWithoutThePlayerIsDroppedUnpaidAndLeadsBackToTheMap()
    {
        using var player = Player.Start();
        player.AllowError("could not find the local user");
        player.Do(() =>
        {
            var entry = StagedDuels.GiveEntry(9, 0, 9);
            entry.loadedCompetitionEntry.usrs[1].UID = Uid('x');
            // Moves the entry back by the full duration, so the duel counts as over and its result
            // is asked for.
            entry.entryTimestamp -= Brunch.RawDuration;
        });
        Reopen(player);
        player.Until(() => Scenes.ActiveName == Map);
        Assert.Equal((0, true), player.Get(() => (Brunch.TimesCompleted, Brunch.LocalEntry is null)));
    }

    /// <summary>
    /// The duel is not over here, so the check shows the opponent instead of a result. It is opened
    /// from two scenes, since Back has to return to the one she came from.
    /// </summary>
    [Theory]
    [InlineData(Map)]
    [InlineData(SceneNames.DRESSUP_SCENE_NAME)]
    public void ARunningDuelIsShownOnceOnTheSideAndDownloadedAgainForItsResult(string cameFrom)
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            // Makes another competition than Brunch the current one, to see that it is current
            // again after Back.
            CompetitionObject.Current = CompetitionObjectList.All.Last();
            StagedDuels.GiveEntry(0, 0, 0).inProgressShown = false;
        });
        player.GoTo(cameFrom);
        player.Do(() => Brunch.CheckResults(Brunch.LocalEntry!, null, tryToSkipTime: false));
        player.Sees("Opponent");
        player.Tap("Back", thenWait: 1);
        Assert.Equal((cameFrom, true), (player.Scene, player.Get(() => CompetitionObject.Current == CompetitionObjectList.All.Last())));
        Assert.Equal((true, ""), player.Get(() => (Brunch.LocalEntry!.inProgressShown, Brunch.LocalEntry.loadedCompetitionEntry.uid)));
    }

    /// <summary>
    /// Takes the result twice from the same entry. Setting shownLikes to -1 marks the likes as not
    /// yet settled; it happens once, so the second look meets what the first left behind.
    /// </summary>
    private static ((float Stars, int Likes) First, (float Stars, int Likes) Second) Judge(Player player, int own, int rival, int shows) =>
        player.Get(() =>
        {
            var entry = StagedDuels.GiveEntry(own, rival, shows);
            entry.shownLikes = -1;
            return (Look(entry), Look(entry));

            static (float Stars, int Likes) Look(CompetitionEntrySaveData entry)
            {
                var result = DuelResult.Of(entry, entry.loadedCompetitionEntry.usrs[1], Brunch);
                return (result.StarScore, result.ShownLikes);
            }
        });

    /// <summary>
    /// The button may take long to appear because the likes are counted up first, hence the 30
    /// seconds.
    /// </summary>
    private static int LikesShown(Player player)
    {
        player.Sees("Next", seconds: 30);
        return player.Get(() => CompetitionCompletedManager.CurrentEntrySaveData!.loadedCompetitionEntry.usrs[^1].FakeLikes);
    }

    /// <summary>
    /// Adds up how full the stars are, so a half-filled star counts as a half.
    /// </summary>
    private static float StarsShown() => Stage.FindAll<CompetitionStar>().Sum(star => star.Fill);

    /// <summary>
    /// Adds up the rewards of one type over the listed stars; an empty list gives 0.
    /// </summary>
    private static int Prize(RewardType type, int[] stars) =>
        Brunch.AllRewards.Where(reward => reward.Type == type && stars.Contains(reward.TargetStars)).Sum(reward => reward.Amount);

    private static (int Coins, int Bucks) Money(Player player) =>
        (player.Coins, player.Bucks);

    /// <summary>
    /// Has to start on the map, since the last wait ends as soon as another scene is active. The
    /// first wait lets a running transition finish before the check.
    /// </summary>
    private static void Reopen(Player player)
    {
        player.Until(() => !Transition.InTransition);
        player.Do(() => Brunch.CheckResults(Brunch.LocalEntry!, null, tryToSkipTime: false));
        player.Until(() => Scenes.ActiveName != Map);
    }

    /// <summary>
    /// Needs an open result, and returns only when the map is active, so callers can compare money
    /// right away.
    /// </summary>
    private static void Collect(Player player)
    {
        player.Tap("Next");
        player.Tap("#Collect");
        player.Until(() => Scenes.ActiveName == Map);
    }
}
