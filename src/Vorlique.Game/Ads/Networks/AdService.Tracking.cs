/*
 * Turns one ad event into a show count, an analytics call and a tracker request, in that order.
 * The count goes first because the request carries the resulting total. IronSourceWrapper calls
 * TrackEvent from its event handlers.
 */
using Vorlique.Game.Publisher;
using Vorlique.Services.Web;

namespace Vorlique.Game.Ads;

public abstract partial class AdService
{
    public const string EVENT_INITIALIZED = "initialized";
    public const string EVENT_REQUEST = "request";
    public const string EVENT_LOADED = "load";
    public const string EVENT_SHOW = "show";
    public const string EVENT_CLICK = "click";
    public const string EVENT_FINISHED = "finished";

    /// <summary>Reports one ad event to the show counters, the impression analytics and the ad tracker.</summary>
    protected void TrackEvent(string eventType, AdLocation? location, string? adType, ImpressionData? impression = null)
    {
        // A missing type or missing settings drops the event whole, before the show is counted;
        // the tracker setting holds back requests alone.
        if (adType is null
            || AppConfig.settings is not { } settings
            || (eventType == EVENT_REQUEST && !settings.ad_requests_tracker_enabled))
        {
            return;
        }

        int? adCount = null;
        if (eventType == EVENT_SHOW)
        {
            // CountShow runs before total_shown is read; a show that it answers with false is sent
            // as 0, while other events keep null.
            adCount = AdServices.CountShow(adType) ? AdServices.total_shown : 0;
        }

        AnalyticsHelper.TrackAdImpressions(title, eventType, adType, impression);
        var query = QueryString.Of(
            ("action", eventType),
            ("ad_network", title),
            ("ad_type", adType),
            ("ad_count", adCount),
            ("ad_id", location?.ad_id),
            ("ad_key", location?.ad.key),
            ("ad_location", location?.keyword.keyword),
            ("ad_campaign_id", location?.campaign_id));
        StatsTracker.CallUrl($"{settings.ad_tracker_link}?{query}");
    }
}
