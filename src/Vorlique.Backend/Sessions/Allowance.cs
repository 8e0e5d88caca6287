namespace Vorlique.Backend;

/// <summary>How much may be done at once, and how quickly that comes back.</summary>
public sealed record Rate(double Burst, double PerSecond);

/// <summary>A token bucket on the backend's own clock, which any thread may use.</summary>
/// <param name="household">What everyone at the same address may do together. It is charged as well.</param>
public sealed class Allowance(Rate rate, TimeProvider time, Allowance? household = null)
{
    private readonly Lock gate = new();
    private double left = rate.Burst;
    private long updated = time.GetTimestamp();

    public bool IsFull => Refill() >= rate.Burst;

    public bool IsHalfSpent => Refill() < rate.Burst / 2;

    public TimeSpan TimeInDebt
    {
        get
        {
            var own = TimeSpan.FromSeconds(Math.Max(0, -Refill()) / rate.PerSecond);
            return household?.TimeInDebt is { } shared && shared > own ? shared : own;
        }
    }

    /// <summary>An allowance for one more connection of an address, whose connections together get no more than a few would.</summary>
    /// <param name="neighbour">The allowance of another one, if there is any.</param>
    public static Allowance Beside(Allowance? neighbour, Rate rate, double weight, TimeProvider time) =>
        new(rate, time, neighbour?.Household ?? new(new Rate(rate.Burst * weight, rate.PerSecond * weight), time));

    private Allowance? Household => household;

    /// <summary>Takes a cost that was known only afterwards, even if that leaves a debt.</summary>
    public void Charge(double cost)
    {
        Refill(-cost);
        household?.Charge(cost);
    }

    public bool TryTake(double cost = 1)
    {
        if (Refill() < cost)
        {
            return false;
        }

        Charge(cost);
        return true;
    }

    private double Refill(double change = 0)
    {
        lock (gate)
        {
            var now = time.GetTimestamp();
            left = Math.Min(rate.Burst, left + time.GetElapsedTime(updated, now).TotalSeconds * rate.PerSecond) + change;
            updated = now;
            return left;
        }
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
