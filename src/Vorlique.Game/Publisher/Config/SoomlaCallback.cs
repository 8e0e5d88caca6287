using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Releases the configuration when the ad-quality service has started, or has failed to.</summary>
public sealed class SoomlaCallback : IAdQualityCallback
{
    public static void SetAppConfigLoaded() => AppConfig.Release();

    public void adQualitySdkInitSuccess() => SetAppConfigLoaded();

    public void adQualitySdkInitFailed(int error, string errorMessage)
    {
        Log.Warning($"Ad Quality Sdk Init Failed: {error}, error: {errorMessage}");
        SetAppConfigLoaded();
    }
}
