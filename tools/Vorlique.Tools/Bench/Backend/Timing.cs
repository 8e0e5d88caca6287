using System.Diagnostics;

namespace Vorlique.Tools;

/// <summary>The ways in which the backend's benchmark times calls.</summary>
internal static class Timing
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan Measured = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Calls per second while every caller makes one call after another.</summary>
    public static async Task<double> RateAsync(IEnumerable<Func<Task>> callers) => (await RatesAsync([callers]))[0];

    /// <summary>The same for several groups of callers. They take turns, so that a busy moment on the machine hits them alike.</summary>
    public static async Task<double[]> RatesAsync(IEnumerable<Func<Task>>[] groups)
    {
        foreach (var callers in groups)
        {
            await CountAsync(callers, WarmUp);
        }

        var (rates, turns) = (new double[groups.Length], groups.Length == 1 ? 1 : 5);
        for (var turn = 0; turn < turns * groups.Length; turn++)
        {
            rates[turn % groups.Length] += await CountAsync(groups[turn % groups.Length], Measured / turns) / Measured.TotalSeconds;
        }

        return rates;
    }

    /// <summary>The median milliseconds of each action. They take turns, so that a busy moment on the machine hits them alike.</summary>
    public static async Task<double[]> MediansAsync(int samples, params Func<int, Task>[] actions)
    {
        var times = actions.Select(_ => new List<double>()).ToArray();
        for (var sample = 0; sample < samples; sample++)
        {
            foreach (var (action, taken) in actions.Zip(times))
            {
                taken.Add(await TimeAsync(() => action(sample)));
            }
        }

        return [.. times.Select(taken => taken.Order().ElementAt(samples / 2))];
    }

    /// <summary>
    /// The 99th percentile, in milliseconds, of calls made at a steady beat. None waits for the one before it, so a freeze weighs as
    /// much as it lasted. A call that has no answer half a minute after the last one counts as if it got it then.
    /// </summary>
    public static async Task<double> TailAsync(int samples, TimeSpan beat, Func<int, Task> call)
    {
        using var timer = new PeriodicTimer(beat);
        List<Task<double>> times = [];
        while (times.Count < samples && await timer.WaitForNextTickAsync())
        {
            times.Add(TimeAsync(() => call(times.Count)));
        }

        await Task.WhenAny(Task.WhenAll(times), Task.Delay(Patience));
        return times.Select(time => time.IsCompleted ? time.GetAwaiter().GetResult() : Patience.TotalMilliseconds).Order()
            .ElementAt(samples * 99 / 100);
    }

    /// <summary>The calls that are answered within a span of time.</summary>
    private static async Task<int> CountAsync(IEnumerable<Func<Task>> callers, TimeSpan span)
    {
        var clock = Stopwatch.StartNew();
        var counts = await Task.WhenAll(callers.Select(async call =>
        {
            for (var count = 0; ; count++)
            {
                await call();
                if (clock.Elapsed >= span)
                {
                    return count;
                }
            }
        }));
        return counts.Sum();
    }

    private static async Task<double> TimeAsync(Func<Task> call)
    {
        var started = Stopwatch.GetTimestamp();
        await call();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }
}
