namespace Vorlique.Game.Publisher;

/// <summary>A place in the game that can ask for an advertisement, and the ads that may fill it.</summary>
public sealed record AppConfigLocation
{
    public string keyword { get; init; } = "";
    public int location_id { get; init; }
    public List<AppConfigAd> ad { get; init; } = [];
}

public sealed record AppConfigAd
{
    public int campaign_id { get; init; }
    public int ad_id { get; init; }
    public int ad_network_id { get; init; }
    public int fill_rate { get; init; }
    public int priority { get; init; }
    public bool enabled { get; init; }
    public string key { get; init; } = "";
    public string key_no_comp { get; init; } = "";
    public string type { get; init; } = "";
}
