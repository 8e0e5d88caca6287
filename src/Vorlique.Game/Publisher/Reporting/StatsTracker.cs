/*
 * Adds platform, bundle id and app version to an ad tracker address and sends it, as long as the
 * settings are loaded and enable the tracker.
 */
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

/// <summary>Sends the requests of the publisher's ad tracker, completed with the app's identity.</summary>
public static class StatsTracker
{
    public static void CallUrl(string url)
    {
        if (AppConfig.settings is not { ad_tracker_enabled: true })
        {
            return;
        }

        url = Including(url, "platform", AppConfig.platform_name);
        url = Including(url, "bundle_id", SystemUtils.GetBundleID());
        url = Including(url, "app_version", SystemUtils.AppVersion);
        Reports.SendAsync(url).Forget();
        SDKDebug.Log(SDKDebug.ServiceName.StatsTracker, $"StatsTracker CallUrl (url: {Reports.Masked(url)})");
    }

    /// <summary>
    /// A parameter the caller has already added with an ampersand keeps its value. Otherwise the
    /// pair is appended with an ampersand, so the address must already have a query part.
    /// </summary>
    private static string Including(string url, string name, string value) =>
        url.IndexOf($"&{name}=", StringComparison.Ordinal) > 0 ? url : $"{url}&{QueryString.Of((name, value))}";
}
