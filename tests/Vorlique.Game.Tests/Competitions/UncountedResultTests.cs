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
    private readonly Player ana = Player.Start().Called("Ana").Found("Velvet").Choose(Guild.ChallengeDifficulty.easy);

    public UncountedResultTests()
    {
        ana.UnlockLeaderboards();
        ana.OpenResults(likes: 8, rivalLikes: 2);
        ana.Tap("Next");
    }

    private string Share => $"Guilds/live/Challenges/challenge10/Velvet/{ana.Uid}";

    private string Row => $"Leaderboards/live/Daily/2026-3-4/{ana.Uid}";

    public void Dispose() => ana.Dispose();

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
        ana.SetLag(1);
        ana.Tap("Collect", thenWait: 0);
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
        ana.Tap("Collect", thenWait: 0.5);
        ana.Relaunching(() => ana.Do(() => MultiplayerController.SignOut().Forget()));
        ana.SetLag(0);
        ana.SwitchToRegistered();

        HasCountedOnce();
    }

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
