/*
 * Checks the clock every ten seconds and queues the hourly jobs when the UTC hour has changed;
 * stocking winning looks is a separate step, awaited while settling in.
 */
namespace Vorlique.Backend;

public sealed partial class HousePlayers
{
    /// <summary>A timer stands still while the computer sleeps, so one long wait for the next hour would not do.</summary>
    private static readonly TimeSpan ClockCheckInterval = TimeSpan.FromSeconds(10);

    private ITimer? clockTimer;
    /// <summary>
    /// Starts at 0, so the first check finds a new hour and queues the jobs at once.
    /// </summary>
    private long lastHour;

    private async Task StockWinningLooksAsync(List<NodePath> competitions)
    {
        foreach (var competition in competitions)
        {
            await ActAsync(database => new HouseWinners(content.Value).Stock(database, competition)).ConfigureAwait(false);
        }
    }

    private void WatchTheClock()
    {
        clockTimer = backend.Time.CreateTimer(_ => LookAtTheClock(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        LookAtTheClock();
    }

    private void LookAtTheClock()
    {
        var hour = backend.Time.GetUtcNow().Ticks / TimeSpan.TicksPerHour;
        if (hour != lastHour)
        {
            lastHour = hour;
            _ = ActAsync(database => new HouseBoards(content.Value).Fill(database));
            _ = ActAsync(TendAllSoon);
        }

        lock (gate)
        {
            // Each arming fires once, so checks do not overlap; Dispose nulls the timer under this
            // lock, which ends the chain.
            clockTimer?.Change(ClockCheckInterval, Timeout.InfiniteTimeSpan);
        }
    }
}
