/*
 * Runs the publisher's own ad network as an ad service. Init connects the library, gives it the
 * settings, starts it and subscribes to its events. LoadAd and ShowAd translate an ad's type into
 * a library kind and only start the work; the outcome arrives later in OnAdEvent, which translates
 * the kind back and updates the ads, the service state and the tracking. The completed field
 * carries the result of a show from one event to the next until the ad closes.
 */
using Vorlique.Game.Publisher;
using Vorlique.Services.Native;

namespace Vorlique.Game.Ads;

/// <summary>The ad service of the publisher's own network.</summary>
public sealed class KorvAdsWrapper() : AdService(SERVICE_KORVADS)
{
    /// <summary>Where the developer's apps on one phone share data.</summary>
    public const string shared_data_name = "group.com.wistrel.shared";

    /// <summary>
    /// Read in both directions: LoadAd and ShowAd go from type to kind, OnAdEvent from kind to
    /// type. Each kind must therefore appear just once, or events would be credited to only one of
    /// its types.
    /// </summary>
    private static readonly Dictionary<string, KorvAdKind> Kinds = new()
    {
        [AdData.TYPE_INTERSTITIAL] = KorvAdKind.Interstitial,
        [AdData.TYPE_INTERSTITIAL_VIDEO] = KorvAdKind.InterstitialVideo,
        [AdData.TYPE_VIDEO] = KorvAdKind.RewardedVideo,
        [AdData.TYPE_PLAYABLE] = KorvAdKind.Playable,
        [AdData.TYPE_PANEL] = KorvAdKind.Panel,
    };

    /// <summary>
    /// Set anew on Opened, raised by Completed and read on Closed. A rewarded video closed early
    /// goes false, then AdCompleted(false); one watched through goes false, true, then
    /// AdCompleted(true).
    /// </summary>
    private bool completed;

    private static KorvAds Library => KorvAds.instance ?? throw new InvalidOperationException("KorvAds has not been started.");

    public override void Init()
    {
        SDKDebug.InitDebugService(SDKDebug.ServiceName.KorvAds);
        // The bridge comes before the settings, because KorvAdsAndroid drops whatever is called
        // while it has no library object.
        Library.InitNativeBridge();
        var isTested = SDKDebug.IsServiceInTestMode(SDKDebug.ServiceName.KorvAds);
        foreach (var setting in KorvAdsSetting.All)
        {
            // In test mode the debug switch is on whatever the configuration says; the other
            // settings keep their configured values.
            Library.Set(setting, isTested && setting == KorvAdsSetting.DebugMode ? true : setting.ValueIn(AppConfig.settings));
        }

        Library.initSharedData(shared_data_name);
        Library.Init();
        // The event is static and the handler belongs to this instance, so running Init twice
        // would handle each event twice.
        KorvAds.OnEvent += OnAdEvent;
        if (SavedData.first_run)
        {
            Library.TrackInstall();
        }

        Debug("Initialization sucessful");
        state = STATE_ENABLED;
    }

    /// <summary>
    /// True means that loading was requested, not that an ad is ready. An ad that is not empty, or
    /// whose type is missing from Kinds, is refused before the library is asked.
    /// </summary>
    public override bool LoadAd(AdData ad, AdPreferences? prefs) =>
        ad.state == AdData.STATE_EMPTY && Kinds.TryGetValue(ad.type, out var kind) && Guarded("KorvAds LoadAd", () => Load(ad, kind));

    public override bool ShowAd(AdData ad) =>
        base.ShowAd(ad) && Kinds.TryGetValue(ad.type, out var kind) && Guarded("KorvAds ShowAd", () => Show(ad, kind));

    public override void HidePanelAd(bool showAnimation)
    {
        Debug("Hide panel ad");
        Library.HidePanel(showAnimation);
    }

    private static void Debug(string line) => SDKDebug.Log(SDKDebug.ServiceName.KorvAds, $"KorvAds: {line}");

    private static string Describe(string type) => $"{type.Replace('_', ' ')} ad";

    /// <summary>
    /// Panel errors miss the first case and are logged as plain "error", without their message.
    /// </summary>
    private static string Describe(KorvAdsEvent happened) => happened.id switch
    {
        KorvAdHappening.Error when happened.kind != KorvAdKind.Panel => $"error with message: {happened.data}",
        KorvAdHappening.NoFill => "no fill",
        _ => happened.id.ToString().ToLowerInvariant(),
    };

    // The library fills both kinds of video with the same one.
    private static string[] TypesSharing(string type) =>
        type is AdData.TYPE_VIDEO or AdData.TYPE_INTERSTITIAL_VIDEO ? [AdData.TYPE_VIDEO, AdData.TYPE_INTERSTITIAL_VIDEO] : [type];

    private static bool Load(AdData ad, KorvAdKind kind)
    {
        Debug($"Load {Describe(ad.type)}");
        // Marked before the request, so a Loaded event that arrived during the call would not be
        // overwritten.
        ad.SetStartedLoading();
        Library.Load(kind);
        return true;
    }

    private bool Show(AdData ad, KorvAdKind kind)
    {
        Debug($"Show {Describe(ad.type)}");
        if (kind == KorvAdKind.Panel)
        {
            // The game runs on under a panel, so there is no show to wait for.
            Library.ShowPanel(animated: true);
            // ShowAd thus answers false although the panel was asked for, and state does not
            // become STATE_SHOWING_AD.
            return false;
        }

        // A shown ad is used up. Showing either video type empties both, as they share one fill;
        // only an interstitial is emptied by its own key.
        Array.ForEach(TypesSharing(ad.type), type => SetAdEmpty(kind == KorvAdKind.Interstitial ? ad.key : null, type));
        Library.Show(kind);
        state = STATE_SHOWING_AD;
        return true;
    }

    private void OnAdEvent(KorvAdsEvent happened)
    {
        // First throws when the kind has no entry in Kinds, so a new kind needs one before its
        // events can arrive.
        var type = Kinds.Keys.First(type => Kinds[type] == happened.kind);
        Debug($"Event {Describe(type)} {Describe(happened)}");
        switch (happened.id)
        {
            case KorvAdHappening.Loaded:
                Array.ForEach(TypesSharing(type), shared => SetAdLoaded(null, shared));
                TrackEvent(EVENT_LOADED, location_showing, type);
                break;
            case KorvAdHappening.NoFill:
                SetAdEmpty(null, type);
                break;
            case KorvAdHappening.Opened:
                AdStarted();
                // Closing an interstitial counts as completing it; the other kinds have to send
                // Completed first.
                completed = happened.kind == KorvAdKind.Interstitial;
                TrackEvent(EVENT_SHOW, location_showing, type);
                break;
            case KorvAdHappening.Show:
                TrackEvent(EVENT_SHOW, location_showing, type);
                break;
            case KorvAdHappening.Clicked or KorvAdHappening.Click:
                TrackEvent(EVENT_CLICK, location_showing, type);
                break;
            case KorvAdHappening.Completed:
                completed = true;
                break;
            case KorvAdHappening.Closed:
                AdCompleted(completed);
                TrackEvent(EVENT_FINISHED, location_showing, type);
                break;
            // An error outside a show is only logged. One that ends the show reports it as not
            // completed.
            case KorvAdHappening.Error when state == STATE_SHOWING_AD && EndsShow(happened):
                AdCompleted(false);
                break;
        }
    }

    /// <summary>
    /// Panel errors and messages containing exactly "TIMEOUT_ERROR", in capitals, leave a running
    /// show alone.
    /// </summary>
    private static bool EndsShow(KorvAdsEvent error) =>
        error.kind != KorvAdKind.Panel && !error.data.Contains("TIMEOUT_ERROR", StringComparison.Ordinal);
}
