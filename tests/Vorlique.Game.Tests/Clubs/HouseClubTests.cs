using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class HouseClubTests : IDisposable
{
    private readonly World world = World.WithHousePlayers();
    private readonly Player player;

    public HouseClubTests() => player = world.Join();

    private float Progress => player.Get(() => GuildsLoader.playerGuild!.RunningChallenge!.GetChallengeProgress());

    public void Dispose() => world.Dispose();

    [Fact]
    public void WithoutHerNoHouseClubReachesAChest()
    {
        for (var week = 0; week < 4; week++)
        {
            player.NextWeek().Wait(4);
        }

        var clubs = Stored("Guilds/live/Guilds").Children;
        Assert.Equal([3, 4, 6, 8, 15], clubs.Values.Select(club => club["members"].Children.Count).Order());
        foreach (var name in clubs.Keys)
        {
            player.InClubs().Tap(name, thenWait: 1);
            Assert.InRange(player.Get(() => GuildPopUpManager.instance!.currentlyOpened!.CalculateCurrentSeasonProgress()), 0.15, 0.3);
        }
    }

    [Fact]
    public void TheyWinStarsEveryDay()
    {
        Join("Runway Royals");
        List<float> days = [Progress];
        for (var day = 1; day < 6; day++)
        {
            player.Skip(TimeSpan.FromDays(1));
            player.Wait(15);
            days.Add(Progress);
        }

        Assert.Equal(days.Distinct().Order(), days);
        Assert.InRange(days[^1], 0.2, 0.3);
    }

    [Fact]
    public void AHardClubFinishesExactlyWhenSheHasDoneHerPart()
    {
        Join("Runway Royals");

        player.Collect(50, inCity: 12);
        Assert.Equal((50 + 700 + 5) / 1560f, Progress);
        player.Collect(30, inCity: 12).Collect(10, inCity: 1).Collect(9, inCity: 2);
        Assert.InRange(Progress, 0.98, 0.9999);
        player.Collect(1);
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void TheyMakeUpForAMemberWhoStaysAwayButNotForOneWhoPlays()
    {
        var bea = world.Join();
        Join("Velvet");
        Join("Velvet", bea);

        player.NextWeek().Wait(4);
        Assert.InRange(Progress, 0.05, 0.3);
        player.Collect(29);
        Assert.InRange(Progress, 0.9, 0.9999);
        player.Collect(1);
        Assert.Equal(1, Progress);

        player.NextWeek().Wait(4);
        bea.Collect(1);
        player.Collect(30);
        Assert.InRange(Progress, 0.4, 0.6);
        bea.Collect(29);
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void TheyMatchStarsThatSheWinsJustBeforeSheGoesAwayForTheWeek()
    {
        Join("Velvet");
        player.Collect(25).Do(() => GuildCompetitionAndChallegeInfo.CompetitionCompleted(5, cityID: null));
        player.Wait(0.2);

        Assert.Equal(120, Stored("Guilds/live/Guilds/Velvet/challenges/1/0/GotStars").Integer);
    }

    [Fact]
    public void TheyApplyEveryWeekUntilHerClubHasFifteenAndCloseItWhenSheHasLeft()
    {
        player.Found("Silk").InClubs();
        List<int> sizes = [];
        for (var week = 0; week < 6; week++)
        {
            player.Wait(4);
            player.Do(() => GuildsLoader.playerGuild!.memberRequests.ToList()
                .ForEach(applicant => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild, applicant).Forget()));
            sizes.Add(player.NextWeek().Get(() => GuildsLoader.playerGuild!.members.Count));
        }

        Assert.Equal([5, 8, 11, 14, 15, 15], sizes);
        player.Choose(Guild.ChallengeDifficulty.easy).FromClubMenu("Leave", "Yes, I'm Sure");
        player.Wait(4);
        Assert.Equal(5, Stored("Guilds/live/GuildList").Children.Count);
    }

    [Fact]
    public async Task TheyApplyHoweverManyStrangersAskedFirst()
    {
        player.Found("Silk");
        await world.Backend.SetAsync("Guilds/live/Guilds/Silk/memberRequests", $"[{string.Join(',', Enumerable.Repeat("true", 14))}]");

        player.Wait(4);
        Assert.Equal(14 + 4, Stored("Guilds/live/Guilds/Silk/memberRequests").Children.Count);
    }

    [Fact]
    public void AHouseMemberHasAProfileButNeitherChatsNorMakesFriends()
    {
        Join("Velvet");
        player.InClubs().Tap("Let's go!");
        Assert.False(player.CanTap("#Write"));

        player.Tap("#Profile");
        player.Sees("Member of Velvet");
        player.DoesNotSee("Add friend");
    }

    private DataValue Stored(string path) => world.Backend.GetAsync(path).Result;

    private void Join(string club, Player? applicant = null)
    {
        (applicant ??= player).Await(() => new Guild(club).AddMemberRequest(""));
        applicant.Until(() => GuildsLoader.playerGuild is not null, seconds: 5);
    }
}
