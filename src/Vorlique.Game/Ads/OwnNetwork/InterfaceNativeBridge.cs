namespace Vorlique.Game.Ads;

/// <summary>One platform's way to the publisher's ad library. What a platform does not implement does nothing there.</summary>
public interface InterfaceNativeBridge
{
    /// <summary>Connects, and has the library send its events to the named object.</summary>
    void InitNativeBridge(string receiver) { }

    /// <summary>For a library that calls back directly instead of by name.</summary>
    void SetEventCallback(string name, Action<string> callback) { }

    void Call(string operation, params object[] arguments) { }
}

/// <summary>Keeps the callbacks for a library that this build does not hold.</summary>
public sealed class KorvAdsIOS : InterfaceNativeBridge
{
    public Dictionary<string, Action<string>> Callbacks { get; } = [];

    public void SetEventCallback(string name, Action<string> callback) => Callbacks[name] = callback;
}

public sealed class KorvAdsDummy : InterfaceNativeBridge;
