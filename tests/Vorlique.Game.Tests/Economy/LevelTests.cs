/*
 * Plays the level system through a running game: how stars become levels, how rewards are claimed
 * in popups and on the ladder, and what a restart keeps or restores. Most tests prepare static
 * game state inside player.Do, move through the screens with taps, and read the outcome with
 * player.Get. The popups appear on entering the room, so state has to be set before InRoom is
 * called. ClaimEverything and ClaimedLevels at the end are the shared ways to claim rewards and to
 * list what is claimed.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

/// <summary>
/// The catalogue is shared by the whole class, but only the test of lasting unlocks starts its
/// player with the options from it.
/// </summary>
public sealed class LevelTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    /// <summary>
    /// Reads static game state, so the tests use it only inside player.Get or player.Do.
    /// </summary>
    private static int Level => PlayerLevelSystem.CurrentPlayerLevel.LevelID;

    [Fact]
    public void OnlyTheBestScoreOfEachCompetitionCountsRoundedUpEvenAfterTheHubIsEmptied()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            // With the events reset before anything is recorded, the score cannot depend on a
            // subscriber that was there at the start.
            EventManager.ResetAllEvents();
            Statistics.RecordCompleted(101, won: true, likesGathered: 9, 4.1f);
            Statistics.RecordCompleted(101, won: false, likesGathered: 2, 1);
        });
        // The best result of competition 101 is 4.1, which counts as 5, and the later 1 adds
        // nothing.
        Assert.Equal((5, 1), player.Get(() => (PlayerLevelSystem.Score, Level)));

        player.Do(() => Statistics.RecordCompleted(102, won: false, likesGathered: 0, 0.1f));
        // Each competition is rounded up by itself: 4.1 and 0.1 give 5 + 1 = 6, where rounding
        // their sum of 4.2 would give 5. A lost competition counts too.
        Assert.Equal((6, 2), player.Get(() => (PlayerLevelSystem.Score, Level)));
    }

    [Fact]
    public void LevelUpsComeInTurnOnceAndSkipLevelsThatWereClaimed()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(5));
            // Level 4 is claimed beforehand, so the popups below have to go from level 3 straight
            // to level 5.
            PlayerLevelSystem.GetLevelByID(4)!.Rewards.ToList().ForEach(slot => slot.Reward());
        });
        player.InRoom().Sees("Level 2!");
        player.Tap("Claim all");
        player.Sees("Level 3!");
        player.Tap("#Close");
        player.Sees("Level 5!");
        player.Tap("#Close");

        // Entering the room again must not bring back the popups of levels 3 and 5, which were
        // closed without claiming.
        Assert.Empty(player.InRoom().Popups);
        Assert.Equal([2, 2, 4, 4], player.Get(ClaimedLevels));
    }

    [Fact]
    public void ALevelOnceReachedStaysThoughAnUpdateAsksMoreStarsForIt()
    {
        // Declared before the player so that it is disposed after it, since the player runs on
        // this folder.
        using var content = new ContentCopy();
        using var player = Player.Start(new PlayerOptions { ContentFolder = content.Folder });
        player.Do(() => Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(3)));
        player.InRoom().Tap("#Close");
        player.Sees("Level 3!");
        player.Close();
        const string Levels = "economy/levels.json";
        var table = File.ReadAllText(Path.Combine(content.Folder, Levels));
        // The table changes while the player is closed, so the new numbers are met when she opens
        // the game again.
        content.With(Levels, table.Replace("\"stars\": 7", "\"stars\": 20", StringComparison.Ordinal));
        player.Open();

        // She keeps level 3 although her stars no longer pay for it, and her progress to the next
        // level stands at 0 until they catch up.
        Assert.Equal((3, 0), player.Get(() => (Level, PlayerLevelSystem.GetProgressToNextLevel())));
        player.GoTo(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        player.Wait(2);
        player.Tap("Claim lasting rewards");
        Assert.Equal([2, 2, 3, 3], player.Get(ClaimedLevels));
    }

    [Fact]
    public void TheLevelIsMarkedAndLeadsToWhatTheClosedPopupsLeftUntilItIsClaimed()
    {
        using var player = Player.Start();
        Assert.False(IsMarked());
        player.Do(() =>
        {
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(15));
            // Claims everything beyond the first three levels, so that only the popups of levels 2
            // and 3 come up.
            PlayerLevelSystem.PlayerLevels.Skip(3).SelectMany(level => level.Rewards).ToList().ForEach(slot => slot.Reward());
        });
        player.InRoom().Sees("Level 2!");
        player.Tap("#Close");
        player.Sees("Level 3!");
        player.Tap("#Close");
        player.Restart();
        // Popups that were closed do not return after a restart, so the mark on the level button
        // is what still points to the unclaimed rewards.
        Assert.Empty(player.Popups);
        Assert.True(IsMarked());

        player.Tap("#Level", thenWait: 3);
        foreach (var reward in new[] { "3 Bucks", "Daily Bonus" })
        {
            player.Tap(reward);
            player.Tap("#CLAIM", thenWait: 1);
        }

        // The two claims above leave rewards of the free tier open, and these keep the mark until
        // the next step claims them for every level reached.
        Assert.True(IsMarked());
        player.Do(() => PlayerLevelSystem.PlayerLevels.Take(Level).ToList().ForEach(level => level.FreeTierReward?.Reward()));
        Assert.False(IsMarked());
        player.Tap("#Back", thenWait: 2);
        // The Daily Bonus claimed on the ladder opens its own popup once she is back.
        Assert.Equal(["DailyRewardSimplifiedPopup"], player.Popups);

        bool IsMarked() => player.Get(() => PlayerLevelIndicatorButton.Instance!.Node.Find<NotificationIndicator>() is not null);
    }

    [Fact]
    public void TheLevelUpPopupOffersOnlyWhatSheHasNotClaimed()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(2));
            // The premium reward of level 2 is the 3 Bucks. It is claimed before the popup opens,
            // which leaves only the hoodie to offer.
            PlayerLevelSystem.GetLevelByID(2)!.PremiumTierReward!.Reward();
        });
        player.InRoom().Sees("Level 2!");

        player.Sees("Hoodie");
        Assert.False(player.CanSee("3 Bucks"));
    }

    [Fact]
    public void TheLadderPaysOnceEvenIfThePopupClosesAsTheMoneyFliesAndNeverAboveTheLevel()
    {
        using var player = Player.Start();
        player.Do(() => Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(2)));
        player.Do(() => Scenes.Load(SceneNames.LEVEL_REWARDS_SCENE_NAME));
        player.Wait(2);
        player.Tap("3 Bucks");
        // The short wait lets the next tap, beside the popup, close it while the money is still
        // flying.
        player.Tap("#CLAIM", thenWait: 0.05);
        player.Tap(20, 150, thenWait: 1);
        // She starts with 10 and the reward adds 3; a second payment would show as 16.
        Assert.Equal(13, player.Bucks);

        // The first reward is already claimed and the second stands above her level, so both can
        // be opened but neither offers the claim button.
        foreach (var reward in new[] { "3 Bucks", "Daily Bonus" })
        {
            player.Tap(reward);
            Assert.False(player.CanTap("#CLAIM"));
            player.Tap("#Close");
        }
    }

    [Fact]
    public void TheLadderGivesAllThatWaitsAtOnceExceptWhatRunsOnAClock()
    {
        using var player = Player.Start();
        player.Do(() => Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(6)));
        player.GoTo(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        player.Wait(2);
        player.Tap("Claim lasting rewards");

        // Level 6 appears once, not twice, because its other reward is a timed buff that the
        // button leaves alone. The next assertion confirms that the buff has not started.
        Assert.Equal([2, 2, 3, 3, 4, 4, 5, 5, 6], player.Get(ClaimedLevels));
        Assert.Equal(0, player.Get(() => PlayerBuffsSystem.GetFullBuffDuration(BuffType.HalfTravelDuration)));
        player.DoesNotSee("Claim lasting rewards");
        player.DoesNotSee("#CLAIM");
    }

    [Fact]
    public void ClothesAreMarkedAsPremiumExactlyWhereTheyStandInThatTier()
    {
        using var player = Player.Start();
        var (marked, standing) = player.Get(() => (
            Catalogue.Clothes.Where(item => item.Price.IsPremium && item.HasFilter(Filter.ExclusivePremium) && !item.IsAlternative)
                .Select(item => item.Id)
                .ToArray(),
            PlayerLevelSystem.PlayerLevels.SelectMany(level => level.PremiumTierReward?.LevelReward.Items ?? [])
                .Select(item => item.Id)
                .Order()
                .ToArray()));

        // Both sides are sorted and compared item by item, so an unmarked premium item, a marked
        // item outside the tier and an item that stands there twice all fail.
        Assert.Equal(standing, marked.Order());
        // Without this, two empty lists would pass as equal.
        Assert.NotEmpty(marked);
    }

    [Fact]
    public void AskingForALevelsClothesLeadsToThatLevelOnTheLadder()
    {
        using var player = Player.Start().InRoom();
        var level = player.Get(() =>
        {
            // For these clothes the price amount is the number of the level that gives them. The
            // highest one is taken so that level 2 lies well out of view when the ladder opens
            // there.
            var item = Catalogue.Clothes
                .Where(item => item is { Price.ContentLock: ContentLockType.LevelingReward, IsAlternative: false })
                .MaxBy(item => item.Price.Amount)!;
            IBuyableObjectHelper.TryHandleUnclaimedLevelingReward(item);
            return item.Price.Amount;
        });
        player.Wait(3);

        player.Sees($"#Level {level}");
        player.DoesNotSee("#Level 2");
    }

    [Fact]
    public void TheViewClimbsTheLadderWithHerBar()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(13));
            // Leaves no reward waiting on the ladder, so the view has only her bar to follow.
            ClaimEverything();
        });
        player.GoTo(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        player.Wait(2);

        Assert.True(player.CanSee("#Level 13"));
        Assert.True(player.CanSee("#Score"));
    }

    [Fact]
    public void TheWheelTakesTheViewOffHerBar()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(13));
            ClaimEverything();
        });
        player.GoTo(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        // The wheel turns before the two seconds in which the view would otherwise climb to level
        // 13, so level 2 must still be in sight afterwards.
        player.Scroll(270, 500, -10);
        player.Wait(2);

        Assert.True(player.CanSee("#Level 2"));
    }

    [Fact]
    public void LastingUnlocksAreRestoredAtLoadAndNothingElseIsPaidAgain()
    {
        // Turkish has its own casing of the letter i, so a load that cased or compared names by
        // the current culture would fail here.
        using var player = Player.Start(catalogue.Options with { Culture = CultureInfo.GetCultureInfo("tr-TR") });
        player.Do(() =>
        {
            ClaimEverything();
            // Two lasting unlocks are undone behind the back of the claimed rewards, so after the
            // restart only those claims can bring them back.
            ClothingAlternativesController.SetUnlockedState(ClothingType.Haircut, false);
            FileDatabase.RemoveEntry("DailyRewardSettings");
        });
        // Taken after the claims and before the restart, so any reward that the load pays again
        // shows up as a difference.
        var (balances, buff) = (player.Balances(), player.Get(() => PlayerBuffsSystem.GetFullBuffDuration(BuffType.HalfTravelDuration)));
        player.Restart();

        Assert.Equal(balances, player.Balances());
        Assert.Equal(buff, player.Get(() => PlayerBuffsSystem.GetFullBuffDuration(BuffType.HalfTravelDuration)));
        Assert.True(player.Get(() => DailyRewardSettings.Unlocked));
        Assert.True(player.Get(() => ClothingAlternativesController.GetUnlockedState(ClothingType.Haircut)));
        Assert.True(player.Get(() => Catalogue.Clothes
            .Where(item => item is { Price.ContentLock: ContentLockType.LevelingReward, IsAlternative: false })
            .All(item => item.IsOwned())));
    }

    [Fact]
    public void AStoredLevelOfTheOlderSystemBecomesStarsWithoutPopups()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Progress.EarnStars(10);
            var old = new PlayerLevelSystemSaveData { currentLevelID = 3, levelIDReachedWithOldSystem = 0 };
            // Replaces the level entry in the save, so that the restart meets a stored level 3.
            FileDatabase.AddOrUpdateEntry("PlayerLevelSystem", old);
        });
        player.Restart();

        // The stored level decides the sum: 8 stars are expected, although 10 were given to
        // EarnStars above.
        Assert.Equal((3, 8), player.Get(() => (Level, PlayerLevelSystem.GetAllCompetitionHighscoreSum())));
        Assert.Empty(player.InRoom().Popups);
    }

    [Fact]
    public void ABuffIsLengthenedWhileItRunsAndStartsAfreshAfterwards()
    {
        const long hour = TimeSpan.MillisecondsPerHour;
        using var player = Player.Start().InRoom();
        Action grant = () => PlayerBuffsSystem.AddBuff(BuffType.DoubleVoteRewards, hour);
        player.Do(grant);
        player.Skip(TimeSpan.FromMinutes(30));
        player.Do(grant);
        player.Restart();
        // Half of the first hour is left when the second is added, which makes 90 minutes. The
        // little time that passes before the look brings the display to 1h 29m.
        player.InRoom().Sees("1h 29m");

        player.Skip(TimeSpan.FromHours(2));
        player.DoesNotSee("Double Voting Rewards Ends in:");
        player.Do(grant);
        // The buff has run out by now, so the new grant counts one hour alone and adds nothing to
        // the earlier ones.
        Assert.Equal(hour, player.Get(() => PlayerBuffsSystem.GetFullBuffDuration(BuffType.DoubleVoteRewards)));
    }

    /// <summary>
    /// Calls Reward on each slot directly and does not ask which level she has reached.
    /// </summary>
    private static void ClaimEverything() =>
        PlayerLevelSystem.PlayerLevels.SelectMany(level => level.Rewards).ToList().ForEach(slot => slot.Reward());

    /// <summary>
    /// Gives one entry for each claimed reward, in ladder order, so a level with both rewards
    /// claimed appears twice.
    /// </summary>
    private static int[] ClaimedLevels() =>
        [.. PlayerLevelSystem.PlayerLevels.SelectMany(level => level.Rewards.Where(slot => slot.IsClaimed).Select(_ => level.LevelID))];
}
