namespace Vorlique.Services.Advertising;

public enum AdFormat
{
    Interstitial,
    RewardedVideo,
    Banner,
}

public enum AdSignal
{
    Ready,
    LoadFailed,
    ShowSucceeded,
    ShowFailed,
    Opened,
    Started,
    Ended,
    Rewarded,
    Clicked,
    Closed,
    LeftApplication,
}

/// <summary>Something that happened to an advertisement of one format. Failures say why.</summary>
public sealed record MediationEvent(AdFormat Format, AdSignal Signal, string Reason = "");
