/*
 * Forwards each bridge call to the library object that Init looks up under
 * KorvToolsLibrary.ClassName, which PublisherFeature registers before it creates KorvTools.
 * Methods are named by text and arguments go by position, so the compiler will not notice when the
 * two sides differ.
 */
using Vorlique.Services.Native;

namespace Vorlique.Game.Publisher;

/// <summary>Calls the tools library by name. Until it has connected, and without the library, it does nothing.</summary>
public sealed class KorvToolsAndroid : IKorvToolsNativeBridge
{
    private INativeLibrary? nativeBridge;

    public void Init(string eventObjectName)
    {
        nativeBridge = NativeLibraries.GetInstance(KorvToolsLibrary.ClassName);
        // The library gets its event target before init, so an event raised while it starts has
        // somewhere to go.
        nativeBridge?.Call("setEventObjectName", eventObjectName);
        nativeBridge?.Call("init");
    }

    public void SetDebugMode(bool enabled) => nativeBridge?.Call("setDebugMode", enabled);

    public void SetValue(string key, string value) => nativeBridge?.Call("setValue", key, value);

    /// <summary>
    /// Null, an empty text and a result of another type all give the default.
    /// </summary>
    public string GetValue(string key, string defaultValue) =>
        nativeBridge?.Call("getValue", key, defaultValue) is string { Length: > 0 } value ? value : defaultValue;

    public void RemoveValue(string key) => nativeBridge?.Call("removeValue", key);

    /// <summary>
    /// Matching against true turns the null that comes without a library into false.
    /// </summary>
    public bool ContainsDataInPackage(string data) => nativeBridge?.Call("containsDataInPackage", data) is true;

    public void RequestDeviceId() => nativeBridge?.Call("requestDeviceId");

    public void TrackSubscriptionInstall(string trackingUrl) => nativeBridge?.Call("trackSubscriptionInstall", trackingUrl);

    public void TrackSubscriptionClick(string adBundleId, string referrer) =>
        nativeBridge?.Call("trackSubscriptionClick", adBundleId, referrer);

    public void SetProductionAppId(string productionAppId) => nativeBridge?.Call("setProductionAppId", productionAppId);

    public void SetPlatformName(string platformName) => nativeBridge?.Call("setPlatformName", platformName);
}
