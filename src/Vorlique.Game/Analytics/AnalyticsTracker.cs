/*
 * Measures play time per scene by adding each frame's unscaled time to the scene last named by the
 * load event. Every pause sends those times and the session totals, then zeroes the counters. The
 * frame and pause handlers share wasPaused, which makes the first counted frame after a pause
 * restart the clock.
 */
using Vorlique.Game.Core;
using Vorlique.Services.Telemetry;
using static Vorlique.Game.Publisher.GameAnalytics;

namespace Vorlique.Game.Analytics;

/// <summary>Turns what happens in the game into analytics events, and reports the time spent in each scene at every pause.</summary>
public sealed partial class AnalyticsTracker : MonoSingleton<AnalyticsTracker>
{
    private readonly Dictionary<string, float> secondsInScenes = SceneNames.AllSceneNames.ToDictionary(name => name, _ => 0f);
    private string currentSceneName = "";
    private int competitionsEntered;
    private int eventsSent;
    private bool wasPaused;
    private double countingSince;

    /// <summary>Counts an event that other code has sent towards the events per hour.</summary>
    public static void RegisterSentEventForCounter() => instance?.eventsSent += 1;

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnBeginLoadScene, sceneName => currentSceneName = sceneName);
        ListenToStartUp();
        ListenToPlay();
    }

    protected override void OnFirstFrame() => currentSceneName = SceneNames.GetCurrentSceneName();

    protected override void OnFrame()
    {
        // A scene without an entry would throw at the addition below. Leaving here also keeps
        // wasPaused set, so the restart waits for a listed scene.
        if (!secondsInScenes.ContainsKey(currentSceneName))
        {
            return;
        }

        // This frame's delta is left out, so that time away is not booked as play.
        if (wasPaused)
        {
            wasPaused = false;
            countingSince = Clock.RealTime;
        }
        else
        {
            secondsInScenes[currentSceneName] += Clock.UnscaledDelta;
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            wasPaused = true;
            ReportSceneTimes();
            ReportTotals();
        }
    }

    private void ReportSceneTimes()
    {
        var visited = SceneNames.AllSceneNames.FindAll(scene => secondsInScenes[scene] != 0);
        Send("scene_timers", visited.Select(scene => (scene, (object?)Maths.RoundToInt(secondsInScenes[scene]))));
        // The Select above reads the seconds only when enumerated, so zeroing has to come after
        // Send.
        visited.ForEach(scene => secondsInScenes[scene] = 0);
    }

    private void ReportTotals()
    {
        var seconds = Clock.RealTime - countingSince;
        // 30 events in 600 seconds give 180; with no time elapsed the rate is 0 instead of a
        // division by zero.
        var eventsPerHour = seconds > 0 ? (int)Math.Round(eventsSent / seconds * TimeSpan.SecondsPerHour) : 0;
        EngineAnalytics.CustomEvent(
            "generic_stats", ("competitions entered this session", competitionsEntered), ("events_per_hour", eventsPerHour));
        competitionsEntered = eventsSent = 0;
    }
}
