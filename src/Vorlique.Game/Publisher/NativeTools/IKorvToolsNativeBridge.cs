/*
 * Gives each call a default body that does nothing, or hands back the default or false, so a
 * platform class writes only what it supports. KorvTools holds the chosen class as this interface,
 * which is needed because default bodies cannot be called through the class's own type.
 */
namespace Vorlique.Game.Publisher;

/// <summary>One platform's way to the publisher's tools library. What a platform does not implement does nothing there.</summary>
public interface IKorvToolsNativeBridge
{
    void Init(string eventObjectName) { }

    void SetDebugMode(bool enabled) { }

    void SetValue(string key, string value) { }

    string GetValue(string key, string defaultValue) => defaultValue;

    void RemoveValue(string key) { }

    bool ContainsDataInPackage(string data) => false;

    void RequestDeviceId() { }

    void TrackSubscriptionInstall(string trackingUrl) { }

    void TrackSubscriptionClick(string adBundleId, string referrer) { }

    void SetProductionAppId(string productionAppId) { }

    void SetPlatformName(string platformName) { }
}

public sealed class KorvToolsIOS : IKorvToolsNativeBridge;

public sealed class KorvToolsDummy : IKorvToolsNativeBridge
{
    public string GetValue(string key, string defaultValue) => "";
}
