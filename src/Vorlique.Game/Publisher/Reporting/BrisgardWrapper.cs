/*
 * Turns configuration and advertising events into query strings and sends each as one request to
 * an address taken from the settings. Init copies that address, the cap and the sampling decision
 * into static fields; until it has run, events are dropped. The public methods end in LogEvent,
 * which holds the checks and the counter, and the ad variants first turn a network id into an
 * object name.
 */
using System.Globalization;
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

/// <summary>The publisher's remote log of configuration and advertising events, sampled per install and capped per run.</summary>
public static class BrisgardWrapper
{
    public const string LOG_CATEGORY_NONE = "none";
    public const string LOG_CATEGORY_APP_CONFIG = "app_config";
    public const string LOG_CATEGORY_ADS = "ads";
    public const string LOG_OBJECT_NONE = "none";
    public const string LOG_OBJECT_APP_CONFIG = "app_config";
    public const string LOG_TYPE_NONE = "none";
    public const string LOG_TYPE_ADS_FAILED_INIT = "ads_failed_init";
    public const string LOG_TYPE_ADS_FAILED_LOAD = "ads_failed_load";
    public const string LOG_TYPE_ADS_FAILED_SHOW = "ads_failed_show";
    public const string LOG_TYPE_ADS_REMOVED_SHOW_LOCK = "ads_removed_show_lock";
    public const string LOG_TYPE_CONFIG_LOADED = "config_loaded";
    public const string LOG_TYPE_AD_SHOWN = "ads_shown";
    public const string LOG_TYPE_AD_QUIT = "ads_exit_while_playing";
    public const string LOG_TYPE_AD_LOADED = "ads_loaded";
    public const string BRISGARD_TRACK_AMOUNT = "brisgard_track_amount";

    // In the order of the network ids, from 1.
    private static readonly string[] Networks =
    [
        "chartboost", "inmobi", "superawesome", "kidoz", "admob", "applovin", "ironsource", "fyber", "aerserv", "ad_colony",
        "heyzap", "ogury", "flymob", "revmob", "vungle", "engine", "korvessa", "popjam", "playable", "startapp",
    ];

    private static string loggingUrl = "";
    private static bool enabled;
    private static int maxEventsPerSession;
    private static int eventsLogged;

    public static void Init(AppConfigSettings settings)
    {
        loggingUrl = settings.brisgard_url;
        maxEventsPerSession = settings.brisgard_max_events;
        // The install reports while its stored number is not above brisgard_init_amount: with 0.1
        // configured, a stored 0.07 reports and 0.35 does not. TrackAmount stands first in the
        // condition, so the number is drawn and stored even when brisgard_enabled is false.
        enabled = Reports.TrackAmount(BRISGARD_TRACK_AMOUNT, "brisgard") <= settings.brisgard_init_amount && settings.brisgard_enabled;
    }

    public static void Log(string category, string subject, string type, string message, double value)
    {
        // Loaded ads are left out before LogEvent is reached, so they use up none of the cap.
        if (type != LOG_TYPE_AD_LOADED)
        {
            LogEvent(category, subject, type, message, value);
        }
    }

    public static void LogError(string category, string subject, string type, string message) =>
        LogEvent(category, subject, type, message, 0);

    public static void LogAd(int adNetworkId, string type, string message, double value = 0) =>
        Log(LOG_CATEGORY_ADS, GetAdNetworkObjectByServiceID(adNetworkId), type, message, value);

    public static void LogAdError(int adNetworkId, string type, string message) =>
        LogError(LOG_CATEGORY_ADS, GetAdNetworkObjectByServiceID(adNetworkId), type, message);

    /// <summary>
    /// Ids count from 1: id 1 gives ads_chartboost and id 20 gives ads_startapp. Zero, negative ids
    /// and ids above 20 find no element and give none.
    /// </summary>
    public static string GetAdNetworkObjectByServiceID(int adNetworkId) =>
        Networks.ElementAtOrDefault(adNetworkId - 1) is { } network ? $"ads_{network}" : LOG_OBJECT_NONE;

    private static void LogEvent(string category, string subject, string type, string message, double value)
    {
        if (!enabled || eventsLogged >= maxEventsPerSession || loggingUrl.Length == 0)
        {
            return;
        }

        // Counted before the request goes out, so a request that fails uses up the cap as well.
        eventsLogged++;
        // The invariant culture keeps the decimal point whatever the device's language, so 1.5 is
        // sent as 1.50.
        var query = QueryString.Of(
            ("category", category),
            ("object", subject),
            ("type", type),
            ("value", value == 0 ? null : value.ToString("0.00", CultureInfo.InvariantCulture)),
            ("msg", message),
            ("plaform", AppConfig.platform_name), // The endpoint spells it so.
            ("bundle_id", SystemUtils.GetBundleID()),
            ("app_version", SystemUtils.AppVersion),
            ("production_app_id", AppConfig.production_app_id));
        Reports.SendAsync($"{loggingUrl}?{query}").Forget();
    }
}
