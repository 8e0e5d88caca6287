namespace Vorlique.Services.Advertising;

public enum MediationBannerSize
{
    Standard,
    Large,
    Smart,
}

public enum MediationBannerPosition
{
    Top,
    Bottom,
}

/// <summary>A source of advertisements. Its events arrive on the main thread, never inside the call that caused them.</summary>
public interface IAdMediation
{
    event Action<MediationEvent>? AdEvent;

    event Action<MediationImpression>? ImpressionReady;

    event Action<string>? SegmentReceived;

    void SetConsent(bool consent);

    void SetMetaData(string key, string value);

    /// <summary>Starts the source. It loads nothing by itself, rewarded videos included.</summary>
    void Initialize(string appKey);

    void SetSegment(long userCreationDate, IReadOnlyDictionary<string, string> customValues);

    void ValidateIntegration();

    void Load(AdFormat format);

    void LoadBanner(MediationBannerSize size, MediationBannerPosition position);

    bool IsReady(AdFormat format);

    void Show(AdFormat format);

    void HideBanner();

    void OnApplicationPause(bool paused);
}
