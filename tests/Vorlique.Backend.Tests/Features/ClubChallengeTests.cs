/*
 * Checks the weekly club challenge: who chooses its difficulty, how members' results add up and
 * how weeks turn into seasons. ClubOf supplies the members, the first being the moderator. The
 * choice creates the club's record under challenges, by season and then by challenge, while Add
 * reports stars or cities for one member. Time moves only by Time.Advance, and after seven days
 * the next challenge needs a new choice.
 */
namespace Vorlique.Backend.Tests;

public sealed class ClubChallengeTests : ClubTest
{
    private const string Choice = $"{Velvet}/challengeDifficulty";
    private const string Running = $"{Root}/GuildSettings/CurrentChallenge";

    [Theory]
    [InlineData(4, 1, """{"GotCities":0,"GotStars":0,"difficulty":1,"memberCount":4,"neededStars":30}""")]
    [InlineData(5, 2, """{"GotCities":0,"GotStars":0,"difficulty":2,"memberCount":5,"neededStars":40}""")]
    [InlineData(14, 2, """{"GotCities":0,"GotStars":0,"difficulty":2,"memberCount":14,"neededStars":40}""")]
    [InlineData(15, 3, """{"GotCities":0,"GotStars":0,"difficulty":3,"memberCount":15,"neededCities":4,"neededStars":100}""")]
    public void TheModeratorChoosesOnceAndNoHarderThanTheClubIsLarge(int size, int hardest, string record) => Play(async () =>
    {
        var moderator = (await ClubOf(size))[0];
        // One step above what the size allows: five members may choose 2 but not 3, which takes
        // fifteen.
        await AssertFails(BackendError.PermissionDenied, moderator.Set(Choice, NodeKey.Of(hardest + 1)));

        await moderator.Set(Choice, NodeKey.Of(hardest));

        Assert.Equal(record, await Stored($"{Velvet}/challenges/1/0"));
        // The choice is final for the week, so it can be neither lowered nor taken back to 0.
        await AssertFails(BackendError.PermissionDenied, moderator.Set(Choice, "1"));
        await AssertFails(BackendError.PermissionDenied, moderator.Set(Choice, "0"));
    });

    [Fact]
    public void EveryResultCountsUpToTheMaximumAlsoBeforeTheChoice() => Play(async () =>
    {
        var club = await ClubOf(2);
        await Collect(club[0], results: 13);
        await Collect(club[1], results: 2);
        Assert.Equal("null", await Stored($"{Velvet}/challenges"));

        await club[0].Set(Choice, "1");
        // The 13 results are worth 65 stars but count as 60. With 10 from the second member that
        // makes 70, although they came before the choice.
        Assert.Equal("70", await Stored($"{Velvet}/challenges/1/0/GotStars"));

        // Three stars put the second member off the steps of five: 10 + 3 + 50 is 63, which must
        // be cut to exactly 60. Her 12 cities are cut to 10.
        await Add(club[1], "AddStars", 3);
        await Collect(club[1], results: 10);
        Assert.Contains("\"GotCities\":20,\"GotStars\":120", await Stored($"{Velvet}/challenges/1/0"));
        foreach (var member in club)
        {
            var row = await Stored($"{Root}/Challenges/challenge10/Velvet/{member.Id}");
            Assert.Equal("""{"cityCompetitions":10,"starsCollected":60}""", row);
        }

        static async Task Collect(Member member, int results)
        {
            for (var count = 0; count < results; count++)
            {
                await Add(member, "AddStars", 5);
                await Add(member, "AddCity", 1);
            }
        }
    });

    [Fact]
    public void AMembersResultThatComesAWeekLateCountsForItsOwnWeekAndALaterOneNot() => Play(async () =>
    {
        var moderator = (await ClubOf(1))[0];
        await moderator.Set(Choice, "1");
        Time.Advance(TimeSpan.FromDays(7));
        await moderator.Set(Choice, "1");
        // Without a week, Add reports for the first challenge, now a week old, so the 3 stars land
        // in 1/0 and leave 1/1 at zero.
        await Add(moderator, "AddStars", 3);
        var newcomer = await Player();
        await Apply(newcomer);
        await Accept(moderator, newcomer);
        // She joined in the second week and has no part in the first one's result.
        await AssertFails(BackendError.PermissionDenied, Add(newcomer, "AddStars", 3));
        Time.Advance(TimeSpan.FromDays(7));
        // Two weeks after the start even the moderator's result for that challenge is too late.
        await AssertFails(BackendError.PermissionDenied, Add(moderator, "AddStars", 3));

        Assert.Equal(
            ["3", "0"], [await Stored($"{Velvet}/challenges/1/0/GotStars"), await Stored($"{Velvet}/challenges/1/1/GotStars")]);
    });

    [Fact]
    public void AHolidayMovesOneChallengeWhichGetsAWholeWeek() => Play(async () =>
    {
        Start(Options with { DataDirectory = Folder });
        await (await ClubOf(1))[0].Set(Choice, "1");
        var cities = await Stored($"{Root}/GuildSettings/Cities");
        // The data folder outlives the backend, so the second start finds the club again after 40
        // days without one running.
        Backend.Dispose();
        Time.Advance(TimeSpan.FromDays(40));

        Start(Options with { DataDirectory = Folder });
        Time.Advance(TimeSpan.FromDays(6.9));

        // The 40 days hold five whole weeks, but the challenge moves on by one only. Its time is
        // 1700000000000 plus 3456000000 ms, the moment of the restart, so 6.9 days later it still
        // runs.
        Assert.Equal("""{"challengeId":1,"seasonId":1,"timestamp":1703456000000}""", await Stored(Running));
        Assert.NotEqual(cities, await Stored($"{Root}/GuildSettings/Cities"));
        Assert.Equal("0", await Stored(Choice));
        Assert.Equal("1", await Stored($"{Velvet}/challenges/1/0/difficulty"));
    });

    [Fact]
    public void FiveChallengesMakeASeasonAndTwoSeasonsAreKept() => Play(async () =>
    {
        var moderator = (await ClubOf(1))[0];
        // The first digit is the season and the second the challenge within it, from 0 to 4.
        foreach (var week in "10 11 12 13 14 20 21 22 23 24".Split(' '))
        {
            await moderator.Set(Choice, "1");
            await Add(moderator, "AddStars", 1, week);
            Time.Advance(TimeSpan.FromDays(7));
        }

        Assert.Contains("\"challengeId\":0,\"seasonId\":3", await Stored(Running));
        // Ten weeks on, season 3 has begun without a choice, so the club has records for season 2
        // only; those of season 1 are gone.
        Assert.Equal(["2"], (await Backend.GetAsync($"{Velvet}/challenges")).Children.Keys);
        Assert.Equal(
            ["challenge20", "challenge21", "challenge22", "challenge23", "challenge24"],
            (await Backend.GetAsync($"{Root}/Challenges")).Children.Keys);
    });
}
