namespace Vorlique.Services.Advertising;

/// <summary>Who filled one shown advertisement, and what it earned.</summary>
public sealed record MediationImpression(
    string AdNetwork,
    string AdUnit,
    string InstanceId,
    string InstanceName,
    string AuctionId,
    string Placement,
    double? Revenue);
