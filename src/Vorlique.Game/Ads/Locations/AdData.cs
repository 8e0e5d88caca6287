using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

/// <summary>One ad unit that a network keeps preloaded. Each failed load doubles the wait before the next.</summary>
public sealed class AdData(int adNetworkId, string key, string keyNoComp, string type)
{
    public const int STATE_EMPTY = 0;
    public const int STATE_LOADING = 1;
    public const int STATE_LOADED = 2;

    public const string TYPE_INTERSTITIAL = "interstitial";
    public const string TYPE_INTERSTITIAL_VIDEO = "interstitial_video";
    public const string TYPE_STATIC = "static";
    public const string TYPE_VIDEO = "video";
    public const string TYPE_BANNER = "banner";
    public const string TYPE_MORE_APPS = "more_apps";
    public const string TYPE_PANEL = "panel";
    public const string TYPE_PLAYABLE = "playable";

    public const int DEFAULT_TIMEOUT_LENGHT = 3;

    private const double LoadTimeout = 10;

    private double startLoadTime;

    public int ad_network_id { get; } = adNetworkId;
    public string key { get; } = key;
    public string key_no_comp { get; } = keyNoComp;
    public string type { get; } = type;
    public int state { get; private set; } = STATE_EMPTY;
    public AdService? ad_service { get; private set; }

    /// <summary>The location that this unit was last chosen for.</summary>
    public AdLocation? ad_location { get; private set; }

    /// <summary>Seconds until the next load, or until the running one is given up.</summary>
    public double preload_timeout { get; set; }

    /// <summary>Loads that may fail in a row; -1 is no limit.</summary>
    public int max_attempts { get; private set; } = -1;

    /// <summary>Loads that have failed in a row; -1 while loaded, so that showing the ad is not counted as a failure.</summary>
    public int attempt { get; private set; }

    public bool IsReady => state == STATE_LOADED && ad_service?.CanShowAd(this) == true;

    public static int GetTimeoutLenght(int iteration) => iteration < 1 ? 0 : (int)(DEFAULT_TIMEOUT_LENGHT * Math.Pow(2, iteration - 1));

    public void SetAdService(AdService service)
    {
        ad_service = service;
        SetMaxAttempts();
    }

    public void SetMaxAttempts() => max_attempts = ad_service?.MaxAttemptsFor(type) ?? max_attempts;

    public void UpdateAdLocation(AdLocation location) => ad_location = location;

    public bool CanLoadAd() => max_attempts < 0 || attempt < max_attempts;

    public void SetStartedLoading()
    {
        state = STATE_LOADING;
        preload_timeout = LoadTimeout;
        startLoadTime = Clock.RealTime;
    }

    public void SetLoaded()
    {
        BrisgardWrapper.LogAd(ad_network_id, BrisgardWrapper.LOG_TYPE_AD_LOADED, type, Clock.RealTime - startLoadTime);
        attempt = -1;
        state = STATE_LOADED;
    }

    public void SetEmpty()
    {
        state = STATE_EMPTY;
        attempt++;
        preload_timeout = GetTimeoutLenght(attempt);
    }

    public void SetFailedToLoad() => SetEmpty();
}
