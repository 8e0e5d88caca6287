/*
 * Lists the options handed to the ad library and reads their values from the app's configuration.
 * Each entry pairs an operation name with a JSON key and a default, and the default's runtime type
 * decides which JSON type is accepted. KorvAdsWrapper.Init walks All in order and passes each
 * entry with the result of ValueIn to the library. A key that is misspelt or absent raises no
 * error: ValueIn quietly returns the default.
 */
using System.Text.Json.Nodes;
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

/// <summary>A setting of the publisher's ad library: the operation that takes it, and its key in the configuration.</summary>
public sealed record KorvAdsSetting(string Operation, string Key, object Default)
{
    /// <summary>
    /// Must stay above All. Static fields are initialised in textual order, so an All placed first
    /// would hold null in this entry. It has a name of its own because KorvAdsWrapper.Init compares
    /// settings with it to force debug mode on during tests.
    /// </summary>
    public static readonly KorvAdsSetting DebugMode = Switch("SetDebugMode", "korv_ads_debug_enabled");

    /// <summary>In the order in which the library is given them.</summary>
    public static readonly KorvAdsSetting[] All =
    [
        DebugMode,
        Number("SetCacheIdleTimeout", "korv_ads_cache_idle_timeout"),
        Number("SetCacheFailedTimeout", "korv_ads_cache_failed_timeout"),
        Number("SetCacheHandleTimeout", "korv_ads_cache_handle_timeout"),
        Number("SetConnectionSpeedLimit", "korv_ads_connection_speed_limit"),
        Number("SetConnectionTimeout", "korv_ads_connection_timeout"),
        Address("SetSpeedTestPacketUrl", "korv_ads_speed_test_packet_url"),
        Number("SetSpeedTestPacketSize", "korv_ads_speed_test_packet_size"),
        Address("SetVastUrl", "korv_ads_vast_url"),
        Number("SetCacheStaticLimit", "korv_ads_cache_static_limit"),
        Number("SetCacheVideoLimit", "korv_ads_cache_video_limit"),
        Number("SetCachePanelLimit", "korv_ads_cache_panel_limit"),
        Switch("SetAutoCacheStaticState", "korv_ads_auto_cache_static_enabled"),
        Switch("SetAutoCacheVideoState", "korv_ads_auto_cache_video_enabled"),
        Switch("SetAutoCachePanelState", "korv_ads_auto_cache_panel_enabled"),
        Address("SetInstallTrackingUrl", "korv_ads_install_tracking_url"),
        Switch("SetCloseableVideo", "korv_ads_closable_video_enabled"),
        Number("InterstitialVideoDuration", "korv_ads_video_interstitial_duration"),
        Switch("SetSingularEnabled", "korv_ads_singular_enabled"),
        Switch("SetCampaignCappingState", "korv_ads_capping_campaign_capping_enabled"),
        Switch("SetCreativeCappingState", "korv_ads_capping_creative_capping_enabled"),
        Switch("SetGameCappingState", "korv_ads_capping_game_capping_enabled"),
        Switch("SetCampaignInRowCappingState", "korv_ads_campaigns_in_a_row_capping_enabled"),
        Switch("SetCreativeInRowCappingState", "korv_ads_capping_creative_in_a_row_capping_enabled"),
        Switch("SetGameInRowCappingState", "korv_ads_capping_game_in_a_row_capping_enabled"),
        Switch("SetCampaignMaxLoadsCappingState", "korv_ads_capping_max_campaigns_per_session_capping_enabled"),
        Switch("SetCreativeMaxLoadsCappingState", "korv_ads_capping_max_creatives_per_session_capping_enabled"),
        Switch("SetGameMaxLoadsCappingState", "korv_ads_capping_max_game_per_session_capping_enabled"),
        Switch("SetCampaignsCappedByAdType", "korv_ads_capping_campaigns_capped_by_ad_type"),
        Switch("SetCreativeCappedByAdType", "korv_ads_capping_creatives_capped_by_ad_type"),
        Switch("SetGamesCappedByAdType", "korv_ads_capping_games_by_ad_type"),
        Number("SetCampaignsInRowLimit", "korv_ads_capping_limit_campaigns_in_a_row"),
        Number("SetCreativeInRowLimit", "korv_ads_capping_limit_creatives_in_a_row"),
        Number("SetGameInRowLimit", "korv_ads_capping_limit_games_in_row"),
        Number("SetCappingPerCampaign", "korv_ads_capping_by_campaign_limit"),
        Number("SetCappingPerCreative", "korv_ads_capping_by_creative_limit"),
        Number("SetCappingPerGame", "korv_ads_capping_by_game_limit"),
    ];

    /// <summary>The configured value, or the default where that is missing or of another type.</summary>
    public object ValueIn(AppConfigSettings? settings) => (Default, settings?.Written?[Key]) switch
    {
        (bool, JsonValue value) when value.TryGetValue(out bool isOn) => isOn,
        (int, JsonValue value) when value.TryGetValue(out int number) => number,
        (string, JsonValue value) when value.TryGetValue(out string? address) => address,
        _ => Default,
    };

    /// <summary>
    /// The false default makes ValueIn accept only a JSON true or false. A configured 1 or "true"
    /// is of another type, so the switch stays off.
    /// </summary>
    private static KorvAdsSetting Switch(string operation, string key) => new(operation, key, false);

    /// <summary>
    /// The int default makes ValueIn accept only numbers that fit an int. A configured 30 yields
    /// 30, while "30" in quotes, 2.5 or a missing key yields 0.
    /// </summary>
    private static KorvAdsSetting Number(string operation, string key) => new(operation, key, 0);

    /// <summary>
    /// The string default selects the text case of ValueIn. The address is passed on as written,
    /// with no check here that it is a well-formed URL.
    /// </summary>
    private static KorvAdsSetting Address(string operation, string key) => new(operation, key, "");
}
