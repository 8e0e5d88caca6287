/*
 * Connects the shared ad code to the Android library. InitNativeBridge fetches the library object,
 * then registers, for each ad kind, the receiver and the callback names that the library is to
 * report to. Later operations go through Call, which needs that object.
 */
using Vorlique.Services.Native;

namespace Vorlique.Game.Ads;

/// <summary>Calls the ad library by name. Whatever is asked before it has connected is lost.</summary>
public sealed class KorvAdsAndroid : InterfaceNativeBridge
{
    public const string METHOD_NAME_PRODUCTION_APP_ID_REQUEST = "RequestProductionAppId";

    private INativeLibrary? nativeBridge;

    public void InitNativeBridge(string receiver)
    {
        nativeBridge = NativeLibraries.GetInstance(KorvAdsLibrary.ClassName);
        foreach (var kind in KorvAdKind.All)
        {
            Call(kind.Registration, [receiver, .. Array.ConvertAll(kind.Happenings, happening => KorvAds.CallbackName(kind, happening))]);
        }

        Call("SetProductionAppIdRequest", receiver, METHOD_NAME_PRODUCTION_APP_ID_REQUEST);
    }

    public void Call(string operation, params object[] arguments)
    {
        // This platform's library has neither.
        if (operation is not ("InitSharedData" or nameof(KorvAds.TrackInstall)))
        {
            // Only the first letter is lowered, so "SetDebugMode" becomes "setDebugMode". While
            // nativeBridge is null the whole expression is skipped, name conversion included.
            nativeBridge?.Call(char.ToLowerInvariant(operation[0]) + operation[1..], arguments);
        }
    }

    public void SetProductionAppId(string productionAppId) => Call(nameof(SetProductionAppId), productionAppId);

    public void SetPlatformName(string platformName) => Call(nameof(SetPlatformName), platformName);
}
