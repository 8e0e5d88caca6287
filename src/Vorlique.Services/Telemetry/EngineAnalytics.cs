namespace Vorlique.Services.Telemetry;

/// <summary>Receives the game's own events about how it is played. Enumeration values are recorded by name.</summary>
public static class EngineAnalytics
{
    public const string Service = "game analytics";

    public static void CustomEvent(string name, params IEnumerable<(string Key, object? Value)> parameters) =>
        LocalLog.Record(Service, name, parameters);
}
