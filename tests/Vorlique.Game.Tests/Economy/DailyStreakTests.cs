/*
 * Checks the rules of DailyStreak on plain day numbers, without starting a game. Every test builds
 * a streak over save data with six boxes. The first two tests call Visit for a day before they
 * settle it with Claim or GiveUp, while the reminder test fills the save data itself and only asks
 * for a time.
 */
using Vorlique.Game.Economy;

namespace Vorlique.Game.Tests.Economy;

public sealed class DailyStreakTests
{
    // One letter for each day: c claims, v visits without claiming, g gives the streak up, and a dot stays away.
    [Theory]
    [InlineData("", 0, false)]
    [InlineData("cc", 2, false)]
    [InlineData("cv", 2, false)]
    [InlineData("cc.", 3, true)]
    [InlineData("c.c", 3, false)]
    [InlineData("cc..", 0, false)]
    [InlineData("cc.g", 0, false)]
    [InlineData("cccccc", 1, false)]
    [InlineData("cccccv", 0, false)]
    [InlineData("cccc.", 0, false)]
    public void TheBoxOfTheNextDayFollowsFromTheDaysBefore(string days, int box, bool needsRepair)
    {
        var streak = new DailyStreak(new DailyRewardSettingsSaveData(), boxCount: 6);
        var today = 20_000;
        foreach (var day in days)
        {
            if (day != '.')
            {
                Assert.True(streak.Visit(today));
            }

            if (day is 'c' or 'g')
            {
                Action settle = day == 'c' ? streak.Claim : streak.GiveUp;
                settle();
                // Claiming and giving up both settle the day, so a second visit on the same day
                // number has to return false.
                Assert.False(streak.Visit(today));
            }

            today++;
        }

        // This visit falls on the day after the string ends. For "cc." the claims are on 20,000
        // and 20,001, 20,002 is missed, and 20,003 expects box 3 with a repair; a second missed
        // day drops it to box 0.
        Assert.True(streak.Visit(today));
        Assert.Equal((box, needsRepair), (streak.BoxIndex, streak.NeedsRepair));
    }

    // The days on which she plays, and those of them that give a box.
    [Theory]
    [InlineData(new[] { 365, 0, 0, 1, 2 }, new[] { 365, 1, 2 })]
    [InlineData(new[] { 0, -1, -1, 0, 1 }, new[] { 0, 1 })]
    [InlineData(new[] { 0, -2, 0, -9, 0, 1 }, new[] { 0, 1 })]
    [InlineData(new[] { 0, -1, -2, -1, 0 }, new[] { 0 })]
    public void AClockThatIsSetBackGivesNoSecondBoxAndHoldsNoneUp(int[] days, int[] boxes)
    {
        var streak = new DailyStreak(new DailyRewardSettingsSaveData(), boxCount: 6);
        List<int> claimed = [];
        // Where is lazy, so each day is visited just before its own claim. Collecting the days
        // first would make every visit before any claim.
        foreach (var day in days.Where(day => streak.Visit(20_000 + day)))
        {
            streak.Claim();
            claimed.Add(day);
        }

        Assert.Equal(boxes, claimed);
    }

    // Days count from today. The last column is one whose box she took before the clock was set back.
    [Theory]
    [InlineData(10, 0, 24 + 19.0)]
    [InlineData(18.5, -1, 19.0)]
    [InlineData(21, -1, 21.25)]
    [InlineData(23, -1, null)]
    [InlineData(10, 1, null)]
    [InlineData(10, 0, null, 1)]
    [InlineData(10, 0, 24 + 19.0, 2)]
    [InlineData(10, -1, 19.0, 1)]
    [InlineData(10, -1, null, 0)]
    public void TheReminderComesInTheEveningOfTheNextUnclaimedDay(
        double hour, int lastClaim, double? expectedHour, int claimedAhead = -9)
    {
        const int today = 20_000;
        var data = new DailyRewardSettingsSaveData
        {
            absoluteLastRewardClaimedDay = today + lastClaim,
            daysClaimedAhead = [today + claimedAhead],
        };
        // The date is only an origin, as results are compared in hours from it: 24 + 19 is seven
        // in the evening tomorrow, and null means no reminder.
        var midnight = new DateTime(2026, 3, 4);

        var time = new DailyStreak(data, boxCount: 6).ReminderTime(midnight.AddHours(hour), today);

        Assert.Equal(expectedHour, (time - midnight)?.TotalHours);
    }
}
