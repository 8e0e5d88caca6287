using Vorlique.Services.Advertising;

namespace Vorlique.Game.Ads;

/// <summary>Where one shown ad came from and what it earned, when that is known.</summary>
public sealed record ImpressionData(string ad_platform, string ad_source, string ad_unit_name, string ad_format, double? value)
{
    public const string currency = "USD";

    public static ImpressionData InitWithIronSource(MediationImpression record) =>
        new("ironSource", record.AdNetwork, record.InstanceName, record.AdUnit, record.Revenue);

    /// <summary>The analytics parameters that go before the revenue.</summary>
    public IEnumerable<(string, object?)> Describe() =>
    [
        (nameof(ad_platform), ad_platform),
        (nameof(ad_source), ad_source),
        (nameof(ad_unit_name), ad_unit_name),
        (nameof(ad_format), ad_format),
        (nameof(currency), currency),
    ];
}
