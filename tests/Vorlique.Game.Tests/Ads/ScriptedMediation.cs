/*
 * Lets a test play the ad source by raising events by hand through the shared Current instance.
 * Load and SetSegment answer by themselves, and the other requests from the game have no effect.
 */
using Vorlique.Services.Advertising;

namespace Vorlique.Game.Tests.Ads;

/// <summary>A source whose ads are always ready, and which says only what a test tells it to.</summary>
internal sealed class ScriptedMediation : IAdMediation
{
    public event Action<MediationEvent>? AdEvent;

    public event Action<MediationImpression>? ImpressionReady;

    public event Action<string>? SegmentReceived;

    /// <summary>
    /// One instance serves the whole process, so handlers stay attached until they are removed,
    /// even across tests.
    /// </summary>
    public static ScriptedMediation Current { get; } = new();

    /// <summary>
    /// Always speaks for the rewarded format; without a subscriber nothing happens.
    /// </summary>
    public void Say(AdSignal signal) => AdEvent?.Invoke(new MediationEvent(AdFormat.RewardedVideo, signal));

    public void Earn(double revenue) => ImpressionReady?.Invoke(new MediationImpression("net", "video", "1", "main", "2", "shop", revenue));

    /// <summary>
    /// Yields first, so that Ready comes from a later continuation and not inside the caller's own
    /// call. As async void it cannot be awaited.
    /// </summary>
    public async void Load(AdFormat format)
    {
        await Task.Yield();
        AdEvent?.Invoke(new MediationEvent(format, AdSignal.Ready));
    }

    public bool IsReady(AdFormat format) => true;

    /// <summary>
    /// Answers at once, inside the call, with the same segment whatever values are given.
    /// </summary>
    public void SetSegment(long userCreationDate, IReadOnlyDictionary<string, string> customValues) => SegmentReceived?.Invoke("tests");

    public void SetConsent(bool consent) { }

    public void SetMetaData(string key, string value) { }

    public void Initialize(string appKey) { }

    public void ValidateIntegration() { }

    public void LoadBanner(MediationBannerSize size, MediationBannerPosition position) { }

    public void Show(AdFormat format) { }

    public void HideBanner() { }

    public void OnApplicationPause(bool paused) { }
}
