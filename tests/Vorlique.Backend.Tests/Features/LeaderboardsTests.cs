/*
 * Checks who may write and read the boards under Leaderboards/live, and how weekly and monthly
 * sums follow from the daily rows. Rows go into the Daily boards; the backend adds them up under
 * the Monday of their week and under their month. Row builds the JSON that is sent as well as the
 * JSON that is expected, and Stored reads it back from the backend without a client. The clock
 * decides which days are open, so a test sets or advances it before it looks.
 */
namespace Vorlique.Backend.Tests;

/// <summary>The clock starts late on Tuesday, 14 November 2023.</summary>
public sealed class LeaderboardsTests : InlineTest
{
    private const string Boards = "Leaderboards/live";
    private const string Today = $"{Boards}/Daily/2023-11-14";
    private const string Valid = """{"name":"Ana","ids":[1100],"AC":5,"CW":1}""";

    /// <summary>
    /// The clock reads 14 November, so the 12th and the 16th are closed, while a test below writes
    /// the 15th. 02023-11-14 is today's date in another spelling and is refused too, and 3000000000
    /// is beyond int.MaxValue, 2147483647.
    /// </summary>
    [Theory]
    [InlineData($"{Today}/HER", Valid)]
    [InlineData($"{Boards}/Weekly/2023-11-13/ME", Valid)]
    [InlineData($"{Boards}/Monthly/2023-11/ME", Valid)]
    [InlineData($"{Boards}/Daily/2023-11-12/ME", Valid)]
    [InlineData($"{Boards}/Daily/2023-11-16/ME", Valid)]
    [InlineData($"{Boards}/Daily/02023-11-14/ME", Valid)]
    [InlineData($"{Boards}/Daily/ME", Valid)]
    [InlineData($"{Today}/ME", "null")]
    [InlineData($"{Today}/ME/AC", "5")]
    [InlineData($"{Today}/ME", """{"name":"Ana","AC":-1,"CW":1}""")]
    [InlineData($"{Today}/ME", """{"name":"Ana","AC":3000000000,"CW":1}""")]
    [InlineData($"{Today}/ME", """{"name":"Ana","ids":["dress"],"AC":5,"CW":1}""")]
    [InlineData($"{Today}/ME", """{"name":"Ana","AC":5,"CW":1,"highscore":5}""")]
    public void APlayerWritesOnlyHerOwnWellFormedRowOfAnOpenDay(string path, string json) => Play(async () =>
    {
        var (me, her) = (Join(), Join());
        path = path.Replace("HER", await SignIn(her)).Replace("ME", await SignIn(me));

        await AssertFails(BackendError.PermissionDenied, me.At(path).SetJsonAsync(json));
    });

    [Fact]
    public void BoardsAreReadByKeyOrAsALimitedTopList() => Play(async () =>
    {
        var (me, nobody) = (Join(), Join());
        await SignIn(me);
        var (a, b, c) = (new string('a', 24), new string('b', 24), new string('c', 24));
        // The backend writes the whole day in one go, and the monthly query below relies on the
        // sums that follow from it.
        await Backend.SetAsync(Today, $$"""{"{{a}}":{{Row(30, 1)}},"{{b}}":{{Row(10, 3)}},"{{c}}":{{Row(20, 2)}}}""");

        // The two highest come in rising order: AC 20 and 30 give c then a, CW 2 and 3 give c then
        // b.
        Assert.Equal($"{c} {a}", await me.At(Today).OrderByChild("AC").LimitToLast(2).KeysAsync());
        Assert.Equal($"{c} {b}", await me.At($"{Boards}/Monthly/2023-11").OrderByChild("CW").LimitToLast(2).KeysAsync());
        Assert.Contains("\"AC\":30", await me.At($"{Today}/{a}").JsonAsync());
        await AssertFails(BackendError.PermissionDenied, me.At(Today).GetAsync());
        await AssertFails(BackendError.PermissionDenied, me.At(Today).OrderByChild("AC").GetAsync());
        await AssertFails(BackendError.PermissionDenied, nobody.At(Today).OrderByChild("AC").LimitToLast(2).GetAsync());
    });

    [Fact]
    public void WeeksAndMonthsSumTheDaysByTheirKeysAndOutliveThem() => Play(async () =>
    {
        // One second into Friday, 1 December, the day before is still open, so one week receives
        // days of two months. This comes before Join, which starts the backend.
        Time.SetUtcNow(new DateTimeOffset(2023, 12, 1, 0, 0, 1, TimeSpan.Zero));
        var me = Join();
        var uid = await SignIn(me);

        await me.At($"{Boards}/Daily/2023-11-30/{uid}").SetJsonAsync(Row(100, 1));
        // Replaces the row of 100, so the month must end at 250 and not at 350.
        await me.At($"{Boards}/Daily/2023-11-30/{uid}").SetJsonAsync(Row(250, 2));
        await me.At($"{Boards}/Daily/2023-12-1/{uid}").SetJsonAsync(Row(40, 1, "Ana Maria"));
        Assert.Equal(Row(250, 2), await Stored($"{Boards}/Monthly/2023-11/{uid}"));

        // On Sunday, 3 December, the week of Monday the 27th is still there with 250 + 40 = 290
        // and 2 + 1 = 3 under the newest name.
        Time.Advance(TimeSpan.FromDays(2));
        Assert.Equal("null", await Stored($"{Boards}/Daily"));
        Assert.Equal("null", await Stored($"{Boards}/Monthly/2023-11"));
        Assert.Equal(Row(290, 3, "Ana Maria"), await Stored($"{Boards}/Weekly/2023-11-27/{uid}"));
        Assert.Equal(Row(40, 1, "Ana Maria"), await Stored($"{Boards}/Monthly/2023-12/{uid}"));
    });

    [Fact]
    public void ASumStaysReadableAndGoesWithItsAccount() => Play(async () =>
    {
        var me = Join();
        var uid = await SignIn(me);
        await me.At($"{Today}/{uid}").SetJsonAsync(Row(int.MaxValue, 1));
        await me.At($"{Boards}/Daily/2023-11-15/{uid}").SetJsonAsync(Row(int.MaxValue, 1));
        // Twice 2147483647 does not fit an int, so AC stops at that maximum while CW still counts
        // to 2.
        Assert.Equal(Row(int.MaxValue, 2), await Stored($"{Boards}/Weekly/2023-11-13/{uid}"));

        await me.Accounts.DeleteAsync();

        Assert.Equal("null", await Stored(Boards));
    });

    /// <summary>
    /// The keys stand in ordinal order, capitals first, because the tests compare this text exactly
    /// with the stored JSON.
    /// </summary>
    private static string Row(int likes, int wins, string name = "Ana") =>
        $$"""{"AC":{{likes}},"CW":{{wins}},"ids":[1100],"name":"{{name}}"}""";
}
