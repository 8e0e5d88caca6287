/*
 * Checks who is paid for the chests that a club's challenges open during a season, and that a
 * chest pays once. Two full challenges fill a chest; tests get there with FinishChallenges, or by
 * choosing easy and collecting 30 stars per member, so 60 for a club of two. Payment is shown by
 * comparing balances from before and after. Where a chest still waits for someone who has left or
 * been put out, TakeWhatIsHers collects it from the notice that she gets.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Tests.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Clubs.Guild;

namespace Vorlique.Game.Tests;

public sealed class SeasonPrizeTests : IDisposable
{
    private const int FirstSeasonsHat = 49100;

    private readonly Player player = Player.Start().Found("Velvet");

    private (int Bucks, int Cherries) Money => MoneyOf(player);

    public void Dispose() => player.Dispose();

    [Fact]
    public void TwoChallengesOpenTheFirstChestWhichPaysOnce()
    {
        // One full week and 29 of 30 stars in the second stop a single star short of the chest.
        player.FinishChallenges(1).NextWeek().Choose(ChallengeDifficulty.easy).Collect(29).InClubs();
        Assert.False(player.CanTap("#Chest 1") || HasBadge(player));
        player.Sees("1 more full week opens a chest with at least 9 bucks and 40 cherries.");
        var before = Money;

        player.Collect(1);
        Assert.True(HasBadge(player));
        player.Tap("#Chest 1");
        player.Do(() =>
        {
            // Her one confirmation makes the claim twice.
            var popup = BaseScene.Instance!.GetActivePopupOfType<GuildRewardsPopup>()!;
            // Adding the delegate to itself doubles its list of calls, so one tap runs the claim
            // twice. The sum below allows for one payment only.
            popup.ActionOnClick += popup.ActionOnClick;
        });
        player.Tap("Collect", thenWait: 2);

        Assert.Equal((before.Bucks + 9, before.Cherries + 40), Money);
        // The claim has to survive a restart, or the badge and the chest would be back.
        player.Restart();
        player.Until(() => GuildsLoader.playerGuild is not null);
        Assert.False(HasBadge(player) || player.InClubs().CanTap("#Chest 1"));
    }

    [Fact]
    public void TheNextChestTakesWholeWeeksThatTheSeasonStillHas()
    {
        // The running week counts among the full weeks as long as it is unfinished. At 15 and 27
        // of 30 she needs to finish it and play another; three stars later only the other one is
        // left.
        player.Choose(ChallengeDifficulty.easy).Collect(15).NextWeek().Choose(ChallengeDifficulty.easy).Collect(27).InClubs();
        player.Sees("2 more full weeks open a chest");
        player.Collect(3);
        player.Sees("1 more full week opens a chest");

        // In the fourth week the club stands at two and a half challenges, so the next chest, at
        // four, takes two weeks, and two remain. In the fifth only one remains, so the promise
        // disappears.
        player.NextWeek().FinishChallenges(1).NextWeek();
        player.Sees("2 more full weeks open a chest");
        player.NextWeek();
        player.DoesNotSee("more full week");
    }

    [Fact]
    public void HerClubIsNotJudgedBeforeHerSaveHasComeFromTheServer()
    {
        var bea = player.World.Join(new PlayerOptions { WaitsForLoading = false });
        bea.FinishesLoading();
        bea.Register();
        // Three full challenges open just the first chest, so once it is collected nothing is left
        // unclaimed.
        bea.Found("Silk").FinishChallenges(3).InClubs().Tap("#Chest 1");
        bea.Tap("Collect", thenWait: 2);
        Assert.True(bea.Await(FileDatabase.ForceSaveAsync));
        bea.Close();
        // With the local saves deleted, what she had claimed can only come back from the server.
        Array.ForEach(Directory.GetFiles(bea.DataFolder, "SaveData*"), File.Delete);

        bea.Open();
        bea.SetLag(1);
        bea.Until(() => GuildsLoader.playerGuildName != "");

        // By the time her club's name is known the save must already be loaded. Judging the club
        // earlier would use empty data, overwrite what was saved about her joining, and offer the
        // claimed chest again.
        Assert.True(bea.Get(() => FileDatabase.Loaded && GuildCompetitionAndChallegeInfo.seasonId == 1));
        bea.Until(() => GuildsLoader.playerGuild is not null);
        Assert.Equal("1-0-Silk", bea.Get(() => GuildsLoader.LoadPlayerJoinedData().value));
        Assert.False(bea.Get(() => GuildCompetitionAndChallegeInfo.unclaimedReward));
    }

    [Fact]
    public void TheEleventhTapOpensLastSeasonsGiftAndSheCanWearItsHat()
    {
        player.FinishChallenges(5).NextWeek().InClubs().Tap("#Chest 6");
        // Ten taps must leave the gift closed, with no second popup over it; the next one opens
        // it.
        for (var tap = 0; tap < 10; tap++)
        {
            player.Tap(100, 100);
        }

        player.Wait(3);
        Assert.Equal(["GuildsGiftPopup"], player.Popups);
        player.Tap(100, 100);
        player.Sees("+30");
        player.Tap("Collect");
        player.Sees("Item unlocked!");
        player.DoesNotSee("#Chest 6");

        player.Do(() => Scenes.Load(SceneNames.DRESSUP_SCENE_NAME));
        player.Wait(1);
        // The first tab is passed over, and the hat is looked for in the next one that holds hats.
        var tab = "#" + player.Get(() => Catalogue.Tabs.Skip(1).First(tab => tab.HasClothingType(ClothingType.Hat)).Name);
        player.ScrollTo(tab);
        player.Tap(tab);
        player.Tap("#Type Hat");
        player.Tap($"#Item {FirstSeasonsHat}");
        Assert.True(player.Get(() => Catalogue.FindClothing(FirstSeasonsHat)!.Worn));
    }

    [Fact]
    public void ALateJoinerMissesTheTiersAlreadyPassedAndLeavingClearsHerBadge()
    {
        player.FinishChallenges(3);
        var late = player.World.Join().JoinClubOf(player);
        Assert.False(HasBadge(late));

        // A club of two needs 60 stars on easy. This is its fourth full challenge, so it fills the
        // second chest, the first that she was there for.
        player.NextWeek().Choose(ChallengeDifficulty.easy).Collect(60);
        late.InClubs().Tap("Let's go!");
        Assert.Equal((false, true, true), (late.CanTap("#Chest 1"), late.CanTap("#Chest 2"), HasBadge(late)));

        late.FromClubMenu("Leave", "Yes, I'm Sure");
        TakeWhatIsHers(late);
        late.Tap("Velvet");
        // She now looks at the club as a visitor: its progress is shown, but neither its chest nor
        // a badge is hers.
        late.Sees("60 / 60");
        Assert.False(HasBadge(late) || late.CanTap("#Chest 2"));
    }

    [Fact]
    public void WhoJoinsAfterASeasonHasNoPartInItsChests()
    {
        var member = player.World.Join().JoinClubOf(player);
        player.FinishChallenges(5).NextWeek();
        // Both are members when the new season begins, but only the first was there while the old
        // one was played.
        var late = player.World.Join().JoinClubOf(player).InClubs();

        member.InClubs().Sees("Still yours from last season");
        late.DoesNotSee("Still yours from last season");
        Assert.False(HasBadge(late));
    }

    [Fact]
    public void ASaveThatOutlivesTheBackendsDatabaseCostsHerNoChest()
    {
        // The saved value does not match the newly founded club, and it must not count against her
        // as a late joiner.
        player.Do(() => GuildsLoader.SavePlayerJoinedData(new() { value = "3-0-Velvet" }));
        player.Restart();
        player.FinishChallenges(2).InClubs();
        Assert.True(player.CanTap("#Chest 1"));
    }

    /// <summary>
    /// In the Velvet row the old club is disbanded and she reuses its name, so a matching name
    /// alone must not mark her as late. The third value swaps in a saved text that holds no club
    /// name at all.
    /// </summary>
    [Theory]
    [InlineData("Silk", false)]
    [InlineData("Silk", true)]
    [InlineData("Velvet", false)]
    public void WhoJoinedLateAndFoundsHerOwnClubGetsItsChestsButNotThoseThatSheHadMissed(string own, bool joinedWithAnEarlierVersion)
    {
        player.FinishChallenges(3);
        var late = player.World.Join().JoinClubOf(player).InClubs();
        late.Tap("Let's go!");
        if (own == "Velvet")
        {
            player.InClubs().FromClubMenu("Disband club", "#Disband");
        }
        else
        {
            late.FromClubMenu("Leave", "Yes, I'm Sure");
        }

        late.IsOnTheListWithoutAClub();
        if (joinedWithAnEarlierVersion)
        {
            late.Do(() => GuildsLoader.SavePlayerJoinedData(new() { value = "1-1" }));
        }

        late.Found(own).Choose(ChallengeDifficulty.easy).Collect(30);
        late.NextWeek().Choose(ChallengeDifficulty.easy).Collect(30);
        Assert.True(late.InClubs().CanTap("#Chest 1"));

        // Back in the first club, the chest that she missed must still be closed to her, even
        // though she has since founded and left a club of her own. The Velvet row has no old club
        // to return to.
        if (own != "Velvet")
        {
            late.FromClubMenu("Leave", "Yes, I'm Sure");
            TakeWhatIsHers(late);
            late.JoinClubOf(player).InClubs();
            Assert.False(late.CanTap("#Chest 1"));
        }
    }

    [Theory]
    [InlineData("Leave club", "Yes, I'm Sure")]
    [InlineData("Disband club", "#Disband")]
    public void AModeratorWhoEndsHerClubIsPaidWhatWaitsThere(params string[] taps)
    {
        player.FinishChallenges(2).InClubs();
        var before = Money;
        player.FromClubMenu(taps);
        TakeWhatIsHers(player);

        Assert.Equal((before.Bucks + 9, before.Cherries + 40), Money);
        player.IsOnTheListWithoutAClub();
    }

    /// <summary>
    /// The longer path puts out one member and the shorter one ends the whole club. Either may
    /// reach her on the club page, with the chest open in front of her, or while her game is
    /// closed.
    /// </summary>
    [Theory]
    [InlineData("members/BEA/command", "")]
    [InlineData("members/BEA/command", "opens it")]
    [InlineData("members/BEA/command", "is away")]
    [InlineData("command", "")]
    [InlineData("command", "is away")]
    public void AnEarnedChestIsHersIfSheIsPutOut(string command, string meanwhile)
    {
        var bea = player.World.Join().JoinClubOf(player);
        player.Choose(ChallengeDifficulty.easy).Collect(60).NextWeek().Choose(ChallengeDifficulty.easy).Collect(60);
        bea.InClubs().Tap("Let's go!");
        if (meanwhile == "opens it")
        {
            bea.Tap("#Chest 1");
        }

        // Both are read while her game is still running, since the next step may close it.
        var (before, uid) = (MoneyOf(bea), bea.Uid);
        if (meanwhile == "is away")
        {
            bea.Close();
        }

        // Replace changes nothing in the path that ends the club, as it does not contain the
        // placeholder.
        player.Store($"Guilds/live/Guilds/Velvet/{command.Replace("BEA", uid)}", "0");
        if (meanwhile == "is away")
        {
            bea.Open();
        }

        TakeWhatIsHers(bea);
        Assert.Equal((before.Bucks + 9, before.Cherries + 40), MoneyOf(bea));
        bea.InClubs().IsOnTheListWithoutAClub();
    }

    [Fact]
    public void AMemberSinceLastSeasonWhoLeavesAndComesBackIsPaidForEachChestOnce()
    {
        var bea = player.World.Join().JoinClubOf(player);
        // Five weeks make a season, so Bea enters the new one as a member from its first day.
        for (var week = 0; week < 5; week++)
        {
            player.NextWeek();
        }

        player.Choose(ChallengeDifficulty.easy).Collect(60).NextWeek().Choose(ChallengeDifficulty.easy).Collect(60);
        bea.InClubs().Tap("Let's go!");
        var before = MoneyOf(bea);
        bea.FromClubMenu("Leave", "Yes, I'm Sure");
        TakeWhatIsHers(bea);
        bea.Found("Silk").InClubs().FromClubMenu("Leave", "Yes, I'm Sure");
        bea.IsOnTheListWithoutAClub();
        // Two more full challenges make four, which fills the second chest while Bea is out of the
        // club.
        player.NextWeek().FinishChallenges(2);
        bea.JoinClubOf(player).InClubs();

        Assert.Equal((before.Bucks + 9, before.Cherries + 40), MoneyOf(bea));
        // The first chest was paid when she left and stays closed. The second is open to her
        // although she has only just returned, and her balance shows that it has not been paid
        // yet.
        Assert.Equal((false, true), (bea.CanTap("#Chest 1"), bea.CanTap("#Chest 2")));
    }

    [Theory]
    [InlineData("members/BEA/command", false)]
    [InlineData("command", false)]
    [InlineData("command", true)]
    public void WhatHerClubReachesWhileSheIsAwayIsHersOnceAndOnlyUntilSheIsPutOut(string command, bool crashesAsSheHearsOfIt)
    {
        var bea = player.World.Join().JoinClubOf(player);
        player.Choose(ChallengeDifficulty.easy).Collect(60).NextWeek().Choose(ChallengeDifficulty.easy);
        // Her game must know the club before it goes away, or there would be no membership to
        // settle later.
        bea.Until(() => GuildsLoader.playerGuild is not null);
        var (before, uid) = (MoneyOf(bea), bea.Uid);
        if (crashesAsSheHearsOfIt)
        {
            bea.GoOffline();
        }
        else
        {
            bea.Close();
        }

        // These stars fill the first chest before she is put out, so it belongs to her even though
        // her game has not heard of it.
        player.Collect(60).Store($"Guilds/live/Guilds/Velvet/{command.Replace("BEA", uid)}", "0");
        // A club that has been ended cannot play on. In the other row it goes on to fill the
        // second chest without her, and the final sum shows that she gets nothing for that.
        if (command != "command")
        {
            player.NextWeek().FinishChallenges(3);
        }

        if (crashesAsSheHearsOfIt)
        {
            bea.SetLag(2);
            bea.GoOnline();
            bea.Until(() => GuildsLoader.playerGuildName == "");
            // The lag holds back the reads that follow the news, so the game dies after learning
            // that she is out but before it can settle her chests.
            bea.Kill();
        }

        bea.Open();
        TakeWhatIsHers(bea);
        // Starting once more would pay her again if the first payment had not been recorded.
        bea.Restart();
        bea.InClubs().IsOnTheListWithoutAClub();

        Assert.Equal((before.Bucks + 9, before.Cherries + 40), MoneyOf(bea));
    }

    [Fact]
    public void AnotherClubThatIsHersBeforeSheHasReadOfHerChestsCostsHerNothing()
    {
        player.FinishChallenges(2);
        var before = Money;
        player.Store("Guilds/live/Guilds/Velvet/command", "0");
        player.Sees("You are no longer in your club");
        // Silk becomes her club while the notice about Velvet is still unanswered. The chest must
        // be paid from the old club all the same.
        player.Found("Silk").Tap("OK");
        player.InClubs().Sees("It is yours already!");

        Assert.Equal((before.Bucks + 9, before.Cherries + 40), Money);
    }

    [Fact]
    public void ChestsThatSheHasYetToHearOfFollowHerToAnotherDevice()
    {
        var bea = player.World.Join().JoinClubOf(player);
        bea.Register();
        player.Choose(ChallengeDifficulty.easy).Collect(60).NextWeek().Choose(ChallengeDifficulty.easy).Collect(60);
        bea.Until(() => GuildCompetitionAndChallegeInfo.unclaimedReward);
        var phone = player.World.Join();
        // The phone's guest has bucks of her own. They are added to the account on switching, as
        // the expected sum shows, while the cherries stay those of the account.
        var (before, guest) = (MoneyOf(bea), MoneyOf(phone).Bucks);
        player.Store($"Guilds/live/Guilds/Velvet/members/{bea.Uid}/command", "0");
        bea.Sees("You are no longer in your club");

        phone.SwitchToRegistered();
        TakeWhatIsHers(phone);
        Assert.Equal((before.Bucks + guest + 9, before.Cherries + 40), MoneyOf(phone));
        bea.Sees("Logged out");
        bea.Wait(1);
        // The chest has been collected on the phone, so the first device must not go on offering
        // it after the logout.
        Assert.False(bea.CanSee("You are no longer in your club"));
    }

    [Fact]
    public void AGameThatSleepsThroughTwoSeasonsIsNotPaidForTheOldOne()
    {
        player.FinishChallenges(2).InClubs().GoOffline();
        // From the second week, nine more lead to the eleventh, the first of season three. The
        // season between passes entirely while she is offline.
        for (var week = 0; week < 9; week++)
        {
            player.Skip(TimeSpan.FromDays(7));
        }

        player.GoOnline();
        player.Sees("Season 3", seconds: 60);
        Assert.False(HasBadge(player) || player.CanTap("#Chest 1") || player.CanTap("#Chest 4"));
    }

    /// <summary>
    /// The first number is the tier's own pay, then come 4 for a hard, 3 for a normal and 2 for an
    /// easy challenge. Tier 0 is the first chest, so two easy weeks give 5 + 2 + 2, the 9 bucks
    /// expected elsewhere.
    /// </summary>
    [Theory]
    [InlineData(0, 5 + 4 + 2 + 3)]
    [InlineData(1, 10 + 4 + 2 + 3 + 2 + 4)]
    public void ATierPaysForEveryChallengeThatHelpedToFillIt(int tier, int bucks) => Assert.Equal(bucks, player.Get(() =>
    {
        // The first two fall short, by a city and by one star of ten, so the third helps to fill
        // tier 0. Tier 1 counts all five, including the one without members.
        var club = new Guild("Silk")
        {
            currentSeasonChallenges =
            [
                new() { challengeDifficulty = ChallengeDifficulty.hard, members = 1, neededStars = 9, neededCities = 1, gotStars = 10 },
                new() { challengeDifficulty = ChallengeDifficulty.easy, members = 2, neededStars = 5, gotStars = 9, gotCities = 4 },
                new() { challengeDifficulty = ChallengeDifficulty.normal, members = 1, neededStars = 5, gotStars = 50 },
                new() { challengeDifficulty = ChallengeDifficulty.easy, members = 0 },
                new() { challengeDifficulty = ChallengeDifficulty.hard, members = 1, neededStars = 5, gotStars = 5 },
            ],
        };
        // Bucks come first among the rewards; the cast would throw if something else stood there.
        return ((CurrencyReward)new SeasonPrize(club, GuildCompetitionAndChallegeInfo.seasonId, tier).Rewards()[0]).Amount;
    }));

    /// <summary>It comes as she collects it, and not before.</summary>
    private static void TakeWhatIsHers(Player player)
    {
        // Closing the notice only brings up the reward, so the balance must not move until
        // Collect. How much was paid is left to the callers to check.
        player.Sees("You are no longer in your club");
        var before = MoneyOf(player);
        player.Tap("OK");
        player.Sees("Congratulations!");
        Assert.Equal(before, MoneyOf(player));
        player.Tap("Collect", thenWait: 2);
        Assert.NotEqual(before, MoneyOf(player));
    }

    /// <summary>
    /// Both balances are read in one call, so they belong to the same moment.
    /// </summary>
    private static (int Bucks, int Cherries) MoneyOf(Player player) =>
        player.Get(() => (BucksSystem.Wallet.Balance, CherriesSystem.Wallet.Balance));

    /// <summary>
    /// Single throws unless exactly one bottom menu is on stage. A missing indicator and one that
    /// is not running both count as no badge.
    /// </summary>
    private static bool HasBadge(Player player) => player.Get(() =>
        Stage.FindAll<BottomMenuGuildsNavigationView>().Single().Node.Find<NotificationIndicator>() is { IsRunning: true });
}
