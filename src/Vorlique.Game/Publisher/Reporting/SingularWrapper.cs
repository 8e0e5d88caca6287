/*
 * Starts attribution when it is given a key pair and sends events through one gate in Send. Init
 * opens the gate and reports the app's opening at once, while the component's frames report the
 * first opening a little later on a first run. The static flags are shared by all instances, the
 * countdown is not.
 */
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Starts the install-attribution service and reports to it. Calls made before it has its keys are dropped.</summary>
public sealed class SingularWrapper : Component
{
    /// <summary>
    /// Twelve hours in seconds, 43,200.
    /// </summary>
    public const long SESSION_TIMEOUT = 12 * 60 * 60;

    private static bool firstOpenTracked;

    private double firstOpenTimeout = 5;

    public static bool is_initialized { get; private set; }

    public static void Init(string? key, string? secret)
    {
        if (is_initialized)
        {
            return;
        }

        // The flag stays false here, so a later call that does have both keys can still start the
        // service.
        if (string.IsNullOrEmpty(key) || string.IsNullOrEmpty(secret))
        {
            Attribution.StopAllTracking();
            return;
        }

        // Undoes the stop that an earlier call without keys may have made.
        Attribution.ResumeAllTracking();
        Attribution.Start(key, secret, SESSION_TIMEOUT, limitDataSharing: true, under13: true);
        // Must be set before AppOpenEvent, because Send drops events while it is false.
        is_initialized = true;
        Log.Info("Singular initialized");
        AppOpenEvent();
    }

    public static void TrackEvent(string name) => Send(name);

    public static void AppOpenEvent() => Send("app_open");

    public static void FirstAppOpenEvent()
    {
        Send("first_open");
        // Takes over is_initialized instead of true, so a call that Send dropped does not count as
        // tracked.
        firstOpenTracked = is_initialized;
    }

    public static void TrackAdImpressionEvent(string adNetwork, string adType, string count)
    {
        Send("ad_finished", ("ad_network", adNetwork), ("ad_type", adType), ("finished_count", count));
        TrackAdImpressionMilestoneEvents(count);
    }

    public static void TrackAdImpressionMilestoneEvents(string count) => Send(AdMilestones.Overall(count));

    public static void TrackAdFirst24hImpressions(int daysSinceInstall, string count) =>
        Send(AdMilestones.FirstDay(daysSinceInstall, count));

    public static void OnConversionValueUpdated(int value) => Log.Info($"Singular updated conversion value to {value}");

    protected override void OnFrame()
    {
        // The order of the conditions matters: time is subtracted only when the others hold, so
        // the five seconds run from the start of the service and not from that of the component.
        if (is_initialized && SavedData.first_run && !firstOpenTracked && (firstOpenTimeout -= Clock.Delta) < 0)
        {
            FirstAppOpenEvent();
        }
    }

    private static void Send(string? name, params IEnumerable<(string, object?)> arguments)
    {
        if (is_initialized && name is not null)
        {
            Attribution.Event(name, arguments);
        }
    }
}
