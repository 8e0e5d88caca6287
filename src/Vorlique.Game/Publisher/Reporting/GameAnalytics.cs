using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>How any feature sends an analytics event that counts towards the events per hour.</summary>
public static class GameAnalytics
{
    public static event Action? OnSent;

    public static void Send(string name, params IEnumerable<(string Key, object? Value)> parameters)
    {
        EngineAnalytics.CustomEvent(name, parameters);
        OnSent?.Invoke();
    }
}
