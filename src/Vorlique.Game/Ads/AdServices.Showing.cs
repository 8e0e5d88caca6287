/*
 * Shows one ad at a time and reports its end to the caller. ShowAd checks CanShowAd, tries the
 * ready locations in their chosen order until a service accepts, and records the show in the
 * static fields. FollowShow then has to be called with the elapsed seconds; it watches the
 * service's state and hands over to EndShow, which frees the fields and calls back. Two timeouts
 * space out the forced ads.
 */
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

public static partial class AdServices
{
    private const float WatchdogSeconds = 60;

    private static OnAdFinished? pendingCallback;
    private static DateTime showStart;
    private static float watchdog;

    public static AdService? active_service { get; private set; }
    public static bool ad_completed { get; private set; }

    /// <summary>Forced locations may show only while this is below zero.</summary>
    public static double forced_ads_timeout { get; private set; }

    /// <summary>The keyword "forced" needs this below zero as well.</summary>
    public static double forced_location_branch_end_timeout { get; private set; }

    public static int interstitials_shown { get; private set; }
    public static int interstitial_videos_shown { get; private set; }
    public static int rewarded_videos_shown { get; private set; }
    public static int total_shown => interstitials_shown + interstitial_videos_shown + rewarded_videos_shown;

    /// <summary>
    /// False when there is no active service.
    /// </summary>
    private static bool IsAdOnScreen => active_service?.state == AdService.STATE_SHOWING_AD;

    /// <summary>
    /// The enabled state rules out a second ad during a show. Forced locations must also have
    /// waited long enough, and the full bundle allows soft locations alone. Last, some ready unit
    /// must be of a type that the settings leave switched on.
    /// </summary>
    public static bool CanShowAd(AdLocationKeyword location) =>
        state == STATE_ENABLED
        && (!AdLocation.IsLocationForced(location.keyword) || CanShowForcedAd(location))
        && (AppConfig.bundle_id_postfix != AppConfig.BUNDLE_ID_POSTFIX_FULL || AdLocation.IsLocationSoft(location.keyword))
        && ReadyAt(location).Any(candidate => IsSwitchedOn(candidate.ad.type));

    /// <summary>
    /// Zero still blocks. With the timeouts at -1 and 30, other forced keywords may show, but the
    /// branch end has to wait.
    /// </summary>
    public static bool CanShowForcedAd(AdLocationKeyword location) =>
        AdLocation.IsLocationForced(location.keyword)
        && forced_ads_timeout < 0
        && (location != AdLocation.KEYWORD_BRANCH_END || forced_location_branch_end_timeout < 0);

    /// <summary>True when a show has started; the callback is then called exactly once. After false it is never called.</summary>
    public static bool ShowAd(AdLocationKeyword location, OnAdFinished? callback)
    {
        // Find runs TryShow on the candidates in order and stops at the first that starts, so the
        // later ones are not touched. If none starts, nothing has been recorded and the callback
        // is dropped.
        if (!CanShowAd(location) || SelectLocations(location).Find(TryShow)?.ad.ad_service is not { } service)
        {
            return false;
        }

        Log.Info($"AdServices.ShowAd, service: {service.service_id}, no_comp: {age_over_kids_protection_limit}, "
            + $"data: {consent_to_collect_data}");
        if (location == AdLocation.KEYWORD_BRANCH_END)
        {
            // Keeps the longer wait: with 40 left and an interval of 30 it stays 40.
            forced_location_branch_end_timeout = Math.Max(forced_location_branch_end_timeout, Settings.forced_video_ad_interval);
        }

        showStart = Clock.UtcNow;
        watchdog = WatchdogSeconds;
        active_service = service;
        pendingCallback = callback;
        state = STATE_SHOWING_AD;
        return true;
    }

    /// <summary>Counts a show for this run; false for a type that is not counted.</summary>
    internal static bool CountShow(string adType)
    {
        // Comparing totals shows whether one of the three counters moved; a static ad, for
        // example, moves none.
        var before = total_shown;
        interstitials_shown += adType == AdData.TYPE_INTERSTITIAL ? 1 : 0;
        interstitial_videos_shown += adType == AdData.TYPE_INTERSTITIAL_VIDEO ? 1 : 0;
        rewarded_videos_shown += adType == AdData.TYPE_VIDEO ? 1 : 0;
        return total_shown > before;
    }

    private static IEnumerable<AdLocation> ReadyAt(AdLocationKeyword keyword) =>
        ad_locations.Where(location => location.keyword == keyword && location.ad.IsReady);

    /// <summary>
    /// The random draw is made here and passed in, so it is one draw for the whole list and not one
    /// for each location.
    /// </summary>
    private static List<AdLocation> SelectLocations(AdLocationKeyword keyword) =>
        AdSelection.Order(ReadyAt(keyword), Dice.Range(0, AdSelection.DrawRange - 1), PreferredNetworks);

    /// <summary>
    /// Static ads share the switch of the interstitials. Types not named here have no switch and
    /// are let through.
    /// </summary>
    private static bool IsSwitchedOn(string adType) => adType switch
    {
        AdData.TYPE_INTERSTITIAL or AdData.TYPE_INTERSTITIAL_VIDEO or AdData.TYPE_STATIC => Settings.interstitial_ads_enabled,
        AdData.TYPE_VIDEO => Settings.rewarded_ads_enabled,
        _ => true,
    };

    private static bool TryShow(AdLocation location)
    {
        var service = location.ad.ad_service!;
        // Several locations can share the unit, so it is told which of them it is about to serve.
        location.ad.UpdateAdLocation(location);
        return Attempt(service, BrisgardWrapper.LOG_TYPE_ADS_FAILED_SHOW, "show ad from", () => service.ShowAd(location.ad));
    }

    private static void FollowShow(float seconds)
    {
        // The service has left its showing state, so the ad is over, and the service says whether
        // it was completed.
        if (active_service is { state: not AdService.STATE_SHOWING_AD } service)
        {
            // The wait before the next forced ad starts when this one ends, and never shortens a
            // longer one.
            forced_ads_timeout = Math.Max(forced_ads_timeout, Settings.next_ad_delay);
            var duration = (Clock.UtcNow - showStart).TotalSeconds;
            BrisgardWrapper.LogAd(service.service_id, BrisgardWrapper.LOG_TYPE_AD_SHOWN, $"completed {service.ad_completed}", duration);
            EndShow(service.ad_completed);
        }
        else if ((watchdog -= seconds) <= 0)
        {
            EndShow(completed: false);
        }
    }

    // The show is over before the caller hears of it, so a callback that fails cannot be called, and pay, again.
    private static void EndShow(bool completed)
    {
        // Taken out before the fields are cleared. As the state is enabled again by the time it
        // runs, the callback may start another show, whose own callback and service are then left
        // intact.
        var callback = pendingCallback;
        pendingCallback = null;
        active_service = null;
        ad_completed = completed;
        state = STATE_ENABLED;
        Log.Guard(() => callback?.Invoke(completed));
    }
}
