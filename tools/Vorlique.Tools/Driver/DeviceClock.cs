namespace Vorlique.Tools;

/// <summary>The world's time as one machine shows it, in a time zone of its own.</summary>
internal sealed class DeviceClock(TimeProvider world, TimeZoneInfo zone) : TimeProvider
{
    /// <summary>How far the wall clock has moved without the timers.</summary>
    public TimeSpan Shift { get; set; }

    public override TimeZoneInfo LocalTimeZone => zone;

    public override long TimestampFrequency => world.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => world.GetUtcNow() + Shift;

    public override long GetTimestamp() => world.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        world.CreateTimer(callback, state, dueTime, period);
}
