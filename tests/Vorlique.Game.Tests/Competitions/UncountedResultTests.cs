/*
 * Follows a single competition result from the Collect button to the club's challenge and the
 * daily and monthly boards, while the connection, the game or the account goes away at awkward
 * moments. The constructor brings Ana, who has a club with an easy challenge, to the point where
 * only Collect is left to tap. Each test then interrupts the counting in its own way, and most end
 * in HasCountedOnce, which reads the totals from the backend's store.
 */
using System.IO.Compression;
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Tests.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Competition;

/// <summary>What she wins while the connection fails her counts once for her club and on the boards.</summary>
public sealed class UncountedResultTests : IDisposable
{
    /// <summary>
    /// A save of an older game, compressed: two results of 8 likes, and 4 stars for the club. It had tried to count the first and the stars
    /// once, and had found no sum before.
    /// </summary>
    private const string OlderSave =
        "H4sIAAAAAAACA7VUbW/TMBBOmjd77daO1wH7sB/QVVuH+IKEVDoEFRVChHVCVdV5ybFay8tmO0XhtyOBL2uqtmgVaJqlXhrf3XOPnzvHMA3D+K"
        + "0XPnHVKtqQQSoifp2Bjdunfi4VxK1uGkUQKJ4msvUeEhA8aB3zYoOJ/Kw9HM4CfSV4ctHci2WAOOej5tBnUzhmijX3SujRyNbY3gCE1ACkm8ZX"
        + "TIAgH5ic+PwnbH6EfMCiDD4zLqRhGRbprSHSe3edsYirvAQ6O7ydz4gM10AtFv7/Uw1HKOMGCkctPCEaw5z9rG/3Vtj+pdt4f/A4F9Yl5M4UMU"
        + "yblEHocB1tGidJkGaJgvALyCxSkrp610Gzs+paTCYqv4JPLAbvB+NKczGtN2uO0edSYXNXIFe5uh7qTok2Npo7QmIX3THXCNIZSz2fZDy9GV09"
        + "xtsricOCASGUomizm+XRchBwx66v5GAG3UBTRVND6fB1ax7X55cgMZfKLH4L31MBVshyVxT5pmk3vgpIQi3giQRRqltosYkVkyyK3C0k1j5ov9"
        + "o/2n9J68gI62Elt4EE3e2liAfIo7bEw5/o++Us8aDBhGlZkwuwgyg794I0jlkSuizGFFMvgxREHs6JPNL/qvO0wwP3MfoHEE1BuU+QQycMfcWE"
        + "xO+Eg0z/Op9doOnJsXgoK51upXtqaoFe/0OrZyG9RB21l74MNzyfYps6CaM7yKS8wCgGEnGfle7nC24bY+9S+/YZ83CaCH0xq1QMEpbGinR3Yb"
        + "dehpC+Fqe+u/hW/QPbg+F97QUAAA==";

    private readonly Player ana = Player.Start().Called("Ana").Found("Velvet").Choose(Guild.ChallengeDifficulty.easy);

    public UncountedResultTests()
    {
        ana.UnlockLeaderboards();
        // Eight of ten likes make 8 / 10 * 5 = 4 stars, the number that the checks on the club
        // look for.
        ana.OpenResults(likes: 8, rivalLikes: 2);
        ana.Tap("Next");
    }

    /// <summary>
    /// Both paths are put together on every use, so they follow the uid that Ana has at that
    /// moment.
    /// </summary>
    private string Share => $"Guilds/live/Challenges/challenge10/Velvet/{ana.Uid}";

    /// <summary>
    /// The day in the path is fixed. A result counted for the day on which it was finally sent
    /// would land in another row.
    /// </summary>
    private string Row => $"Leaderboards/live/Daily/2026-3-4/{ana.Uid}";

    public void Dispose() => ana.Dispose();

    /// <summary>
    /// In the last case a day passes before the connection returns, yet the result must be found
    /// under the day on which it was collected.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 1)]
    public void AResultThatIsCollectedOfflineCountsForItsOwnDayAndWeek(bool closesTheGame, int daysAway)
    {
        ana.GoOffline();
        ana.Tap("Collect", thenWait: 20);
        if (closesTheGame)
        {
            ana.Close();
        }

        ana.World.Skip(TimeSpan.FromDays(daysAway));
        ana.GoOnline();
        if (closesTheGame)
        {
            ana.Open();
        }

        HasCountedOnce();
    }

    [Fact]
    public void StarsThatArriveAfterTheirWeekIsOverStillCountForIt()
    {
        ana.GoOffline();
        ana.Tap("Collect", thenWait: 2);
        ana.Close();
        // A week passes while the stars are still unsent. They must go to the old week's
        // challenge, and the new one, chosen below, must start at 0 of 30.
        ana.World.Skip(TimeSpan.FromDays(7));
        ana.GoOnline();
        ana.Open();
        ana.Wait(6);

        Assert.Equal("4", ana.Stored("Guilds/live/Guilds/Velvet/challenges/1/0/GotStars"));
        ana.Choose(Guild.ChallengeDifficulty.easy).InClubs().Sees("0 / 30");
    }

    [Theory]
    [InlineData("starsCollected", false)]
    [InlineData("starsCollected", true)]
    [InlineData("cityCompetitions", false)]
    [InlineData("likes", false)]
    [InlineData("likes", true)]
    public void AResultWhoseAnswerIsLostIsNotCountedAgain(string lost, bool crashes)
    {
        // With a second of lag, the run can be stopped as soon as the store holds the write, while
        // its answer is still on the way. Losing the answer there leaves the game unsure whether
        // the write was made, so it has to ask or send again without adding twice.
        ana.SetLag(1);
        ana.Tap("Collect", thenWait: 0);
        // Likes are looked for in the leaderboard row; the other two names are fields of the club
        // share. Each case thus interrupts at a different write.
        ana.World.RunUntil(() => ana.Stored(lost == "likes" ? Row : $"{Share}/{lost}") != "null", seconds: 30);
        if (crashes)
        {
            ana.Kill();
            ana.Open();
        }
        else
        {
            ana.GoOffline();
            ana.Wait(1);
            ana.GoOnline();
        }

        HasCountedOnce();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public void StarsWonBeforeTheGameHasHeardOfTheClubCountForTheirWeek(int daysAway)
    {
        // The loader is started afresh and the stars are won within the same Do, so no answer
        // about the club can have arrived in between. Without a city only starsCollected is
        // written.
        ana.Do(() =>
        {
            GuildsLoader.Dispose();
            GuildsLoader.Initialize();
            GuildCompetitionAndChallegeInfo.CompetitionCompleted(3, cityID: null);
        });
        if (daysAway > 0)
        {
            ana.GoOffline();
            ana.Close();
            ana.World.Skip(TimeSpan.FromDays(daysAway));
            ana.GoOnline();
            ana.Open();
        }

        ana.Wait(15);
        Assert.Equal("""{"starsCollected":3}""", ana.Stored(Share));
    }

    [Fact]
    public void AResultThatIsBeingCountedAsSheSignsOutIsNotCountedAgain()
    {
        ana.Register();
        ana.SetLag(1);
        // Half a second is less than the lag, so the count is still under way when she signs out.
        // It has to be found exactly once after she returns to the registered account.
        ana.Tap("Collect", thenWait: 0.5);
        ana.Relaunching(() => ana.Do(() => MultiplayerController.SignOut().Forget()));
        ana.SetLag(0);
        ana.SwitchToRegistered();

        HasCountedOnce();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatAnOlderGameHasLeftUncountedCountsUnlessItHadArrived(bool hadArrived)
    {
        // If the first result had arrived, the row already holds 8 and 1 and only the second may
        // be added; otherwise both are. Either way the end is 8 + 8 = 16 and 2, and the stars stay
        // at 4 instead of becoming 8.
        if (hadArrived)
        {
            ana.StoreValue(Row, new { name = "Ana", ids = new[] { 1100 }, AC = 8, CW = 1 });
            ana.StoreValue(Share, new { starsCollected = 4 });
        }

        ana.Do(() =>
        {
            using var file = new GZipStream(new MemoryStream(Convert.FromBase64String(OlderSave)), CompressionMode.Decompress);
            using var save = new MemoryStream();
            file.CopyTo(save);
            // Single demands that the save holds exactly one record. It is put into the database
            // under its own id, and the restart below makes the game read it as it would at any
            // launch.
            var (id, record) = SaveSerializer.Deserialize(save.ToArray())!.Single();
            FileDatabase.AddOrUpdateEntry(id, record);
        });
        ana.Restart();
        ana.Wait(10);

        Assert.Equal(("16", "2"), (ana.Stored($"{Row}/AC"), ana.Stored($"{Row}/CW")));
        Assert.Equal("4", ana.Stored($"{Share}/starsCollected"));
    }

    /// <summary>
    /// Removes the lag and waits long enough for anything unsent to be tried again, so that a
    /// second count would show up too: as 8 stars or 2 competitions. The daily and monthly figures
    /// are compared with each other, and the club's total is checked apart from Ana's share in it.
    /// </summary>
    private void HasCountedOnce()
    {
        ana.SetLag(0);
        ana.Wait(10);
        Assert.Equal("""{"cityCompetitions":1,"starsCollected":4}""", ana.Stored(Share));
        Assert.Equal("1", ana.Stored($"{Row}/CW"));
        Assert.Equal(ana.Stored($"{Row}/AC"), ana.Stored($"Leaderboards/live/Monthly/2026-3/{ana.Uid}/AC"));
        Assert.Equal("4", ana.Stored("Guilds/live/Guilds/Velvet/challenges/1/0/GotStars"));
    }
}
