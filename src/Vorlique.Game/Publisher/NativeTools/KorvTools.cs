/*
 * Puts one platform bridge behind calls for the rest of the game. Init takes effect once, on
 * waking: it exposes the event method, starts the bridge and leaves a routine waiting for
 * AppConfig, which then hands over the platform name and app id. SetValue, GetValue and
 * RemoveValue encipher the key in the same way, which is how an entry is found again. Events come
 * back as JSON through OnReceiveNativeEvent.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Vorlique.Game.Core;
using Vorlique.Services.Native;

namespace Vorlique.Game.Publisher;

public sealed record KorvToolsEventData(string? key, string? value);

/// <summary>The game's side of the publisher's tools library: an enciphered store, the device's id and two tracking calls.</summary>
public sealed class KorvTools : MonoSingleton<KorvTools>
{
    public const string EVENT_ON_RECEIVED_DEVICE_APP_SET_ID = KorvToolsLibrary.DeviceIdEvent;

    public static bool isInitialized { get; private set; }

    /// <summary>
    /// Must be set before the answer arrives, since an id without a listener is dropped.
    /// </summary>
    public static Action<string>? onReceivedDeviceAppSetId { get; set; }

    /// <summary>
    /// Follows the build's platform setting, not the running system, and is chosen once at first
    /// use.
    /// </summary>
    private static IKorvToolsNativeBridge Bridge => field ??= PlatformUtils.GetCurrentPlatformName() switch
    {
        "android" => new KorvToolsAndroid(),
        "ios" => new KorvToolsIOS(),
        _ => new KorvToolsDummy(),
    };

    public void Init()
    {
        if (!isInitialized)
        {
            isInitialized = true;
            // The receiver is in place before the bridge starts, and both calls must give the same
            // node name.
            NativeLibraries.Expose(Node.Name, KorvToolsLibrary.EventMethod, OnReceiveNativeEvent);
            Bridge.Init(Node.Name);
            Run(HandOverConfiguration());
        }
    }

    public void SetDebugMode(bool enabled) => Bridge.SetDebugMode(enabled);

    public void SetValue(string key, string value) => Bridge.SetValue(AES.Encrypt(key), AES.Encrypt(value));

    /// <summary>A value that is missing or damaged gives the default.</summary>
    public string GetValue(string key, string defaultValue)
    {
        try
        {
            // The default goes in as plain text and comes back unchanged when nothing is stored.
            // With the default "0" and no entry, stored is "0" and is returned without
            // deciphering, which would throw on it.
            var stored = Bridge.GetValue(AES.Encrypt(key), defaultValue);
            return stored == defaultValue ? defaultValue : AES.Decrypt(stored);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            // Broken Base64 raises FormatException, and a wrong key or bad padding
            // CryptographicException.
            return defaultValue;
        }
    }

    public void RemoveValue(string key) => Bridge.RemoveValue(AES.Encrypt(key));

    public bool ContainsDataInPackage(string data) => Bridge.ContainsDataInPackage(data);

    /// <summary>The answer goes to <see cref="onReceivedDeviceAppSetId"/>, on a later frame.</summary>
    public void RequestDeviceId() => Bridge.RequestDeviceId();

    public void TrackSubscriptionInstall(string trackingUrl) => Bridge.TrackSubscriptionInstall(trackingUrl);

    public void TrackSubscriptionClick(string adBundleId, string referrer) => Bridge.TrackSubscriptionClick(adBundleId, referrer);

    public void SetPlatformName(string platformName) => Bridge.SetPlatformName(platformName);

    public void SetProductionAppId(string appId) => Bridge.SetProductionAppId(appId);

    public void OnReceiveNativeEvent(string? json)
    {
        // Empty text gives null, and neither null nor an event without a key matches a case, so
        // both are ignored.
        switch (string.IsNullOrEmpty(json) ? null : JsonSerializer.Deserialize<KorvToolsEventData>(json))
        {
            case { key: EVENT_ON_RECEIVED_DEVICE_APP_SET_ID, value: var id }:
                onReceivedDeviceAppSetId?.Invoke(id ?? "");
                break;
            case { key: { } key, value: var value }:
                Log.Warning($"Event not registered. Received Key = {key}, Values = {value}.");
                break;
        }
    }

    protected override void OnFirstWake() => Init();

    protected override void OnFirstFrame()
    {
        SDKDebug.InitDebugService(SDKDebug.ServiceName.KorvTools);
        if (SDKDebug.IsServiceInTestMode(SDKDebug.ServiceName.KorvTools))
        {
            SetDebugMode(true);
        }
    }

    private IEnumerable<Wait> HandOverConfiguration()
    {
        yield return Wait.Until(() => AppConfig.state == AppConfig.STATE_LOADED);
        SetPlatformName(AppConfig.platform_name);
        SetProductionAppId(AppConfig.production_app_id);
    }
}
