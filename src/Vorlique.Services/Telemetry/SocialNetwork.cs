namespace Vorlique.Services.Telemetry;

/// <summary>The social network's app events and data-collection switches. On a desktop it only records.</summary>
public static class SocialNetwork
{
    public const string Service = "social network";

    public static bool IsInitialized { get; private set; }

    /// <summary>Starts the service and calls back on a later frame.</summary>
    public static async void Init(string appId, Action onInitialized)
    {
        LocalLog.Record(Service, nameof(Init), ("app_id", appId));
        await Task.Yield();
        IsInitialized = true;
        onInitialized();
    }

    public static void ActivateApp() => LocalLog.Record(Service, nameof(ActivateApp));

    /// <summary>Sets every data-collection switch from the player's answer about personalised ads.</summary>
    public static void ApplyConsent(bool consent)
    {
        LocalLog.Record(
            Service,
            nameof(ApplyConsent),
            ("advertiser_id_collection", consent),
            ("auto_log_app_events", consent),
            ("limit_event_usage", !consent));
        SetAdvertiserTracking(consent);
    }

    public static void SetAdvertiserTracking(bool enabled) =>
        LocalLog.Record(Service, nameof(SetAdvertiserTracking), ("enabled", enabled), ("data_processing_options", "[]"));
}
