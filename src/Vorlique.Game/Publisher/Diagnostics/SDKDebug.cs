namespace Vorlique.Game.Publisher;

public sealed record SDKLog(SDKDebug.ServiceName service_name, string message);

/// <summary>The diagnostic lines and test-mode switches of the publisher's services, kept for testers.</summary>
public static class SDKDebug
{
    public const int MaxQueuedLines = 1000;

    /// <summary>The name, not the number, is part of a service's stored switch.</summary>
    public enum ServiceName
    {
        KorvAds = 0,
        Chartboost = 1,
        SuperAwesome = 2,
        Kidoz = 3,
        IronSourceMediation = 4,
        AdMobMediation = 5,
        ApplovinMAX = 6,
        StatsTracker = 7,
        HuaweiAds = 8,
        KorvTools = 10,
        EngineMediation = 12,
        IronSourceAnalytics = 13,
        DeepLinking = 14,
        AddApptrMediation = 15,
        EngineAnalytics = 16,
        Mintegral = 17,
    }

    /// <summary>The lines that nobody has read yet, newest first.</summary>
    public static List<SDKLog> logQueue { get; } = [];

    public static List<ServiceName> activated_debug_services { get; } = [];

    public static void Log(ServiceName service, string message)
    {
        logQueue.Insert(0, new SDKLog(service, message));
        if (logQueue.Count > MaxQueuedLines)
        {
            logQueue.RemoveAt(MaxQueuedLines);
        }
    }

    public static void InitDebugService(ServiceName service) => activated_debug_services.Add(service);

    public static bool IsServiceInTestMode(ServiceName service) => SavedData.GetInt(SwitchKey(service)) == 1;

    public static void SetTestMode(ServiceName service, bool isOn) => SavedData.SetFlag(SwitchKey(service), isOn);

    private static string SwitchKey(ServiceName service) => $"SDKDebugging_{service}_enabled";
}
