/*
 * Passes the game's requests to the platform's bridge by operation name and turns the library's
 * callbacks into OnEvent. InitNativeBridge registers the callbacks, while Init starts the library
 * and opens the gate for loads, shows and filters. The initialised flag, the waiting filters and
 * the bridge are static, so filters can be added before an instance exists.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Services.Native;

namespace Vorlique.Game.Ads;

/// <summary>Something that happened to an advertisement, with the text that the library sent along.</summary>
public sealed record KorvAdsEvent(KorvAdKind kind, KorvAdHappening id, string data);

/// <summary>The game's side of the publisher's ad library. Loads and shows asked for before <see cref="Init"/> are dropped.</summary>
public sealed class KorvAds : MonoSingleton<KorvAds>
{
    private static readonly List<string> WaitingFilters = [];

    public static event Action<KorvAdsEvent>? OnEvent;

    public static bool is_initialized { get; private set; }

    /// <summary>
    /// Created at first use and then kept. On iOS only callbacks are stored and on other platforms
    /// nothing is done, so calls there have no effect.
    /// </summary>
    private static InterfaceNativeBridge Bridge => field ??= PlatformUtils.GetCurrentPlatformName() switch
    {
        "android" => new KorvAdsAndroid(),
        "ios" => new KorvAdsIOS(),
        _ => new KorvAdsDummy(),
    };

    /// <summary>The method on this object through which the library reports a happening.</summary>
    public static string CallbackName(KorvAdKind kind, KorvAdHappening happening) => $"On{kind.Name}{happening}Callback";

    /// <summary>Reaches the library once that is initialised.</summary>
    public static void AddFilter(string filter)
    {
        if (is_initialized)
        {
            Bridge.Call(nameof(AddFilter), filter);
        }
        else
        {
            // Unlike loads and shows, an early filter is kept, and Init sends it on.
            WaitingFilters.Add(filter);
        }
    }

    public void InitNativeBridge()
    {
        Bridge.InitNativeBridge(Node.Name);
        foreach (var kind in KorvAdKind.All)
        {
            foreach (var happening in kind.Happenings)
            {
                var name = CallbackName(kind, happening);
                // The same handler is offered both ways, by object and method name and as a direct
                // callback, since platforms differ in which they use.
                NativeLibraries.Expose(Node.Name, name, Raise);
                Bridge.SetEventCallback(name, Raise);

                // Each handler captures its own kind and happening, so the library needs to send
                // only the text. OnEvent is read when the event arrives, so later subscribers are
                // reached too.
                void Raise(string text) => OnEvent?.Invoke(new KorvAdsEvent(kind, happening, text));
            }
        }
    }

    public void Init()
    {
        if (!is_initialized)
        {
            Bridge.Call(nameof(Init));
            // Must be set before the replay: otherwise AddFilter would append to the list being
            // walked, and ForEach would throw.
            is_initialized = true;
            WaitingFilters.ForEach(AddFilter);
            WaitingFilters.Clear();
        }
    }

    /// <summary>
    /// Goes to the bridge without the check in Request, so a setting can be made before Init.
    /// </summary>
    public void Set(KorvAdsSetting setting, object value) => Bridge.Call(setting.Operation, value);

    public void initSharedData(string suiteName) => Bridge.Call("InitSharedData", suiteName);

    public void TrackInstall() => Bridge.Call(nameof(TrackInstall));

    public void Print(string tag, string message) => Bridge.Call(nameof(Print), tag, message);

    /// <summary>
    /// The operation name is built from the kind's name, so renaming a kind changes which library
    /// operation is called.
    /// </summary>
    public void Load(KorvAdKind kind) => Request($"Load{kind.Name}");

    /// <summary>Shows a full-screen kind.</summary>
    public void Show(KorvAdKind kind) => Request($"Show{kind.Name}");

    public void ShowPanel(bool animated) => Request(nameof(ShowPanel), animated);

    public void HidePanel(bool animated) => Request(nameof(HidePanel), animated);

    /// <summary>
    /// Gate for loads, shows and panel calls: before Init the request is dropped without an error
    /// or a later retry.
    /// </summary>
    private static void Request(string operation, params object[] arguments)
    {
        if (is_initialized)
        {
            Bridge.Call(operation, arguments);
        }
    }
}
