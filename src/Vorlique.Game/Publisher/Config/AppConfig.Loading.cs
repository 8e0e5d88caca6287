/*
 * Fetches the configuration without blocking, driven by repeated calls of Update. Request starts a
 * download from one host, and Follow watches it and either applies the answer, tries the next host
 * or falls back to the cached and then the built-in copy. If all of these fail, Update counts down
 * a delay and starts again at the first host. Apply stores the document and starts the services
 * that need it, but the state stays at loading until Release is called.
 */
using System.Security;
using System.Text.RegularExpressions;
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

public static partial class AppConfig
{
    public const double CONFIG_LOAD_TIMEOUT = 30;
    public const string CONFIG_FILE_NAME = "app_config";
    public const string CONFIG_FILE_NAME_JSON = "app_config.json";
    public const string CONFIG_FILE_NAME_XML = "app_config.xml";

    private const double RetryDelay = 30;

    private static Download? download;
    private static double loadTime;
    private static double retryTimeout;

    private static string CachePath => Path.Combine(Device.DataFolder, CONFIG_FILE_NAME_JSON);

    [GeneratedRegex("//([a-z0-9]+)[./]")]
    private static partial Regex FirstHostLabel { get; }

    /// <summary>
    /// Gives the first host label if it has only lower-case letters and digits, such as "cfg2". A
    /// label with a hyphen or a capital does not match and gives "undefined".
    /// </summary>
    public static string GetURLSubdomain(string url) =>
        FirstHostLabel.Match(url) is { Success: true } match ? match.Groups[1].Value : "undefined";

    public static void Update()
    {
        if (download is not null)
        {
            // A running download goes first. The countdown below moves only in the failed state,
            // so after a successful Apply, with no download left, Update does nothing.
            Follow(download);
        }
        else if (state == STATE_FAILED && (retryTimeout -= TimeUtils.capped_unscaled_delta_time) <= 0)
        {
            Request(0);
        }
    }

    private static void Request(int hostIndex)
    {
        var query = QueryString.Of(
            ("lang", SystemUtils.GetSystemLanguageISOCode()), ("production_app_id", production_app_id == "0" ? null : production_app_id));
        var url = $"{PublisherSettings.ConfigHosts[hostIndex]}{SystemUtils.GetBundleID()}.{platform_name}.json?{query}";
        Log.Info($"Loading config: {url}");
        state = STATE_LOADING;
        loadTime = 0;
        download = new Download(hostIndex, url, WebRequests.GetAsync(url));
    }

    private static void Follow(Download current)
    {
        // The time limit holds per host, since Request sets the time back to zero. It adds up the
        // capped frame times, so it can lag behind the real clock.
        loadTime += TimeUtils.capped_unscaled_delta_time;
        if (!current.Answer.IsCompleted && loadTime < CONFIG_LOAD_TIMEOUT)
        {
            return;
        }

        // Cleared before the outcome is handled, because Request may store the next host's
        // download in this field, and clearing it later would drop that one.
        download = null;
        // A timed-out, faulted or cancelled request becomes empty text, which Parse turns into
        // null, so every failure takes the same path to the next host.
        var text = current.Answer.IsCompletedSuccessfully ? current.Answer.Result.Text : "";
        if (AppConfigData.Parse(text) is { } received)
        {
            Cache(text, received);
            Apply(received, current.Url, GetURLSubdomain(current.Url));
            return;
        }

        Log.Info("Config failed to load");
        if (current.HostIndex + 1 < PublisherSettings.ConfigHosts.Count)
        {
            Request(current.HostIndex + 1);
        }
        else
        {
            FallBack();
        }
    }

    private static void FallBack()
    {
        // The cached copy comes first, being the last document that a host delivered and Parse
        // accepted. The built-in one follows, with its country replaced by "XX" and the embedded
        // flag set before Apply runs.
        if (ReadCopy(CachePath) is { } cached)
        {
            Apply(cached, "cached", "cached");
        }
        else if (ReadCopy(Content.FullPath($"publisher/{CONFIG_FILE_NAME}.{platform_name}.json")) is { } builtIn)
        {
            using_embeded_config = true;
            Apply(builtIn with { info = builtIn.info with { country = "XX" } }, "embedded", "embedded");
        }
        else
        {
            state = STATE_FAILED;
            retryTimeout = RetryDelay;
        }
    }

    private static AppConfigData? ReadCopy(string path)
    {
        try
        {
            return File.Exists(path) ? AppConfigData.Parse(File.ReadAllText(path)) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The configuration at {path} could not be read.", error);
            return null;
        }
    }

    /// <summary>
    /// Only called with text that Parse accepted, so a bad answer cannot overwrite a good copy. The
    /// JSON is stored as received and goes through Parse again when read.
    /// </summary>
    private static void Cache(string text, AppConfigData accepted)
    {
        // Escaped because the id is placed into XML, where an ampersand or angle bracket would
        // break the document.
        var appId = SecurityElement.Escape(accepted.info.production_app_id);
        FileWrapper.WriteFileAsync(CachePath, text);
        FileWrapper.WriteFileAsync(
            Path.Combine(Device.DataFolder, CONFIG_FILE_NAME_XML),
            $"""<?xml version="1.0" encoding="utf-8"?><data><settings><production_app_id>{appId}</production_app_id></settings></data>""");
    }

    private static void Apply(AppConfigData accepted, string origin, string source)
    {
        // Set first, since info, settings and the lists all read from it.
        document = accepted;
        BrisgardWrapper.Init(accepted.settings);
        SingularWrapper.Init(accepted.settings.singular_api_key, accepted.settings.singular_api_secret);
        Log.Info($"Config loaded: {accepted.info.bundle_id}");
        Log.Info($"App config rewarded_ads_enabled: {accepted.settings.rewarded_ads_enabled}");
        Log.Info($"App config interstitial_ads_enabled: {accepted.settings.interstitial_ads_enabled}");
        SoomlaWrapper.Init(accepted.settings.soomla_app_key);

        Log.Info($"Config loaded from: {origin}");
        // For a cached or embedded source, the time sent is that of the last host's failed
        // attempt.
        BrisgardWrapper.Log(
            BrisgardWrapper.LOG_CATEGORY_APP_CONFIG,
            BrisgardWrapper.LOG_OBJECT_NONE,
            BrisgardWrapper.LOG_TYPE_CONFIG_LOADED,
            $"source {source}",
            loadTime);
        GoogleAnalytics.TrackEvent("Config Loaded", source);
    }

    private sealed record Download(int HostIndex, string Url, Task<WebAnswer> Answer);
}
