/*
 * Answers the ad calls that arrive by method name, playing house advertisements in place of real
 * ones. The game registers a receiver for a kind, calls init, then loads and shows; a load marks
 * the kind as cached, and a show needs that mark. Results go back only as messages through Tell,
 * since Call returns null.
 */
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;

namespace Vorlique.Services.Native;

/// <summary>The publisher's ad library. On a desktop it plays the house advertisements, and only records its settings.</summary>
public sealed class KorvAdsLibrary(IHouseAds house) : INativeLibrary
{
    public const string ClassName = "com.korvessa.ads.NativeBridge";
    public const string Service = "publisher ads";

    private readonly Dictionary<string, object[]> registrations = [];
    private readonly HashSet<string> cached = [];
    private bool initialized;

    public object? Call(string method, params object[] arguments)
    {
        switch (method, arguments)
        {
            case ("init", _):
                initialized = true;
                break;
            // Must stand before the general show case, which also matches this name but would use
            // up the cached panel.
            case ("showPanel", [bool animated]):
                ShowPanel(animated);
                break;
            case ("hidePanel", [bool animated]):
                house.HidePanel(animated);
                break;
            case var _ when KindAfter("load", method) is { } kind:
                Load(kind);
                break;
            case var _ when KindAfter("show", method) is { } kind:
                Show(kind);
                break;
            case var _ when Array.Exists(KorvAdKind.All, kind => kind.Registration == method):
                registrations[method] = arguments;
                break;
            default:
                LocalLog.RecordCall(Service, method, arguments);
                break;
        }

        return null;
    }

    private static KorvAdKind? KindAfter(string verb, string method) => Array.Find(KorvAdKind.All, kind => verb + kind.Name == method);

    /// <summary>
    /// Both video kinds share one slot, so loading either lets one of them be shown, once.
    /// </summary>
    private static string CacheOf(KorvAdKind kind) => (kind == KorvAdKind.InterstitialVideo ? KorvAdKind.RewardedVideo : kind).Name;

    private void Load(KorvAdKind kind)
    {
        // Until init has been called, each load is answered with NoFill.
        var fills = initialized && house.HasAds;
        if (fills)
        {
            cached.Add(CacheOf(kind));
        }

        Tell(kind, fills ? KorvAdHappening.Loaded : KorvAdHappening.NoFill);
    }

    private async void Show(KorvAdKind kind)
    {
        // The mark is taken before playing starts, so a second show needs another load, even while
        // the first still plays.
        if (!cached.Remove(CacheOf(kind)))
        {
            Tell(kind, KorvAdHappening.Error, "NOT_LOADED");
            return;
        }

        Tell(kind, KorvAdHappening.Opened);
        var watched = await house.PlayAsync(kind == KorvAdKind.RewardedVideo ? AdFormat.RewardedVideo : AdFormat.Interstitial);
        // Interstitial has no Completed among its happenings, so Tell would find no method name
        // for it.
        if (watched && kind != KorvAdKind.Interstitial)
        {
            Tell(kind, KorvAdHappening.Completed);
        }

        Tell(kind, KorvAdHappening.Closed);
    }

    // Showing a panel does not use it up.
    private void ShowPanel(bool animated)
    {
        if (!cached.Contains(CacheOf(KorvAdKind.Panel)))
        {
            Tell(KorvAdKind.Panel, KorvAdHappening.Error, "NOT_LOADED");
            return;
        }

        house.ShowPanel(animated, onClick: () => Tell(KorvAdKind.Panel, KorvAdHappening.Click));
        Tell(KorvAdKind.Panel, KorvAdHappening.Show);
    }

    private void Tell(KorvAdKind kind, KorvAdHappening happening, string text = "")
    {
        // The first registered argument is the receiver and the rest line up with Happenings. For
        // RewardedVideo, Completed is at index 3, so the fourth name after the receiver is called.
        // A kind without a registration is told nothing.
        if (registrations.GetValueOrDefault(kind.Registration) is [string receiver, .. var methods])
        {
            NativeLibraries.Send(receiver, (string)methods[Array.IndexOf(kind.Happenings, happening)], text);
        }
    }
}
