/*
 * Exercises small helpers for timers, number ranges, names and collections through plain calls,
 * without starting a player. The tests are independent of one another; the timer tests share Span,
 * which parses with the invariant culture so that results don't depend on the machine.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tests.Core;

public sealed class HelperTests
{
    /// <summary>
    /// A zero second unit is left out, not replaced by the next one: 1.00:30:00 gives "1d", without
    /// its 30 minutes.
    /// </summary>
    [Theory]
    [InlineData("5.03:59:00", "5d 3h")]
    [InlineData("1.00:30:00", "1d")]
    [InlineData("10:00:59", "10h")]
    [InlineData("02:07:00", "2h 7m")]
    [InlineData("00:12:05", "12m 5s")]
    [InlineData("00:00:00", "0s")]
    [InlineData("-00:01:05", "-5s")]
    public void TimersShowTheTwoLargestUnits(string span, string text) =>
        Assert.Equal(text, TimeFormatter.FormatTimespanToString(Span(span)));

    [Fact]
    public void ATimerCountingDownIsRebuiltWheneverItsTextChanges()
    {
        // Walks down second by second across day, hour and minute borders. Only a changed text
        // without an update fails; a needless update is allowed.
        for (var left = Span("1.01:01:01"); left > TimeSpan.Zero; left -= TimeSpan.FromSeconds(1))
        {
            var next = left - TimeSpan.FromSeconds(1);
            var changes = TimeFormatter.FormatTimespanToString(left) != TimeFormatter.FormatTimespanToString(next);
            Assert.True(!changes || TimeFormatter.ShouldUpdateTimeString(left, next), $"{left} went stale");
        }

        Assert.False(TimeFormatter.ShouldUpdateTimeString(Span("02:05:30"), Span("02:05:29")));
    }

    /// <summary>
    /// 1 and 3 scale to 0.5 and 1.5, which round to 0 and 2. 8 lies beyond the source range and
    /// still scales to 4, so nothing is clamped.
    /// </summary>
    [Fact]
    public void RemappedHalvesGoToTheEvenNeighbour() =>
        Assert.Equal([0, 2, 4], [1.Remap(0, 4, 0, 2), 3.Remap(0, 4, 0, 2), 8.Remap(0, 4, 0, 2)]);

    [Theory]
    [InlineData("TattooArmLeftUpper", "Tattoo Arm Left Upper")]
    [InlineData("UIButton2", "UI Button 2")]
    public void NamesSplitIntoWords(string name, string words) => Assert.Equal(words, name.SplitCamelCase());

    [Fact]
    public void AReferenceListAnnouncesOnlyRealChanges()
    {
        var list = new ReferenceList<int>([1, 2, 3]);
        var counts = new List<int>();
        list.OnListContentsChanged += items => counts.Add(items.Count);

        list.Add(2);
        list.Add(4);
        list.Remove(9);
        list.Remove(1);
        list.RemoveAt(0);
        list.GetList().Clear();

        // Only Add(4) and Remove(1) announce: 2 was already present, 9 was absent, and RemoveAt
        // took out the 2 silently. Clearing the result of GetList leaves the list intact, and Get
        // past the end gives 0.
        Assert.Equal([4, 3], counts);
        Assert.Equal([3, 4, 0], [list.Get(0), list.Get(1), list.Get(2)]);
    }

    [Fact]
    public void ARefusedPairLeavesBothDirectionsAlone()
    {
        var map = new TwoWayDictionary<int, string> { { 1, "one" } };

        Assert.Throws<ArgumentException>(() => map.Add(2, "one"));

        Assert.False(map.TryGetByFirst(2, out _));
        Assert.Equal(1, map["one"]);
    }

    private static TimeSpan Span(string text) => TimeSpan.Parse(text, CultureInfo.InvariantCulture);
}
