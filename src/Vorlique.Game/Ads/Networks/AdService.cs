using Vorlique.Game.Publisher;
using Vorlique.Services.Web;

namespace Vorlique.Game.Ads;

/// <summary>One ad network: loads and shows its units, and judges whether a show counts as completed.</summary>
public abstract partial class AdService(int serviceId)
{
    public const int STATE_DISABLED = 0;
    public const int STATE_ENABLED = 1;
    public const int STATE_SHOWING_AD = 2;

    /// <summary>Seconds of running frames after which a show that never took over the screen is released.</summary>
    public const float AD_FAILED_TIMEOUT_ANDROID = 5;

    public const string EVENT_INITIALIZED = "initialized";
    public const string EVENT_REQUEST = "request";
    public const string EVENT_LOADED = "load";
    public const string EVENT_SHOW = "show";
    public const string EVENT_CLICK = "click";
    public const string EVENT_FINISHED = "finished";

    private AppConfigAdNetworkSettings limits = new();
    private float showLock = AD_FAILED_TIMEOUT_ANDROID;
    private DateTime showStart;

    public int service_id { get; } = serviceId;
    public int state { get; protected set; } = STATE_DISABLED;
    public string title { get; private set; } = "";
    public bool test_mode => limits.test_mode > 0;
    public List<AdData> ads { get; } = [];
    public AdData? ad_showing { get; private set; }
    public AdLocation? location_showing { get; private set; }
    public bool ad_started { get; private set; }
    public bool ad_completed { get; private set; }

    public virtual void SetData(AppConfigAdNetwork data)
    {
        title = data.title;
        limits = data.settings;
    }

    /// <summary>Starts the network; the state becomes enabled when that succeeds.</summary>
    public abstract void Init();

    /// <summary>Tells the network what this player allows. It is called again when she changes her mind.</summary>
    public virtual void DeclarePrivacy()
    {
    }

    public abstract bool LoadAd(AdData ad, AdPreferences? prefs);

    public virtual bool ShowAd(AdData ad)
    {
        showLock = AD_FAILED_TIMEOUT_ANDROID;
        showStart = Clock.UtcNow;
        ad_showing = ad;
        location_showing = ad.ad_location;
        return true;
    }

    public virtual void Update()
    {
        if (state == STATE_SHOWING_AD && (showLock -= TimeUtils.capped_unscaled_delta_time) <= 0)
        {
            BrisgardWrapper.LogAdError(service_id, BrisgardWrapper.LOG_TYPE_ADS_REMOVED_SHOW_LOCK, "");
            AdCompleted(true);
        }
    }

    public virtual string[] GetVersions() => [];

    public virtual void OnApplicationPause(bool paused)
    {
    }

    public virtual void HidePanelAd(bool showAnimation)
    {
    }

    public virtual void HideBannerAd()
    {
    }

    public bool CanShowAd(AdData ad) => state == STATE_ENABLED;

    /// <summary>The configured limit of failed loads for an ad type; null for a type that has none.</summary>
    public int? MaxAttemptsFor(string type) => type switch
    {
        AdData.TYPE_INTERSTITIAL => limits.max_interstitial_attempts,
        AdData.TYPE_INTERSTITIAL_VIDEO => limits.max_interstitial_video_attempts,
        AdData.TYPE_VIDEO => limits.max_rewarded_video_attempts,
        AdData.TYPE_PANEL => limits.max_panel_attempts,
        AdData.TYPE_BANNER => limits.max_banner_attempts,
        _ => null,
    };

    /// <summary>The state of the first unit with that key and type, or -1. A null key matches every key, here and below.</summary>
    public int GetAdState(string? key, string type) => Units(key, type).FirstOrDefault()?.state ?? -1;

    /// <summary>Calls into the network; a failure is logged and answered with false.</summary>
    protected static bool Guarded(string operation, Func<bool> call)
    {
        try
        {
            return call();
        }
        catch (Exception error)
        {
            Log.Warning($"{operation} exception: {error.Message}");
            return false;
        }
    }

    protected void SetAdLoaded(string? key, string type) => Units(key, type).ForEach(ad => ad.SetLoaded());

    protected void SetAdEmpty(string? key, string type) => Units(key, type).ForEach(ad => ad.SetEmpty());

    protected void SetAdFailedToLoad(string? key, string type) => Units(key, type).ForEach(ad => ad.SetFailedToLoad());

    protected void AdStarted() => ad_started = true;

    /// <summary>Ends the show. One that stayed up for longer than the reward time counts as completed whatever the network says.</summary>
    protected void AdCompleted(bool completed)
    {
        state = STATE_ENABLED;
        ad_completed = completed || (Clock.UtcNow - showStart).TotalSeconds > AppConfig.settings?.ad_reward_time;
        if (ad_showing is not null)
        {
            DebugConsole.instance?.UpdateLastAdInfo(title, ad_showing.type, ad_completed);
        }
    }

    /// <summary>Reports one ad event to the show counters, the impression analytics and the ad tracker.</summary>
    protected void TrackEvent(string eventType, AdLocation? location, string? adType, ImpressionData? impression = null)
    {
        if (adType is null
            || AppConfig.settings is not { } settings
            || (eventType == EVENT_REQUEST && !settings.ad_requests_tracker_enabled))
        {
            return;
        }

        int? adCount = null;
        if (eventType == EVENT_SHOW)
        {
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

    private List<AdData> Units(string? key, string type) => ads.FindAll(ad => ad.type == type && (key is null || ad.key == key));
}
