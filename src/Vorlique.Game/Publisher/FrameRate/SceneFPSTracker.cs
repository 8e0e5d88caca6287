/*
 * Waits, counts frames for ten seconds and hands the average to Report. StartMeasuring runs
 * BeginAfter, which sets measurement; OnFrame adds to it while it is not null and ends it through
 * StopMeasuring. Report either shows the figure on screen or sends it to analytics and saves a
 * key. BeginAfter and Report both look for that key, so a saved location is not sent again.
 */
using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>Measures a scene's frame rate for ten seconds and reports it once per install, or shows it while the console is open.</summary>
public sealed class SceneFPSTracker : Component
{
    public const float DEFAULT_DELAY = 5;
    public const float DEFAULT_MEASURE_DURATION = 10;
    public const float DEFAULT_TEXT_SHOW_DURATION = 10;
    public const string DEFAULT_CATEGORY = "FPS";

    private const float BelowTheConsole = 436;

    private const string ActiveScene = "default";

    private static SceneFPSTracker? instance;

    /// <summary>
    /// Null while nothing is being measured.
    /// </summary>
    private FrameCount? measurement;

    public bool autoStart { get; init; } = true;
    public string locationName { get; set; } = ActiveScene;

    /// <summary>
    /// Worked out at each use, so the default name follows the active scene. Case and outer spaces
    /// do not matter in that name.
    /// </summary>
    private string Location =>
        locationName.Trim().Equals(ActiveScene, StringComparison.OrdinalIgnoreCase) ? Scenes.ActiveName : locationName;

    private string ActionName => $"{Location} (Android)";
    /// <summary>
    /// The location Shop gives the key "tracked FPS_Shop (Android)".
    /// </summary>
    private string SaveKey => $"tracked FPS_{ActionName}";

    public void StartMeasuring(float customDelay = DEFAULT_DELAY, string? customLocation = null)
    {
        // A custom location stays in force for later starts, since a null keeps the last name.
        locationName = customLocation ?? locationName;
        Run(BeginAfter(customDelay));
    }

    public void StopMeasuring(bool shouldTrack)
    {
        if (shouldTrack && measurement is { } result)
        {
            Report(result.RoundedRate);
        }

        measurement = null;
    }

    protected override void OnWake()
    {
        if (instance.Exists())
        {
            Log.Warning("Found another SceneFPSTracker instance, destroying this script...");
            Remove();
            return;
        }

        instance = this;
    }

    protected override void OnFirstFrame()
    {
        if (autoStart)
        {
            StartMeasuring();
        }
    }

    protected override void OnFrame()
    {
        // A null measurement compares as false. The check comes before the addition, so the result
        // goes out in the frame after the one that reached ten seconds.
        if (measurement?.Seconds >= DEFAULT_MEASURE_DURATION)
        {
            StopMeasuring(shouldTrack: true);
        }

        measurement = measurement?.Plus(TimeUtils.capped_unscaled_delta_time);
    }

    private IEnumerable<Wait> BeginAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (SavedData.HasKey(SaveKey))
        {
            Log.Info($"FPS already tracked in '{Location}'");
            yield break;
        }

        Log.Info($"Started measuring FPS for '{Location}'");
        // A count that already runs is kept, so a second start does not reset it.
        measurement ??= new FrameCount();
    }

    private static void ShowOnScreen(string result)
    {
        var plate = ConsoleKit.Plate(out var text).Sized(460).FitHeight().At(Anchor.TopRight, -Theme.Gap, -BelowTheConsole);
        text.Text = result;
        var container = Stage.Add(Kit.Layers(plate).Named("FPS measure container"), DebugConsole.SortingOrder);
        Tween.Delay(container, DEFAULT_TEXT_SHOW_DURATION, container.Destroy);
        Log.Info(result);
    }

    private void Report(int average)
    {
        // This way out saves no key, so the same location can be measured again.
        if (DebugConsole.instance is { console_active: true })
        {
            ShowOnScreen($"'{Location}' average FPS: {average}. Measure duration: {DEFAULT_MEASURE_DURATION}s.");
            return;
        }

        if (SavedData.HasKey(SaveKey))
        {
            Log.Info($"FPS already tracked in '{Location}'. This should never happen.");
            return;
        }

        GoogleAnalytics.TrackEvent(DEFAULT_CATEGORY, ActionName, average.ToString(CultureInfo.InvariantCulture), average);
        SavedData.SetFlag(SaveKey, true);
        Log.Info($"FPS tracked successfully for '{Location}'");
    }
}
