/*
 * Tests the timing and bookkeeping of a single entry: when it counts as completed, how much each
 * skip takes, how scripted durations run out, and that a result is paid once. Most tests work on
 * the competition objects directly inside the game, with Lasting supplying one of a chosen
 * duration. Others restart or reopen the game to see what a saved entry becomes, after a change of
 * content or from an older form of the save.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Tools;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Competition;

public sealed class EntryTests : IDisposable
{
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(1001, Entered)]
    [InlineData(1000, Completed)]
    public void AnEntryCompletesWithASecondToGo(long left, CompetitionCompletionStatus expected) => player.Do(() =>
    {
        var competition = Lasting(90_000);
        var entry = competition.GetEntrySaveData("me");
        // Moves the start back so that exactly the given time is left. The entry is completed from
        // 1000 ms on, not at zero; 1001 still counts as running.
        entry.entryTimestamp -= 90_000 - left;

        Assert.Equal(expected, competition.GetStatus(entry));
    });

    [Theory]
    [InlineData(false, new long[] { 45_000, 22_500, 12_500 })]
    [InlineData(true, new long[] { 22_500, 11_250, 6_250 })]
    public void ThreeSkipsTakeAHalfAQuarterAndANinth(bool buffed, long[] expected) => player.Do(() =>
    {
        // The buff comes before the entry is made, so the entry gets the halved duration of
        // 45,000.
        if (buffed)
        {
            PlayerBuffsSystem.AddBuff(BuffType.HalfCompetitionTime, 1000);
        }

        var competition = Lasting(90_000);
        var entry = competition.GetEntrySaveData("me");
        List<long> left = [];
        // Each skip takes a share of the full duration, not of what is left: 90,000 - 45,000 -
        // 22,500 - 10,000 gives 12,500. CanSkip ends the loop after the third, though time
        // remains.
        while (competition.CanSkip(entry))
        {
            competition.SkipCompetitionTime(entry);
            left.Add(competition.TimeLeft(entry));
        }

        Assert.Equal(expected, left);
    });

    [Fact]
    public void AnEntryEndsAsItsCardSaidThoughAnUpdateMakesTheCompetitionLonger()
    {
        using var content = new ContentCopy();
        using var entrant = Player.Start(new PlayerOptions { ContentFolder = content.Folder });
        entrant.EnterDirectly();
        entrant.Close();
        const string City = "competitions/cities/01-montreal.json";
        // Changed while the game is closed: one minute becomes five hours. The entry made before
        // must still end after its one minute.
        content.With(City, File.ReadAllText(Path.Combine(content.Folder, City)).Replace("00:01:00", "05:00:00", StringComparison.Ordinal));
        entrant.Open();
        entrant.Skip(TimeSpan.FromMinutes(1));

        entrant.Sees("Tap to check results");
    }

    [Fact]
    public void TheSingleEntryOfAnOlderSaveBecomesThePlayersRecord()
    {
        // The older form keeps the only entry inside the competition's own record, under its id as
        // the key.
        player.Do(() => FileDatabase.AddOrUpdateEntry("101", new CompetitionObjectSaveData
        {
            status = Entered,
            entryTimestamp = 123,
            skippedTimes = 2,
            doubleRewards = true,
            loadedLocalUserCompetitionEntry = new("key", [new("rival", "Rival", [1100], 4) { FakeLikes = 9 }], 1, 123),
        }));
        player.Restart();

        player.Do(() =>
        {
            var entry = Assert.Single(Brunch.GetAllEntries());
            Assert.Same(Brunch.LocalEntry, entry);
            Assert.True(entry is { entryTimestamp: 123, skippedTimes: 2, doubleRewards: true });
            // The old key becomes the uid and the real likes are kept, but the 9 fake likes are
            // not: they go back to -1.
            Assert.True(entry.loadedCompetitionEntry is { uid: "key", usrs: [{ lc: 4, FakeLikes: -1 }] });
            // The old record is emptied once its entry has moved, so a later start finds nothing
            // in it to convert again.
            Assert.True(FileDatabase.GetEntry("101") is CompetitionObjectSaveData { status: None, skippedTimes: 0, doubleRewards: false });
        });
    }

    [Fact]
    public void ScriptedValuesHoldUntilTheyAreUsedUpOrTheTutorialEnds() => player.Do(() =>
    {
        var competition = new CompetitionObject
        {
            Id = 199,
            ServerID = 199,
            Name = "Scripted",
            RawDuration = 90_000,
            FakedTimes = 3,
            AllFakedResults = [new(10_000, new(), []), new(20_000, new(), [])],
        };
        // Before the tutorial status is set back, the script is ignored and the raw duration
        // counts.
        Assert.Equal(90_000, competition.DurationWithBuff);

        TutorialState.TutorialStatus = TutorialStatus.SecondCityReached;
        // Each recorded completion moves on to the next scripted result. There are two results for
        // three scripted times, so the last one is repeated, and the fourth time gets the real
        // duration.
        foreach (var duration in new[] { 10_000, 20_000, 20_000, 90_000 })
        {
            Assert.Equal(duration, competition.DurationWithBuff);
            Statistics.RecordCompleted(competition.Id, won: true, 0, 1);
        }

        // The duration is the real one again, yet at this tutorial status no skip is offered.
        Assert.False(competition.CanSkip(competition.GetEntrySaveData("me")));
    });

    [Fact]
    public void AResultIsPaidAndCountedOnce()
    {
        player.EnterDirectly();
        player.Do(() =>
        {
            var (entry, coins) = (Brunch.LocalEntry!, CoinsSystem.Wallet.Balance);
            var me = new CompetitionUserData("", "", [1100, 70002], 7);
            // The same entry is handed in twice. Without a guard she would have 100 coins more,
            // two wins and 14 likes.
            for (var attempt = 0; attempt < 2; attempt++)
            {
                Brunch.SubmitCompetitionOutcome(CompetitionOutcome.Win, entry, me, 4, [new(RewardType.Coins, 50)], 150);
            }

            Assert.Equal(coins + 50, CoinsSystem.Wallet.Balance);
            Assert.Equal((1, 1, 7, 4f), (Brunch.TimesEntered, Brunch.TimesWon, Brunch.LikesGathered, Brunch.StarsHighScore));
            // The entry is gone after its result, but the arguments of the last completion stay,
            // with the entry's id and the 70002 from her look.
            Assert.Null(Brunch.LocalEntry);
            Assert.True(CompetitionObject.LastCompetitionCompletedArgs is { EthnicityID: 70002, EntrySaveData.id.Length: > 0 });
        });
    }

    /// <summary>
    /// Built by hand and not added to the content, so that a test depends on nothing but the
    /// duration that it gives.
    /// </summary>
    private static CompetitionObject Lasting(long duration) => new() { Id = 199, ServerID = 199, Name = "Timed", RawDuration = duration };
}
