using System.Diagnostics;

namespace Vorlique.Tools;

/// <summary>The ways in which the backend's benchmark times calls.</summary>
internal static class Timing
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan Measured = TimeSpan.FromSeconds(5);

    /// <summary>Calls per second while every caller makes one call after another.</summary>
    public static async Task<double> RateAsync(IEnumerable<Func<Task>> callers)
    {
        var clock = Stopwatch.StartNew();
        var counts = await Task.WhenAll(callers.Select(async call =>
        {
            var count = 0;
            while (clock.Elapsed < WarmUp + Measured)
            {
                count += clock.Elapsed >= WarmUp ? 1 : 0;
                await call();
            }

            return count;
        }));
        return counts.Sum() / Measured.TotalSeconds;
    }

    /// <summary>The median milliseconds of each action. They take turns, so that a busy moment on the machine hits them alike.</summary>
    public static async Task<double[]> MediansAsync(int samples, params Func<int, Task>[] actions)
    {
        var times = actions.Select(_ => new List<double>()).ToArray();
        for (var sample = 0; sample < samples; sample++)
        {
            foreach (var (action, taken) in actions.Zip(times))
            {
                var started = Stopwatch.GetTimestamp();
                await action(sample);
                taken.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            }
        }

        return [.. times.Select(taken => taken.Order().ElementAt(samples / 2))];
    }

    /// <summary>
    /// The 99th percentile, in milliseconds, of calls that are due at a steady beat. A call that had to wait for the one before it counts
    /// from when it was due, so a freeze weighs as much as it lasted.
    /// </summary>
    public static async Task<double> TailAsync(int samples, TimeSpan beat, Func<int, Task> call)
    {
        var clock = Stopwatch.StartNew();
        List<double> times = [];
        for (var sample = 0; sample < samples; sample++)
        {
            var due = sample * beat;
            if (due - clock.Elapsed is { Ticks: > 0 } early)
            {
                await Task.Delay(early);
                due = clock.Elapsed;
            }

            await call(sample);
            times.Add((clock.Elapsed - due).TotalMilliseconds);
        }

        return times.Order().ElementAt(samples * 99 / 100);
    }
}
