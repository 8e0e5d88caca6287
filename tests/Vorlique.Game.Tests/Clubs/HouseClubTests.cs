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
    public void EveryHouseClubComesCloseByItsOwnWorkAndFinishesNoChallengeAlone()
    {
        for (var week = 0; week < 2; week++)
        {
            player.Skip(TimeSpan.FromDays(3));
            player.Wait(15);
            Assert.All(Running(week), progress => Assert.InRange(progress, 0.4, 0.5));
            player.Skip(TimeSpan.FromDays(3.5));
            player.Wait(15);
            Assert.All(Running(week), progress => Assert.InRange(progress, 0.85, 0.99));
            player.NextWeek();
        }

        double[] Running(int week)
        {
            var clubs = Stored("Guilds/live/Guilds").Children.Values;
            Assert.Equal([3, 4, 6, 8, 15], clubs.Select(club => club["members"].Children.Count).Order());
            return [.. clubs.Select(club => ProgressOf(club["challenges"]["1"][$"{week}"]))];
        }

        static double ProgressOf(DataValue record) => (double)(Number(record, "GotStars") + Number(record, "GotCities"))
            / (Number(record, "memberCount") * (Number(record, "neededStars") + Number(record, "neededCities")));

        static long Number(DataValue record, string key) => record[key].Integer ?? 0;
    }

    [Theory]
    [InlineData("Runway Royals", 29)]
    [InlineData("Velvet", 18)]
    public void AFewGoodLooksFinishAHouseClubsWeekAlsoIfSheJoinsLate(string club, int stars)
    {
        player.Skip(TimeSpan.FromDays(6));
        player.Wait(15);
        Join(club);
        player.Collect(stars - 1);
        Assert.InRange(Progress, 0.98, 0.9999);
        player.Collect(1);
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void AWeekThatEndsWhileNobodyPlaysEndsAsIfTheyHadPlayedOn()
    {
        Join("Velvet");
        player.Collect(18).NextWeek().Wait(4);
        Assert.Equal(1, player.Get(() => GuildsLoader.playerGuild!.currentSeasonChallenges[0].GetChallengeProgress()));
        Assert.Equal(0, Progress);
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
