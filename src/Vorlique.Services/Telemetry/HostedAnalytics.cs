/*
 * Sends analytics events and the collection switch to the local log, and answers the dependency
 * check with success.
 */
namespace Vorlique.Services.Telemetry;

public enum DependencyStatus
{
    Available,
    UnavailableOther,
}

/// <summary>The backend provider's analytics service. On a desktop it needs nothing and only records.</summary>
public static class HostedAnalytics
{
    public const string Service = "hosted analytics";

    public static async Task<DependencyStatus> CheckAndFixDependenciesAsync()
    {
        // Without this yield the method would finish synchronously, and an awaiting caller would
        // go on at once instead of later.
        await Task.Yield();
        return DependencyStatus.Available;
    }

    public static void SetCollectionEnabled(bool enabled) => LocalLog.Record(Service, nameof(SetCollectionEnabled), ("enabled", enabled));

    public static void LogEvent(string name, params IEnumerable<(string Key, object? Value)> parameters) =>
        LocalLog.Record(Service, name, parameters);
}
