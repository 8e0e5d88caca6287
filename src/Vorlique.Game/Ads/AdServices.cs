using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

/// <summary>The one way to show an advertisement. It keeps the configured ads preloaded and tells the caller how a show ended.</summary>
public static partial class AdServices
{
    public const int STATE_DISABLED = 0;
    public const int STATE_LOADING_CONFIG = 1;
    public const int STATE_WAITING_FOR_PRIVACY_SETTINGS = 2;
    public const int STATE_ENABLED = 3;
    public const int STATE_SHOWING_AD = 4;

    private static AdPreferences? loadPreferences;

    /// <param name="success">The ad counts as completed, so its reward is due.</param>
    public delegate void OnAdFinished(bool success);

    public static int state { get; private set; } = STATE_DISABLED;
    public static List<AdService> ad_services { get; } = [];
    public static List<AdLocation> ad_locations { get; } = [];

    /// <summary>One unit for each network, key and type.</summary>
    public static List<AdData> unique_ads { get; } = [];

    public static void Init()
    {
        LoadPrivacySettings();
        if (state != STATE_WAITING_FOR_PRIVACY_SETTINGS)
        {
            state = STATE_LOADING_CONFIG;
        }
    }

    public static void Update()
    {
        var seconds = TimeUtils.capped_unscaled_delta_time;
        forced_ads_timeout -= seconds;
        forced_location_branch_end_timeout -= seconds;
        Audio.ListenerVolume = IsAdOnScreen ? 0 : 1;
        if (state is not (STATE_DISABLED or STATE_LOADING_CONFIG))
        {
            ad_services.ForEach(service => service.Update());
        }

        switch (state)
        {
            case STATE_LOADING_CONFIG:
            case STATE_WAITING_FOR_PRIVACY_SETTINGS when is_privacy_settings_collected && !is_privacy_init_locked:
                ReadAppConfigWhenReady();
                break;
            case STATE_ENABLED:
                Preload(seconds);
                break;
            case STATE_SHOWING_AD:
                FollowShow(seconds);
                break;
        }
    }

    public static void OnApllicationPause(bool paused)
    {
        ad_services.ForEach(service => service.OnApplicationPause(paused));
        if (paused && active_service is { state: AdService.STATE_SHOWING_AD } showing)
        {
            BrisgardWrapper.LogAd(showing.service_id, BrisgardWrapper.LOG_TYPE_AD_QUIT, "none");
        }
    }

    /// <summary>Has the configuration read again, unless that would skip the wait for consent or lose a running show's callback.</summary>
    public static void ReadAppConfigAgain()
    {
        if (state is not (STATE_WAITING_FOR_PRIVACY_SETTINGS or STATE_SHOWING_AD))
        {
            state = STATE_LOADING_CONFIG;
        }
    }

    /// <summary>Shows one unit past every rule and interval. Nobody is called back, and nothing is paid.</summary>
    public static void ShowUnit(AdData ad)
    {
        if (state != STATE_SHOWING_AD && ad is { IsReady: true, ad_service: { } service } && service.ShowAd(ad))
        {
            active_service = service;
        }
    }

    /// <summary>Does nothing: no build registers <see cref="TestAdsWrapper"/>.</summary>
    public static void SetupTestAds()
    {
    }

    public static bool RewardedAdsEnabled() => AppConfig.settings is not { rewarded_ads_enabled: false } && state != STATE_DISABLED;

    public static void SetAdLoadPreferences(AdPreferences? prefs) => loadPreferences = prefs;

    public static void HidePanelAd(bool showAnimation) => ad_services.ForEach(service => service.HidePanelAd(showAnimation));

    public static void HideBannerAd() => ad_services.ForEach(service => service.HideBannerAd());

    public static string GetAdsLog() =>
        GetAdsLogForLocation(AdLocation.KEYWORD_BETWEEN_SCENES.keyword) + GetAdsLogForLocation(AdLocation.KEYWORD_MOVIE_THEATER.keyword);

    /// <summary>One line of rich text for each ad of a location, with its load state.</summary>
    public static string GetAdsLogForLocation(string keyword) => string.Concat(
        ad_locations
            .Where(location => location.keyword.keyword == keyword && location.ad.ad_service is not null)
            .Select(location => $"{keyword}: {location.ad.ad_service!.title} {location.ad.type} (<b>{MarkOf(location.ad)}</b>)\n"));

    private static string MarkOf(AdData ad) => ad.state switch
    {
        AdData.STATE_LOADING => "?",
        AdData.STATE_LOADED => "<color=green>+</color>",
        _ => "<color=red>-</color>",
    };

    private static void Preload(float seconds)
    {
        foreach (var ad in unique_ads)
        {
            ad.preload_timeout -= seconds;
            if (ad.preload_timeout > 0)
            {
                continue;
            }

            if (ad.state == AdData.STATE_LOADING)
            {
                ad.SetFailedToLoad();
            }
            else if (ad.state == AdData.STATE_EMPTY && ad.CanLoadAd())
            {
                Load(ad.ad_service!, ad);
            }
        }
    }

    private static void Load(AdService service, AdData ad) =>
        Attempt(service, BrisgardWrapper.LOG_TYPE_ADS_FAILED_LOAD, "load ad from", () => service.LoadAd(ad, loadPreferences));

    // A network that fails must take neither the game nor the other networks with it.
    private static bool Attempt(AdService service, string failureType, string doing, Func<bool> call)
    {
        try
        {
            return call();
        }
        catch (Exception error)
        {
            BrisgardWrapper.LogAdError(service.service_id, failureType, error.Message);
            Log.Warning($"Failed to {doing} ad service ID: {service.title} with error: {error.Message}");
            return false;
        }
    }
}
