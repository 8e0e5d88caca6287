namespace Vorlique.Tools;

/// <summary>A player's days from the end of the first play, and what the game promises of them.</summary>
internal sealed record ProgressCurve(List<DayReport> Days, bool IsHurried, bool IsThrifty)
{
    private const int FewestDays = 5;
    private const int MostDays = 14;
    private const double MostIdleShare = 0.25;
    private const double MostForRepeating = 0.5;

    /// <summary>What one who buys little may have saved in the last city: less than the finest gown and jewels cost together.</summary>
    private const int MostSaved = 60_000;

    /// <summary>The day of somebody who enters one look again and again.</summary>
    public DayReport? Repetition { get; set; }

    public double MeanIncome => Days.Average(day => day.Income);

    public bool IsOver => HasArrived || Days.Count >= MostDays;

    private bool HasArrived => Days.Exists(day => day.ReachedLastCity);

    public IEnumerable<string> Faults()
    {
        if (!HasArrived)
        {
            yield return $"She was not in the last city by day {MostDays}.";
        }
        else if (Days.Count < FewestDays)
        {
            yield return $"She was in the last city before day {FewestDays}.";
        }

        foreach (var day in Days.Where(day => day.FewestAffordable == 0))
        {
            yield return $"On day {day.Number} there was a moment when she could afford no competition.";
        }

        foreach (var day in Days.Where(day => day.NewItems == 0))
        {
            yield return $"On day {day.Number} she got nothing new to wear.";
        }

        if (Days[^1].Standing.Coins > MostSaved)
        {
            yield return "She had saved so much that coins meant nothing to her.";
        }

        // One who buys little wishes for little.
        foreach (var day in Days.Where(day => !IsThrifty && day.Wishes.ForCoins == 0))
        {
            yield return $"On day {day.Number} she was left with nothing to save coins for.";
        }

        foreach (var day in Days.Where(day => !IsThrifty && day.Wishes.ForBucks == 0))
        {
            yield return $"On day {day.Number} she was left with nothing to save bucks for.";
        }

        if (Repetition?.Income > MostForRepeating * MeanIncome)
        {
            yield return "Entering one look again and again paid more than half as well.";
        }

        // One who never turns back has chosen to wait.
        if (!IsHurried && Days.Average(day => day.Idle / Regular.Sitting) >= MostIdleShare)
        {
            yield return "She was idle for a quarter of her time or more.";
        }
    }
}
