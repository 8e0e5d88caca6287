namespace Vorlique.Backend;

/// <summary>How much may be done at once, and how quickly that comes back.</summary>
public sealed record Rate(double Burst, double PerSecond);

/// <summary>A token bucket on the backend's own clock.</summary>
public sealed class Allowance(Rate rate, TimeProvider time)
{
    private double left = rate.Burst;
    private long updated = time.GetTimestamp();

    public bool IsFull => Refill() >= rate.Burst;

    public bool IsHalfSpent => Refill() < rate.Burst / 2;

    public TimeSpan TimeInDebt => TimeSpan.FromSeconds(Math.Max(0, -Refill()) / rate.PerSecond);

    /// <summary>Takes a cost that was known only afterwards, even if that leaves a debt.</summary>
    public void Charge(double cost) => left = Refill() - cost;

    public bool TryTake(double cost = 1)
    {
        if (Refill() < cost)
        {
            return false;
        }

        left -= cost;
        return true;
    }

    private double Refill()
    {
        var now = time.GetTimestamp();
        left = Math.Min(rate.Burst, left + time.GetElapsedTime(updated, now).TotalSeconds * rate.PerSecond);
        updated = now;
        return left;
    }
}

/// <summary>One <see cref="Allowance"/> for each key, forgetting those that have recovered.</summary>
internal sealed class Allowances(Rate rate, TimeProvider time)
{
    private const int FirstSweep = 1024;

    private Dictionary<string, Allowance> byKey = [];
    private int sweepAt = FirstSweep;

    public bool TryTake(string key)
    {
        if (byKey.Count >= sweepAt)
        {
            byKey = byKey.Where(entry => !entry.Value.IsFull).ToDictionary();
            sweepAt = FirstSweep + 2 * byKey.Count;
        }

        return (byKey.TryGetValue(key, out var allowance) ? allowance : byKey[key] = new Allowance(rate, time)).TryTake();
    }
}
