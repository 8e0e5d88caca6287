namespace Vorlique.Services.Telemetry;

/// <summary>Receives the outcome of the ad-quality service's start.</summary>
public interface IAdQualityCallback
{
    void adQualitySdkInitSuccess();

    void adQualitySdkInitFailed(int error, string errorMessage);
}

/// <summary>The ad-quality service. On a desktop it only records, and answers on a later frame.</summary>
public static class AdQuality
{
    public const string Service = "ad quality";

    public static async Task StartAsync(string appKey, string userId, bool testMode, bool userConsent, IAdQualityCallback callback)
    {
        LocalLog.Record(
            Service, "Start", ("app_key", Secrets.Mask(appKey)), ("user_id", userId), ("test_mode", testMode), ("consent", userConsent));
        await Task.Yield();
        callback.adQualitySdkInitSuccess();
    }
}
