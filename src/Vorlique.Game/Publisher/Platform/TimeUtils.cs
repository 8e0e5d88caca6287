namespace Vorlique.Game.Publisher;

/// <summary>Frame times for the publisher's timers: unscaled, never zero, and capped so that a stall is not counted in full.</summary>
public static class TimeUtils
{
    public const float DEFAULT_UNSCALED_DELTA_TIME_CAP = 5;

    public static float capped_unscaled_delta_time => CappedAt(Clock.MaxDelta);

    public static float unscaled_delta_time => CappedAt(AppConfig.settings?.unscaled_delta_time_cap ?? DEFAULT_UNSCALED_DELTA_TIME_CAP);

    /// <summary>Seconds since 1970 on the device's clock.</summary>
    public static double UnixSeconds => (Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    public static float GetUnscaledDeltaTime() => unscaled_delta_time;

    private static float CappedAt(float cap) => MathF.Max(float.Epsilon, MathF.Min(Clock.UnscaledDelta, cap));
}
