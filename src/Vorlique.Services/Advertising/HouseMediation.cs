/*
 * Answers load and show calls by logging settings and raising events, with no ad source behind it
 * but the `play` callback. Load marks a format as ready, and Show uses that mark up before it
 * plays. Both first yield, so their events come after the call has returned, on the caller's
 * synchronization context if it has one. The set of ready formats has no lock and relies on calls
 * from one thread.
 */
using Vorlique.Services.Telemetry;

namespace Vorlique.Services.Advertising;

/// <summary>Serves the game's own full-screen advertisements. It has no banners, earns nothing and uses no network.</summary>
/// <param name="play">Puts one advertisement on screen and answers, once it is closed, whether it was watched to its end.</param>
public sealed class HouseMediation(Func<AdFormat, Task<bool>> play) : IAdMediation
{
    public const string Service = "mediation";

    /// <summary>
    /// Holds a format at most once, so loading twice before a show still gives one advertisement,
    /// though Ready is raised both times.
    /// </summary>
    private readonly HashSet<AdFormat> ready = [];
    private bool initialized;

    public event Action<MediationEvent>? AdEvent;

    public event Action<string>? SegmentReceived;

    // House advertisements earn nothing, so there is never a record to deliver.
    public event Action<MediationImpression>? ImpressionReady
    {
        add { }
        remove { }
    }

    public void SetConsent(bool consent) => LocalLog.Record(Service, nameof(SetConsent), ("consent", consent));

    public void SetMetaData(string key, string value) => LocalLog.Record(Service, nameof(SetMetaData), (key, value));

    public void Initialize(string appKey)
    {
        LocalLog.Record(Service, nameof(Initialize), ("app_key", Secrets.Mask(appKey)));
        initialized = true;
    }

    public async void SetSegment(long userCreationDate, IReadOnlyDictionary<string, string> customValues)
    {
        LocalLog.Record(
            Service, nameof(SetSegment), [("created", userCreationDate), .. customValues.Select(pair => (pair.Key, (object?)pair.Value))]);
        await Task.Yield();
        SegmentReceived?.Invoke("everyone");
    }

    public void ValidateIntegration() => LocalLog.Record(Service, nameof(ValidateIntegration), ("initialized", initialized));

    public async void Load(AdFormat format)
    {
        await Task.Yield();
        // Read after the yield, so an Initialize that follows Load in the same turn of the main
        // thread still counts. Banners fail either way; only the reason differs.
        if (!initialized || format == AdFormat.Banner)
        {
            Raise(format, AdSignal.LoadFailed, initialized ? "No fill" : "Not initialized");
            return;
        }

        ready.Add(format);
        Raise(format, AdSignal.Ready);
    }

    public void LoadBanner(MediationBannerSize size, MediationBannerPosition position) => Load(AdFormat.Banner);

    public bool IsReady(AdFormat format) => ready.Contains(format);

    public async void Show(AdFormat format)
    {
        // Taken before the yield, so of two Show calls in a row after one Load, the second ends in
        // ShowFailed.
        var wasReady = ready.Remove(format);
        await Task.Yield();
        if (!wasReady)
        {
            Raise(format, AdSignal.ShowFailed, "Nothing is loaded");
            return;
        }

        // Completes only once the advertisement is closed, so Opened, Rewarded and Closed then
        // follow one another without a pause. An interstitial watched to its end raises no
        // Rewarded.
        var watched = await play(format);
        Raise(format, AdSignal.Opened);
        if (watched && format == AdFormat.RewardedVideo)
        {
            Raise(format, AdSignal.Rewarded);
        }

        Raise(format, AdSignal.Closed);
    }

    public void HideBanner() => LocalLog.Record(Service, nameof(HideBanner));

    public void OnApplicationPause(bool paused) => LocalLog.Record(Service, nameof(OnApplicationPause), ("paused", paused));

    private void Raise(AdFormat format, AdSignal signal, string reason = "") => AdEvent?.Invoke(new MediationEvent(format, signal, reason));
}
