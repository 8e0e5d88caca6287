/*
 * Opens a gate once the provider's dependencies are in order, and passes analytics events through
 * it. The component starts the check on its first frame, while the static tracking methods can be
 * called from anywhere and meet in Send, which reads the shared is_initialized flag. A finished ad
 * gives one general event and, at certain counts, a milestone event too.
 */
using Vorlique.Game.Ads;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Starts the backend provider's services and reports to its analytics. Calls made before it is ready are dropped.</summary>
public sealed class FirebaseWrapper : Component
{
    public static bool is_initialized { get; private set; }

    public static void TrackEvent(string category, string action, string label, double value) =>
        Send(category, ("action", action), ("label", label), ("value", value));

    public static void TrackGenericEvent(string name) => Send(name);

    public static void TrackAdImpressionEvent(string adNetwork, string adType, string count, ImpressionData? impression)
    {
        // Without impression data the event carries no revenue fields at all, rather than a
        // revenue of zero.
        IEnumerable<(string, object?)> revenue = impression is null ? [] : [.. impression.Describe(), ("revenue", impression.value)];
        Send("ad_finished", [("ad_network", adNetwork), ("ad_type", adType), ("finished_count", count), .. revenue]);
        TrackAdImpressionMilestoneEvents(count);
    }

    /// <summary>
    /// Other counts give a null name, which Send ignores: 20 sends ad_finished_20 and 21 sends
    /// nothing.
    /// </summary>
    public static void TrackAdImpressionMilestoneEvents(string count) => Send(AdMilestones.Overall(count));

    public static void TrackAdImpressionDay(string day) => Send("ad_impression_day", ("day", day));

    public static void TrackAdFirst24hImpressions(int daysSinceInstall, string count) =>
        Send(AdMilestones.FirstDay(daysSinceInstall, count));

    protected override void OnFirstFrame() => InitializeAsync().Forget();

    private static async Task InitializeAsync()
    {
        Log.Info("Initializing Firebase Analytics");
        var status = await HostedAnalytics.CheckAndFixDependenciesAsync();
        if (status != DependencyStatus.Available)
        {
            Log.Error($"Could not resolve all Firebase dependencies: {status}");
        }
        else if (!is_initialized)
        {
            // Set only after the dependency check succeeds, so a failed check leaves the gate
            // closed. A second component that gets here finds the flag set and does not start
            // again.
            is_initialized = true;
            HostedAnalytics.SetCollectionEnabled(true);
            Log.Info("Firebase Analytics initialized");
        }
    }

    private static void Send(string? name, params IEnumerable<(string, object?)> parameters)
    {
        if (is_initialized && name is not null)
        {
            HostedAnalytics.LogEvent(name, parameters);
        }
    }
}
