/*
 * Builds web analytics addresses and sends, holds or drops them according to state. Init draws the
 * install's number and starts the waiting phase; Update has to be called regularly, because it
 * ages the held hits and, once the settings are loaded, lets Decide pick the final state and
 * empties the list. Hits made before Init are dropped, since the state is then still disabled.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

/// <summary>One web analytics hit that waits for the configuration, with the milliseconds it has waited.</summary>
public sealed class URLStackItem(string url)
{
    public string url { get; } = url;
    public double time { get; set; }
}

/// <summary>Sends screen views and events as web analytics hits, once the configuration has said whether this install reports.</summary>
public static class GoogleAnalytics
{
    public const int STATE_DISABLED = 0;
    public const int STATE_INITIALIZING = 1;
    public const int STATE_ENABLED = 2;
    public const int STATE_SKIPPED = 3;
    /// <summary>
    /// Marks an absent value, so that zero and ordinary negative numbers can still be sent.
    /// </summary>
    public const int NoValue = int.MinValue;
    public const string GA_TRACK_AMOUNT = "google_analytics_track_amount";
    public const string GA_TRACK_ENABLED = "google_analytics_tracking_enabled";

    // Escaping leaves no asterisk in a value, so no value can be taken for this.
    private const string IdPlaceholder = "*ga_id*";

    private static readonly HashSet<string> ExcludedCountries = ["AT", "IT", "FR"];
    private static readonly List<URLStackItem> Waiting = [];

    /// <summary>
    /// Holds the placeholder until the settings name the id, so a waiting address can be completed
    /// later by replacing that text.
    /// </summary>
    private static string trackingId = IdPlaceholder;
    private static double deviceTrackAmount;

    public static int state { get; private set; } = STATE_DISABLED;

    /// <summary>Seconds since the last hit was sent.</summary>
    public static double time_from_last_call { get; private set; }

    private static string URL_BASE => $"{PublisherSettings.WebAnalyticsAddress}collect?v=1&ds=app&tid=";

    /// <summary>Added as a hit is sent: those of the start are older than the window.</summary>
    private static string Device => QueryString.Of(("ua", GenerateUserAgent()), ("sr", Resolution), ("vp", Resolution));

    private static string Resolution =>
        string.Create(CultureInfo.InvariantCulture, $"{Screen.Width * Screen.PixelsPerUnit:0}x{Screen.Height * Screen.PixelsPerUnit:0}");

    public static void Init()
    {
        // A missing number means a new install, which begins with tracking on. This must come
        // before TrackAmount, which creates the key; afterwards the stored flag is left as Decide
        // last set it.
        if (!SavedData.HasKey(GA_TRACK_AMOUNT))
        {
            SavedData.SetFlag(GA_TRACK_ENABLED, true);
        }

        deviceTrackAmount = Reports.TrackAmount(GA_TRACK_AMOUNT, "google analytics");
        state = STATE_INITIALIZING;
        time_from_last_call = 0;
    }

    public static void Update()
    {
        var seconds = TimeUtils.capped_unscaled_delta_time;
        // Counted before the state check, so the time since the last hit grows in the other states
        // too.
        time_from_last_call += seconds;
        if (state != STATE_INITIALIZING)
        {
            return;
        }

        // Kept in milliseconds because it becomes the qt parameter: a hit that waited half a
        // second is sent with qt=500.
        Waiting.ForEach(hit => hit.time += seconds * 1000);
        if (AppConfig.LoadedSettings is { } settings)
        {
            // The state must be set before the next call, which reads it to choose between sending
            // and dropping.
            state = Decide(settings);
            SendOrDropWaitingHits(settings.ga_id);
        }
    }

    public static void TrackPageview(string page) => SendData("screenview", ("cd", page), ("an", "app"), ("av", SystemUtils.AppVersion));

    public static void TrackEvent(string category, string? action, string? label = null, int value = NoValue) =>
        SendData("event", ("ec", category), ("ea", action), ("el", label), ("ev", value == NoValue ? null : value));

    public static void TrackGlobalSession()
    {
        // Covers settings that are not loaded as well as a null or empty id; in these cases
        // nothing is sent.
        if (AppConfig.settings?.global_ga_id is { Length: > 0 } globalId)
        {
            var query = QueryString.Of(
                ("ds", "app"),
                ("t", "event"),
                ("cid", SavedData.player_id),
                ("ec", "App"),
                ("ea", "Version"),
                ("el", $"Desktop_{AppConfig.PACKAGE_VERSION}"),
                ("an", SystemUtils.GetBundleID()),
                ("sr", Resolution));
            // Sent directly and not through CallURL, so it carries no test variant and does not
            // reset time_from_last_call.
            _ = WebRequests.GetAsync($"{URL_BASE}{Uri.EscapeDataString(globalId)}&{query}");
        }
    }

    public static string GenerateUserAgent() => $"Korvessa/1 (Android; {RuntimeInformation.RuntimeIdentifier})";

    private static int Decide(AppConfigSettings settings)
    {
        // Comes first, so an excluded country sends neither the global session nor its waiting
        // hits. AppConfig.info must be filled by the time LoadedSettings is.
        if (ExcludedCountries.Contains(AppConfig.info!.country))
        {
            return STATE_SKIPPED;
        }

        // Stands before the sampling checks, so the first run in a country that is not excluded is
        // counted globally even when this install goes on to be skipped.
        if (SavedData.first_run)
        {
            TrackGlobalSession();
        }

        if (SavedData.GetInt(GA_TRACK_ENABLED) <= 0)
        {
            return STATE_SKIPPED;
        }

        // With ga_track_amount at 0.5, a stored 0.6 switches the flag off. Later launches then
        // stop at the check above, even if the configured fraction has risen.
        if (deviceTrackAmount > settings.ga_track_amount)
        {
            SavedData.SetFlag(GA_TRACK_ENABLED, false);
            return STATE_SKIPPED;
        }

        Log.Info("Google analytics enabled");
        return settings.ga_id.Length > 0 ? STATE_ENABLED : STATE_DISABLED;
    }

    private static void SendOrDropWaitingHits(string id)
    {
        if (state == STATE_ENABLED)
        {
            // Kept in the field as well, so hits made from now on carry the id from the start.
            trackingId = Uri.EscapeDataString(id);
            foreach (var hit in Waiting)
            {
                CallURL($"{hit.url.Replace(IdPlaceholder, trackingId, StringComparison.Ordinal)}&{Device}&qt={(long)hit.time}");
            }
        }

        Waiting.Clear();
    }

    private static void SendData(string type, params IEnumerable<(string, object?)> parameters)
    {
        var hit = QueryString.Of([("t", type), ("cid", SavedData.player_id), .. parameters]);
        var url = $"{URL_BASE}{trackingId}&{hit}";
        if (state == STATE_ENABLED)
        {
            CallURL($"{url}&{Device}");
        }
        else if (state == STATE_INITIALIZING)
        {
            Waiting.Add(new URLStackItem(url));
        }
    }

    private static void CallURL(string url)
    {
        // Checked as each hit is sent, so a hit that waited gets the test and variant that hold at
        // that moment.
        if (ABTesting.state == ABTesting.STATE_ENABLED)
        {
            url += $"&{QueryString.Of(("xid", ABTesting.test_id), ("xvar", ABTesting.variant_id))}";
        }

        _ = WebRequests.GetAsync(url);
        time_from_last_call = 0;
    }
}
