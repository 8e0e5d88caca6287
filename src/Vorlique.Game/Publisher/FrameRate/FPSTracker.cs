/*
 * Adds the time of each Update call to two frame counts, one since Init and one for the current
 * minute, and may send an average when a minute ends.
 */
namespace Vorlique.Game.Publisher;

/// <summary>Reports the average frame rate after the first and fifth minute, and later whenever web analytics has been quiet.</summary>
public sealed class FPSTracker
{
    private const double QuietSeconds = 300;

    private FrameCount total;
    private FrameCount lastMinute;
    private long minutesPassed;

    public void Init()
    {
        total = lastMinute = default;
        minutesPassed = 0;
    }

    public void Update()
    {
        total = total.Plus(TimeUtils.unscaled_delta_time);
        lastMinute = lastMinute.Plus(TimeUtils.unscaled_delta_time);
        // Measured on the total, so overshoot does not add up: after two minutes the next mark is
        // 180 seconds.
        if (total.Seconds < (minutesPassed + 1) * 60)
        {
            return;
        }

        minutesPassed++;
        if (minutesPassed is 1 or 5)
        {
            GoogleAnalytics.TrackEvent("FPS", $"After {minutesPassed} min", value: total.RoundedRate);
        }
        else if (GoogleAnalytics.time_from_last_call >= QuietSeconds)
        {
            GoogleAnalytics.TrackEvent("FPS", $"Minute {minutesPassed}", value: lastMinute.RoundedRate);
        }

        // Cleared even when nothing was sent, so the next average covers its own minute.
        lastMinute = default;
    }
}
