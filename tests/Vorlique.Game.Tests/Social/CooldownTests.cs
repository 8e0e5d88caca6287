/*
 * Runs rows of attempt times through one CooldownTracker per row and compares the waits.
 */
using Vorlique.Game.Social;

namespace Vorlique.Game.Tests.Social;

public sealed class CooldownTests
{
    /// <summary>
    /// Attempt six, at 5, must wait 30; at 15 that leaves 20, at 35 nothing.
    /// </summary>
    [Theory]
    [InlineData(new double[] { 0, 1, 2, 3, 4, 5, 15, 35, 36 }, new double[] { 0, 0, 0, 0, 0, 30, 20, 0, 0 })]
    [InlineData(new double[] { 0, 6, 7, 8, 9, 10, 11, 12 }, new double[] { 0, 0, 0, 0, 0, 0, 0, 30 })]
    [InlineData(new double[] { 0, 5, 10, 15, 20, 25.5, 26 }, new double[] { 0, 0, 0, 0, 0, 0, 0 })]
    public void TheSixthQuickAttemptWaitsAndAPauseEndsTheBurst(double[] attempts, double[] waits) =>
        Assert.Equal(waits, attempts.Select(new CooldownTracker().CheckCooldown));
}
