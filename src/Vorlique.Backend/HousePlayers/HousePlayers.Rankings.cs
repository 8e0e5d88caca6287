namespace Vorlique.Backend;

public sealed partial class HousePlayers
{
    /// <summary>A timer stands still while the computer sleeps, so one long wait for midnight would not do.</summary>
    private static readonly TimeSpan DateCheckInterval = TimeSpan.FromSeconds(10);

    private ITimer? dateTimer;
    private DateOnly? boardsDate;
    private long clubsHour;

    private DateOnly Today => DateOnly.FromDateTime(backend.Time.GetUtcNow().UtcDateTime);

    private async Task StockWinningLooksAsync(List<NodePath> competitions)
    {
        foreach (var competition in competitions)
        {
            await ActAsync(database => new HouseWinners(content.Value).Stock(database, competition)).ConfigureAwait(false);
        }
    }

    private void WatchTheDate()
    {
        dateTimer = backend.Time.CreateTimer(_ => LookAtTheClock(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        LookAtTheClock();
    }

    private void LookAtTheClock()
    {
        if (boardsDate != Today)
        {
            boardsDate = Today;
            _ = ActAsync(database => new HouseBoards(content.Value).Fill(database));
        }

        var hour = backend.Time.GetUtcNow().Ticks / TimeSpan.TicksPerHour;
        if (clubsHour != hour)
        {
            clubsHour = hour;
            _ = ActAsync(TendAllSoon);
        }

        lock (gate)
        {
            dateTimer?.Change(DateCheckInterval, Timeout.InfiniteTimeSpan);
        }
    }
}
