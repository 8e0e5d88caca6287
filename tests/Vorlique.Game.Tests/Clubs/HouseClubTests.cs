/*
 * Exercises clubs kept alive by house players, who apply, collect and leave without a test driving
 * them. Tests start from a world staged with those players and one person, usually let game time
 * pass, and then check the challenge's progress, the club screen or the backend's records. She
 * starts without a club, so a test first calls Join or founds one before it reads Progress. The
 * waits after a time skip give the house players room to act.
 */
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

    /// <summary>
    /// Throws unless her club is loaded and has a running challenge. A full challenge reads exactly
    /// 1.
    /// </summary>
    private float Progress => player.Get(() => GuildsLoader.playerGuild!.RunningChallenge!.GetChallengeProgress());

    public void Dispose() => world.Dispose();

    [Fact]
    public void ASeasonWithoutPeopleLeavesNoChestsToWhoeverJoinsNext()
    {
        for (var week = 0; week < Guild.ChallengesPerSeason; week++)
        {
            player.NextWeek().Wait(4);
        }

        var clubs = Stored("Guilds/live/Guilds").Children;
        // Sorted, because the order in which the backend lists the clubs is not under test.
        Assert.Equal([3, 4, 6, 8, 15], clubs.Values.Select(club => club["members"].Children.Count).Order());
        foreach (var name in clubs.Keys)
        {
            player.InClubs().Tap(name, thenWait: 1);
            Assert.InRange(player.Get(() => GuildPopUpManager.instance!.currentlyOpened!.CalculatePrevSeasonProgress()), 0.2, 0.25);
        }

        Join("Velvet");
        player.InClubs().Tap("Let's go!");
        player.DoesNotSee("Still yours from last season");
    }

    [Fact]
    public void TwoHouseMembersDoNotCarryThreePeopleWhoHardlyPlay()
    {
        player.Found("Silk");
        Player[] people = [player, world.Join().JoinClubOf(player), world.Join().JoinClubOf(player)];
        player.Wait(4);
        // Three people and the first two applicants make a club of five. ToList takes a copy, so
        // confirmations that change memberRequests cannot disturb the loop.
        player.Do(() => GuildsLoader.playerGuild!.memberRequests.Take(2).ToList()
            .ForEach(applicant => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild, applicant).Forget()));
        player.Wait(1);
        player.Choose(Guild.ChallengeDifficulty.normal);

        Array.ForEach(people, one => one.Collect(14));
        player.Skip(TimeSpan.FromDays(6));
        player.Wait(15);
        Assert.InRange(Progress, 0.6, 0.8);

        // The first 14 each gave 42 stars, which must not be enough even with the house members'
        // share; 26 more bring each person to 40.
        Array.ForEach(people, one => one.Collect(26));
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void MembersWhoHardlyPlayKeepNobodyFromAChest()
    {
        Join("Velvet");
        Player[] others = [world.Join(), world.Join(), world.Join()];
        Array.ForEach(others, newcomer => Join("Velvet", newcomer));
        player.NextWeek().Skip(TimeSpan.FromDays(6));
        Array.ForEach(others, one => one.Collect(1));
        player.Wait(15);

        player.Collect(25).Wait(15);
        Assert.Equal(1, Progress);
    }

    /// <summary>
    /// The last day comes before she joins, so only her own stars are missing. In Velvet 23 of them
    /// leave the challenge just short of 1 and the 24th fills it.
    /// </summary>
    [Theory]
    [InlineData("Runway Royals", 29)]
    [InlineData("Velvet", 24)]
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
        player.Collect(24).NextWeek().Wait(4);
        // Index 0 is the week that ended in one jump after her 24 stars; Progress reads the new
        // week.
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

        // The founder and four applicants make 5, three more a week give 8, 11 and 14, and then a
        // single place is left before 15.
        Assert.Equal([5, 8, 11, 14, 15, 15], sizes);
        player.Choose(Guild.ChallengeDifficulty.easy).FromClubMenu("Leave", "Yes, I'm Sure");
        player.Wait(4);
        // Five is the number of house clubs, so Silk has gone from the list.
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

    /// <summary>
    /// Sends an empty request and waits for the club to load. No test code accepts it, so the club
    /// must let her in by itself within five seconds.
    /// </summary>
    private void Join(string club, Player? applicant = null)
    {
        (applicant ??= player).Await(() => new Guild(club).AddMemberRequest(""));
        applicant.Until(() => GuildsLoader.playerGuild is not null, seconds: 5);
    }
}
