using System.Text.Json.Nodes;

namespace Vorlique.Game.Publisher;

/// <summary>The switches and tuning values of the configuration. Times are in seconds; amounts are fractions of all installs.</summary>
public sealed class AppConfigSettings
{
    public List<AppConfigAdPriorities> ad_priorities { get; init; } = [];
    public AppConfigABTests ab_tests { get; init; } = new();
    public float unscaled_delta_time_cap { get; init; } = TimeUtils.DEFAULT_UNSCALED_DELTA_TIME_CAP;

    public bool ads_enabled { get; init; }
    public bool rewarded_ads_enabled { get; init; }
    public bool interstitial_ads_enabled { get; init; }
    public int first_ad_delay { get; init; }
    public int next_ad_delay { get; init; }
    public int forced_video_ad_interval { get; init; }
    public float ad_reward_time { get; init; } = 10;

    public string privacy_policy_link { get; init; } = "";
    public bool override_privacy_comp { get; init; }
    public bool override_data_settings { get; init; }
    public bool override_age_settings { get; init; }

    public bool ad_tracker_enabled { get; init; }
    public bool ad_requests_tracker_enabled { get; init; }
    public string ad_tracker_link { get; init; } = "";

    public string ga_id { get; init; } = "";
    public string global_ga_id { get; init; } = "";
    public double ga_track_amount { get; init; } = 1;

    public bool brisgard_enabled { get; init; }
    public string brisgard_url { get; init; } = "";
    public int brisgard_max_events { get; init; }
    public double brisgard_init_amount { get; init; }

    public string singular_api_key { get; init; } = "";
    public string singular_api_secret { get; init; } = "";
    public string soomla_app_key { get; init; } = "";
    public string fb_app_id { get; init; } = "";

    /// <summary>The settings as the document has them, for the many that are only handed on to the publisher's ad library.</summary>
    internal JsonNode? Written { get; set; }
}
