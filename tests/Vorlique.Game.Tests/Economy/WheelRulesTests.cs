/*
 * Pins the chances and the movement of the wheel without starting a player. The odds come from a
 * comma-separated spin history and a count of legendary wins, and the motion is stepped by hand
 * from random starting states.
 */
using CsCheck;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Tests.Economy;

public sealed class WheelRulesTests
{
    /// <summary>
    /// With no win yet the prize is certain at spin 10. After one win the chance is 0 up to spin
    /// 40, 10 at spin 41 and 100 at spin 50.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 10)]
    [InlineData(10, 0, 100)]
    [InlineData(39, 1, 0)]
    [InlineData(40, 1, 0)]
    [InlineData(41, 1, 10)]
    [InlineData(50, 1, 100)]
    [InlineData(119, 2, 0)]
    [InlineData(121, 2, 10)]
    public void TheLegendaryPrizeComesOnASchedule(int spins, int legendariesWon, float chance) =>
        Assert.Equal(chance, WheelOdds.After(string.Join(',', Enumerable.Repeat("0.2", spins)), legendariesWon).Legendary);

    /// <summary>
    /// The unreadable entry must not throw, and the epic chance stays what a lone "1" gives.
    /// </summary>
    [Theory]
    [InlineData("1", 0, 11.2225, 56.25)]
    [InlineData("1,junk,0.2,0.2,0.2,0.2", 0, 11.2225, 28.7775)]
    [InlineData("1,20,20", 2, 2.5026, 0)]
    public void GoodLuckLowersTheOtherChances(string history, int legendariesWon, double epic, double rare)
    {
        var odds = WheelOdds.After(history, legendariesWon);

        Assert.Equal(epic, odds.Epic, 0.001);
        Assert.Equal(rare, odds.Rare, 0.001);
    }

    [Fact]
    public void EverySpinComesToRestOnItsSegmentAtAnyFrameRate()
    {
        Gen.Select(Gen.Int[0, 15], Gen.Float[-400, 400], Gen.Float[0, 2000], Gen.Float[1 / 240f, 1 / 3f], Gen.Int).Sample(spin =>
        {
            var (segment, turnedByHand, flickSpeed, frame, seed) = spin;
            var random = new Random(seed);
            var motion = new WheelMotion((min, max) => float.Lerp(min, max, random.NextSingle()));
            motion.Turn(turnedByHand);
            if (flickSpeed < 150)
            {
                motion.SpinByButton(segment);
            }
            else
            {
                motion.SpinByFlick(flickSpeed, segment);
            }

            for (var time = 0f; time < 20; time += frame)
            {
                motion.Advance(frame);
            }

            Assert.Equal(WheelMotion.Phase.Resting, motion.Current);
            // Sixteen segments of 22.5 degrees fill the circle. The remainder drops whole turns:
            // segment 2 at angle 770 gives 725, hence 5. A limit of 9 stays inside the half width
            // of 11.25, so the arrow cannot rest on a border.
            Assert.InRange(Math.IEEERemainder(motion.Angle - segment * 22.5, 360), -9, 9);
        }, iter: 1000);
    }
}
