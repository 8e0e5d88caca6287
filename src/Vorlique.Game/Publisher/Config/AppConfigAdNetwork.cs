namespace Vorlique.Game.Publisher;

public sealed record AppConfigAdNetwork
{
    public int ad_network_id { get; init; }
    public string keyword { get; init; } = "";
    public string title { get; init; } = "";

    /// <summary>A network without settings counts as enabled.</summary>
    public AppConfigAdNetworkSettings settings { get; init; } = new() { enabled = true };
}

/// <summary>"No comp" means without child-directed compliance. A limit of -1 attempts is no limit.</summary>
public sealed record AppConfigAdNetworkSettings
{
    public bool enabled { get; init; }
    public string key1 { get; init; } = "";
    public string key2 { get; init; } = "";
    public string key3 { get; init; } = "";
    public string key1_no_comp { get; init; } = "";
    public string key2_no_comp { get; init; } = "";
    public string key3_no_comp { get; init; } = "";
    public int test_mode { get; init; }
    public bool allow_no_comp { get; init; }
    public int max_interstitial_attempts { get; init; } = -1;
    public int max_interstitial_video_attempts { get; init; } = -1;
    public int max_rewarded_video_attempts { get; init; } = -1;
    public int max_panel_attempts { get; init; } = -1;
    public int max_banner_attempts { get; init; } = -1;
}

/// <summary>The networks that the first shows of an ad type prefer, in order.</summary>
public sealed record AppConfigAdPriorities
{
    public string type { get; init; } = "";
    public int campaign_id { get; init; }
    public string campaign_title { get; init; } = "";
    public int campaign_priority { get; init; }
    public List<int> ad_networks { get; init; } = [];
}
