using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Starts the ad-quality service. The configuration counts as loaded once that has answered, or five seconds later.</summary>
public static class SoomlaWrapper
{
    private const string UserIdKey = "soomla_uid";
    private const int TimeoutMilliseconds = 5000;

    public static bool is_initialized { get; private set; }

    public static void Init(string appKey)
    {
        if (is_initialized)
        {
            return;
        }

        if (appKey.Length == 0)
        {
            Log.Info("SoomlaWrapper:Init Soomla app key is null or empty, app key: ");
            AppConfig.Release();
            return;
        }

        var userId = SavedData.GetString(UserIdKey, null) ?? RandomString(10);
        SavedData.SetString(UserIdKey, userId);
        AdQuality.StartAsync(appKey, userId, testMode: false, userConsent: false, new SoomlaCallback()).Forget();
        is_initialized = true;
        TimeOut().Forget();
    }

    public static string RandomString(int length) => SystemUtils.RandomId(length);

    private static async Task TimeOut()
    {
        await Clock.Delay(TimeoutMilliseconds);
        AppConfig.Release();
    }
}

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
