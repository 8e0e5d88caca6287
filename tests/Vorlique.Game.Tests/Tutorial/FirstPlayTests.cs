/*
 * Takes a simulated player through the tutorial, either from a first run to Chicago or from a
 * checkpoint that the test sets up by hand. The long runs share FollowToTheEnd, which reads
 * StatusOf, calls the test's own hook and lets the player follow the screen until the status is
 * Finish or the time runs out. Tests of a single moment often call StandIn, write TutorialState
 * and then open the scene, so that the scene finds the status in place. They change game state
 * inside player.Do and read it back inside player.Get.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Map;
using Vorlique.Game.Tests.Competition;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Tutorial;

public sealed class FirstPlayTests
{
    /// <summary>
    /// With WaitsForLoading off, a test can get hold of the player before FileDatabase has loaded,
    /// which is why StatusOf checks for that.
    /// </summary>
    private static readonly PlayerOptions Newcomer = new() { FirstRun = true, WaitsForLoading = false };
    /// <summary>
    /// Serves both as the bound that the journey test asserts and as the point where FollowToTheEnd
    /// gives up instead of looping for good.
    /// </summary>
    private static readonly TimeSpan LongestFirstPlay = TimeSpan.FromMinutes(10);

    [Fact]
    public void TheJourneyReachesChicagoInUnderTenMinutes()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(Newcomer);

        new Cast(player).Play("first-play");

        // Comparing status and city as one tuple makes a failure show both at once.
        Assert.Equal((TutorialStatus.Finish, "Chicago"), (StatusOf(player), player.Get(() => CityObject.CurrentlyAt!.Name)));
        Assert.InRange(TimePlayed(player), TimeSpan.Zero, LongestFirstPlay);
        Assert.False(player.CanSee("#HintBox"));
    }

    [Fact]
    public void TheScreenShowsTheWayOnAfterARestartAtEachCheckpoint()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(Newcomer);
        // Starts with IntroScene so that checkpoints[^1] has a value at the first step.
        List<TutorialStatus> checkpoints = [TutorialStatus.IntroScene];

        FollowToTheEnd(player, () =>
        {
            // IndexOf gives -1 for a status outside the sequence and 0 for its first entry, and
            // neither causes a restart. The comparison with the last entry keeps the player from
            // restarting again and again at the same checkpoint.
            if (StatusOf(player) is var status && TutorialState.TutorialSequence.IndexOf(status) > 0 && status != checkpoints[^1])
            {
                checkpoints.Add(status);
                player.Restart();
            }
        });

        // The list must equal itself sorted by place in the sequence. Had a restart thrown her
        // back, as in A, B, A, the sorted list would be A, A, B and the test would fail.
        Assert.Equal(checkpoints.OrderBy(status => TutorialState.TutorialSequence.IndexOf(status)), checkpoints);
        // The count includes the IntroScene put in at the start, so at least 19 restarts must have
        // happened.
        Assert.InRange(checkpoints.Count, 20, TutorialState.TutorialSequence.Length);
    }

    [Fact]
    public void NoBubbleCoversAControl()
    {
        using var player = Player.Start(Newcomer);
        // A set, because the same fault can turn up at many steps and should be reported once.
        HashSet<string> faults = [];

        // Bubbles are not judged while a transition between scenes is running.
        bool ShowsBubble() => player.CanSee("#HintBox") && !player.Get(() => Transition.InTransition);

        FollowToTheEnd(player, () => faults.UnionWith(ShowsBubble() ? player.Get(CoverCheck.Faults) : []));

        // Joins the faults into the message, so one failing run lists all that were found on the
        // way.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void TheCardOfACityBehindHerSaysWhenSheMayReturnAndTheBubbleKeepsOffIt()
    {
        using var player = Player.Start();
        player.StandIn("Ottawa", openUpTo: "Ottawa");
        // Set after StandIn and before the map opens, so that the map comes up at this checkpoint.
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.SecondCityReached);
        player.OpenMap();
        player.TapCity("Montreal");
        player.Tap("#Brunch with Girlies", thenWait: 2);

        player.Sees("You can fly back once you reach Chicago");
        player.Sees("Tap Ottawa to see its competitions.");
        Assert.Empty(player.Get(CoverCheck.Faults));
    }

    [Fact]
    public void TheBubbleUnderATallCardKeepsOffTheTabs()
    {
        using var player = Player.Start();
        player.StandIn("Montreal", openUpTo: "Ottawa");
        player.TakeResult(stars: 1);
        player.Do(() =>
        {
            TutorialState.TutorialStatus = TutorialStatus.BeginTravelToSecondCity;
            // Spending the exact balance leaves zero cherries, whatever amount she started with.
            CherriesSystem.Wallet.TrySpend(CherriesSystem.Wallet.Balance);
        });
        player.OpenMap();
        player.TapCity("Montreal");
        player.Tap("#Cold Day", thenWait: 2);

        player.Sees("Ottawa is open! Tap it to fly there.");
        Assert.Empty(player.Get(CoverCheck.Faults));
    }

    [Fact]
    public void TheBubblesKeepOffTheNotices()
    {
        using var player = Player.Start();
        player.StandIn("Montreal", openUpTo: "Ottawa");
        player.Do(() =>
        {
            TutorialState.TutorialStatus = TutorialStatus.BeginTravelToSecondCity;
            // The ids differ because a second notice with the same id would replace the first
            // instead of adding a row.
            Notifications.ScheduleActionableNotification("One", "", Clock.Now, null, "one");
            Notifications.ScheduleActionableNotification("Two", "", Clock.Now, null, "two");
        });
        player.OpenMap();
        player.Sees("Ottawa is open! Tap it to fly there.");
        Assert.Empty(player.Get(CoverCheck.Faults));

        player.Tap("#Shortcuts");
        player.Tap("Explore", thenWait: 0.4);
        player.Do(() => Notifications.Instance!.Show());
        player.Sees("Let's find Ottawa.");
        player.Do(() => Notifications.ScheduleActionableNotification("Three", "", Clock.Now, null, "three"));
        player.Wait(2);
        // The list was opened by Show before the third notice came, yet two seconds later its
        // holder must be inactive. That is why Show is called once more: CoverCheck needs an open
        // list beside the bubble.
        Assert.False(player.Get(() => Notifications.Instance!.Holder.Active));
        player.Do(() => Notifications.Instance!.Show());
        player.Wait(2);
        Assert.Empty(player.Get(CoverCheck.Faults));
    }

    [Fact]
    public void APlayerWithNoMoneyLeftAndNobodyToVoteOnStillGetsThere()
    {
        // Started without World.WithHousePlayers, which is how the test leaves her nobody to vote
        // on.
        using var player = Player.Start(Newcomer);
        var cartsOutOfReach = 0;

        FollowToTheEnd(player, () =>
        {
            // The check on coins counts each cart once. After the wallets are emptied it stays
            // false at the following steps until she has earned something again.
            if (player.CanTap("Buy all") && player.Coins > 0)
            {
                cartsOutOfReach++;
                player.Do(() => new[] { CoinsSystem.Wallet, BucksSystem.Wallet, CherriesSystem.Wallet }
                    .ToList()
                    .ForEach(wallet => wallet.TrySpend(wallet.Balance)));
            }
        });

        // An exact count, so it has to change if the tutorial gains or loses a cart that she
        // reaches with coins in hand.
        Assert.Equal(2, cartsOutOfReach);
    }

    [Fact]
    public void DoingAsTheHintsSayEarnsThreeStarsAndNothingThatSheIsToBuyIsNeedless()
    {
        using var world = World.WithHousePlayers();
        // Covers competitions 101 to 112. Assert.All goes on after a failure and reports every id
        // that failed.
        Assert.All(Enumerable.Range(101, 12), id =>
        {
            // A new player for each competition, so that nothing bought for one is already owned
            // in the next.
            var player = world.Join();
            var look = DressAsTheHintsSay(player, id);
            // The lowest result against any rival in the pool counts, so the hinted look must earn
            // three stars even in the worst pairing.
            var stars = world.PoolOf(id).Min(rival => player.StarsAgainst(rival, look, id));
            Assert.InRange(stars, 3, 5);

            // In the three that everyone enters, three stars will do. Elsewhere a piece has to be worth a star.
            var enough = id is 101 or 105 or 109 ? 3 : stars;
            // A look with one of her own pieces must fall short of enough. For 101 that means at
            // most 2 stars; for 102 with a worst result of 4 it means at most 3. If no owned piece
            // fits the dress code, there is nothing to check and the assertion passes.
            Assert.All(player.Get(() => WithHerOwn(look, id)), own =>
                Assert.InRange(player.StarsAgainst(world.PoolOf(id)[0], own, id), 0, enough - 1));
            player.Close();
        });
    }

    [Fact]
    public void TheHintsLeadToHerOwnPurseThatTheJudgesLove()
    {
        const int HeartBag = 37360;
        using var player = Player.Start();
        // She must have the purse before the hints are followed, since they are to choose it from
        // what she owns.
        player.Do(() => Catalogue.FindClothing(HeartBag)!.Reward());

        Assert.Contains(HeartBag, DressAsTheHintsSay(player, competition: 112));
    }

    [Fact]
    public void SheKeepsEverySkinButOnlyTheHairstyleThatSheEndsOnAndHerPortraitShowsBoth()
    {
        using var player = Player.Start(Newcomer);
        player.Tap("Accept");
        player.Tap("No, thanks");
        player.Sees("Appearance", seconds: 20);
        player.Tap("#Item 70005");
        player.Tap("#Item 70003");

        // The second tap of a double tap must not skip the hairstyles.
        var next = player.Locate("Next");
        // The position is kept from before the first tap, so the second one lands on the same spot
        // 0.1 seconds later even if the screen has changed by then.
        player.Tap(next.X, next.Y, thenWait: 0.1);
        player.Tap(next.X, next.Y, thenWait: 1);
        player.Tap("#Item 60040");
        player.Tap("#Item 60080");
        player.Tap("Next");
        player.Sees("1st Requirement");

        // 60000 and 70000 are never tapped here. They show what becomes of pieces she did not
        // pick: 70000 ends up owned, 60000 does not.
        int[] tried = [60000, 60040, 60080, 70000, 70003, 70005];
        Assert.Equal([60080, 70000, 70003, 70005], player.Get(() => tried.Where(id => Catalogue.FindClothing(id)!.IsOwned()).ToArray()));
        // Intersect keeps the order of tried, so the order of the pieces in the loadout does not
        // matter.
        Assert.Equal([60080, 70003], tried.Intersect(player.Get(() => Catalogue.PlayerLook.Loadout.ToIds())));
        Assert.Equal([60080, 70003], tried.Intersect(player.Get(() => Portrait(PlayerIcon.IconSpriteID))));

        // Looks up the icon by id among the "Avatar" icons and returns the ids of what its sitter
        // wears. An unknown icon makes it throw, which fails the test.
        static List<int> Portrait(int icon) => Catalogue.PlayerIcons["Avatar"].Find(each => each.Id == icon)!.Sitter.Select(item => item.Id).ToList();
    }

    [Fact]
    public void TheCoinsForOttawaComeAsSheCollectsThem()
    {
        using var player = Player.Start();
        player.StandIn("Ottawa");
        player.Do(() =>
        {
            // Starting from zero means that any coins counted later came from the reward.
            CoinsSystem.Wallet.TrySpend(CoinsSystem.Wallet.Balance);
            TutorialState.TutorialStatus = TutorialStatus.SecondCityReached;
            CompetitionObject.Current = CompetitionObjectList.All.WithId(102);
        });
        player.GoTo(SceneNames.DRESSUP_SCENE_NAME);
        player.Sees("Additional Reward");
        Assert.Equal(0, player.Coins);

        player.Tap("Collect", thenWait: 2);
        // The upper bound sets no limit; what matters is that the reward reaches the smallest
        // amount the controller hands out.
        Assert.InRange(player.Coins, DressupSceneController.DONT_GIVE_COINS_REWARD_IF_DIFFERENCE_BELOW, int.MaxValue);
    }

    [Fact]
    public void ChicagoWelcomesHerOnTheMapWhereverSheLandsUntilSheHasReadIt()
    {
        const string welcome = "Welcome to Chicago!";
        using var player = Player.Start();
        player.StandIn("Vancouver", openUpTo: "Chicago");
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToFourthCity);
        player.FlyTo("Chicago");
        // She leaves for her room before the flight ends, so she lands away from the map and the
        // welcome has to wait for her.
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        player.Skip(TimeSpan.FromMinutes(1));
        player.Wait(1);
        Assert.Equal(TutorialStatus.Finish, StatusOf(player));

        player.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        player.Sees(welcome);
        // Restarting before the button is tapped must bring the welcome back, although the status
        // is Finish already. So Finish alone does not mean that she has read it.
        player.Restart();
        player.Sees(welcome);
        player.Tap("Let's play!");
        player.Restart();
        Assert.False(player.CanSee(welcome));
    }

    [Fact]
    public void TheSpotlightLeavesOnlyItsControlOpenAndGoesWhenTheFlightIsWaitedOut()
    {
        using var player = Player.Start();
        player.StandIn("Ottawa", openUpTo: "Vancouver");
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToThirdCity);
        player.FlyTo("Vancouver");

        Assert.True(player.CanTap("#SkipWithBucks"));
        Assert.All(["#Shop", "#Menu", "#Level", "#Shortcuts"], control => Assert.False(player.CanTap(control)));

        // Lets the flight run out instead of paying to skip it, so the spotlight has to go without
        // its control being tapped.
        player.Skip(TimeSpan.FromSeconds(30));
        player.Sees("Competitions in Vancouver");
        Assert.Empty(player.Popups);
        Assert.True(player.CanTap("#Shop"));
    }

    /// <summary>
    /// Opens the dress-up scene for the competition with nothing on, follows the hints until one of
    /// the two closing texts shows, and returns the ids of what she then wears. It changes the
    /// player's tutorial status and current competition and leaves them so.
    /// </summary>
    private static int[] DressAsTheHintsSay(Player player, int competition)
    {
        player.Do(() =>
        {
            TutorialState.TutorialStatus = TutorialStatus.AfterFirstCompetitionEntered;
            CompetitionObject.Current = CompetitionObjectList.All.WithId(competition)!;
            Catalogue.PlayerLook.UpdateClothes([]);
            Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        });
        for (var steps = 0; !player.CanSee("All set!") && !player.CanSee("Ready to shine?"); steps++)
        {
            // Allows 40 steps. If neither text has appeared by then, the test fails and prints
            // what is on the screen.
            Assert.True(steps < 40, player.Look());
            player.Follow();
            player.Wait(1);
        }

        return player.Get(() => Catalogue.PlayerLook.Loadout.ToIds().ToArray());
    }

    /// <summary>The looks that meet the dress code with one of her own pieces in place of one for sale.</summary>
    private static int[][] WithHerOwn(int[] look, int competition)
    {
        var dressCode = CompetitionObjectList.All.WithId(competition)!.RequirementsHardHolders;
        // Swaps one piece at a time, and only for an owned piece of the same type. With a look of
        // 1, 2, 3 where 2 is for sale and she owns 8 and 9 of its type, this gives 1, 8, 3 and 1,
        // 9, 3. OfType drops ids that the catalogue does not find.
        var swaps = from piece in look.Select(Catalogue.FindClothing).OfType<ClothingObject>()
                    where !piece.IsOwned()
                    from own in Catalogue.ClothesOf(piece.ExternalType)
                    where own.IsOwned() && !own.IsEmpty
                    select Array.ConvertAll(look, id => id == piece.Id ? own.Id : id);
        // The query runs here, not where it is written. Building the array at once keeps the
        // catalogue lookups inside the caller's player.Get.
        return [.. swaps.Where(ids => RequirementsHelper.AllMet(dressCode, Loadout.FromIds(ids)))];
    }

    /// <summary>
    /// Gives None until the database is loaded, so callers can ask at any time, even right after a
    /// restart.
    /// </summary>
    private static TutorialStatus StatusOf(Player player) =>
        player.Get(() => FileDatabase.Loaded ? TutorialState.TutorialStatus : TutorialStatus.None);

    /// <summary>
    /// Counts from the start of the world's clock, not from the moment this player joined.
    /// </summary>
    private static TimeSpan TimePlayed(Player player) => player.World.Time.GetUtcNow() - player.World.Time.Start;

    /// <summary>Plays as someone who knows nothing but what the screen shows her.</summary>
    private static void FollowToTheEnd(Player player, Action beforeEachStep)
    {
        while (StatusOf(player) != TutorialStatus.Finish)
        {
            if (TimePlayed(player) > LongestFirstPlay)
            {
                Assert.Fail($"She is stuck at {StatusOf(player)}.\n{player.Look()}");
            }

            // The hook runs before the step, so it sees the screen she is about to act on and may
            // change it, for example by a restart or by emptying her wallets.
            beforeEachStep();
            player.Follow();
        }
    }
}
