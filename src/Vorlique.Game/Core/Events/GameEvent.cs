namespace Vorlique.Game.Core;

/// <summary>A hub event without a payload.</summary>
public sealed class GameEvent(bool survivesReset = false) : HubEventOf<Action>(survivesReset)
{
    public void Raise() => Handlers?.Invoke();
}

/// <summary>A hub event with one value.</summary>
public sealed class GameEvent<T>(bool survivesReset = false) : HubEventOf<Action<T>>(survivesReset)
{
    public void Raise(T value) => Handlers?.Invoke(value);
}

/// <summary>A hub event with two values.</summary>
public sealed class GameEvent<T1, T2>(bool survivesReset = false) : HubEventOf<Action<T1, T2>>(survivesReset)
{
    public void Raise(T1 first, T2 second) => Handlers?.Invoke(first, second);
}

/// <summary>A hub event with three values.</summary>
public sealed class GameEvent<T1, T2, T3>(bool survivesReset = false) : HubEventOf<Action<T1, T2, T3>>(survivesReset)
{
    public void Raise(T1 first, T2 second, T3 third) => Handlers?.Invoke(first, second, third);
}
