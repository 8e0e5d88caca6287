namespace Vorlique.Game.Ads;

/// <summary>The attribution identifiers that a phone build lists for the networks behind each mediation platform.</summary>
public sealed record SkadNetworkData(Skadnetworks skadnetworks);

public sealed record Skadnetworks(
    Mediation ironsource_mediation,
    Mediation admob_mediation,
    Mediation applovin_max_mediation,
    Mediation engine_mediation);

public sealed record Mediation(List<AdNetwork> ad_networks);

public sealed record AdNetwork(string name, List<string> skadnetworks_ids);
