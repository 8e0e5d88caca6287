/*
 * Turns attribution calls into entries of the local log. One shared flag, set and cleared by the
 * stop and resume methods, decides whether events are kept. AdRevenue passes through Event and so
 * obeys the flag, while Start writes to the log directly.
 */
using Vorlique.Services.Advertising;

namespace Vorlique.Services.Telemetry;

/// <summary>The install-attribution service. On a desktop it only records, and never its credentials.</summary>
public static class Attribution
{
    public const string Service = "attribution";

    public static bool IsTrackingStopped { get; private set; }

    public static void StopAllTracking() => IsTrackingStopped = true;

    public static void ResumeAllTracking() => IsTrackingStopped = false;

    /// <summary>
    /// Both credentials go through Secrets.Mask, so the entry shows "****" for one that is set and
    /// an empty text for one that is not.
    /// </summary>
    public static void Start(string key, string secret, long sessionTimeoutSeconds, bool limitDataSharing, bool under13) =>
        LocalLog.Record(
            Service,
            nameof(Start),
            ("key", Secrets.Mask(key)),
            ("secret", Secrets.Mask(secret)),
            ("session_timeout", sessionTimeoutSeconds),
            ("limit_data_sharing", limitDataSharing),
            ("under_13", under13));

    public static void Event(string name, params IEnumerable<(string Key, object? Value)> arguments)
    {
        // Events that come while tracking is stopped are dropped, not queued, so resuming does not
        // bring them back.
        if (!IsTrackingStopped)
        {
            LocalLog.Record(Service, name, arguments);
        }
    }

    public static void AdRevenue(string platform, string currency, double revenue, MediationImpression impression) =>
        Event(
            nameof(AdRevenue),
            ("platform", platform),
            ("currency", currency),
            ("revenue", revenue),
            ("ad_unit_id", impression.InstanceId),
            ("ad_unit_name", impression.InstanceName),
            ("impression_id", impression.AuctionId),
            ("network_name", impression.AdNetwork),
            ("placement_name", impression.Placement),
            ("ad_type", impression.AdUnit));
}
