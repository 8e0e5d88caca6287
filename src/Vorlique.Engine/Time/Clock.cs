namespace Vorlique.Engine;

/// <summary>All time in the game. It comes from the host, so a headless run can let hours pass in an instant.</summary>
public static class Clock
{
    /// <summary>The most game time that one frame can take, in seconds.</summary>
    public const float MaxDelta = 1 / 3f;

    /// <summary>The wall clock has moved by so much while real time stood still: the computer slept, or its clock was set.</summary>
    public static event Action<TimeSpan>? Jumped
    {
        add => Runtime.Current.ClockJumped += value;
        remove => Runtime.Current.ClockJumped -= value;
    }

    /// <summary>Game seconds since the last frame, capped at <see cref="MaxDelta"/>.</summary>
    public static float Delta => Keeper.Delta;

    /// <summary>Real seconds since the last frame: uncapped, in whole milliseconds, with the remainder carried to the next frame.</summary>
    public static float UnscaledDelta => Keeper.UnscaledMilliseconds / 1000f;

    /// <summary>Game seconds since the start.</summary>
    public static double GameTime => Keeper.GameTime;

    /// <summary>Real seconds since the start.</summary>
    public static double RealTime => Keeper.Elapsed.TotalSeconds;

    public static long FrameCount => Keeper.FrameCount;

    public static TimeProvider Provider => Runtime.Current.Settings.Time;

    public static DateTime UtcNow => Provider.GetUtcNow().UtcDateTime;

    /// <summary>The wall clock in the host's time zone.</summary>
    public static DateTime Now => Provider.GetLocalNow().DateTime;

    public static TimeSpan UtcOffset => Provider.GetLocalNow().Offset;

    private static Timekeeper Keeper => Runtime.Current.Time;

    /// <summary>Completes on the main thread, in the first later frame by which that much real time has passed.</summary>
    public static Task Delay(int milliseconds) => Keeper.Delay(TimeSpan.FromMilliseconds(milliseconds));

    public static Task NextFrame() => Delay(0);

    /// <summary>Completes when the condition holds, testing it at once and then at the given interval.</summary>
    public static async Task Until(Func<bool> condition, int intervalMilliseconds = 100, CancellationToken cancellation = default)
    {
        cancellation.ThrowIfCancellationRequested();
        while (!condition())
        {
            await Delay(intervalMilliseconds);
            cancellation.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Lets a task run on unawaited; its failure is logged, and its cancellation is none.</summary>
    public static async void Forget(this Task task)
    {
        await task.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
        if (task.Exception?.InnerException is { } error)
        {
            Log.Error("A background operation failed.", error);
        }
    }
}
