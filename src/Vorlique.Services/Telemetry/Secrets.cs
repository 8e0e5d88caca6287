namespace Vorlique.Services.Telemetry;

public static class Secrets
{
    /// <summary>What a log may show of a key: whether it is set, and nothing else.</summary>
    public static string Mask(string? secret) => string.IsNullOrEmpty(secret) ? "" : "****";
}
