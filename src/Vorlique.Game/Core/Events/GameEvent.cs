/*
 * Gives hub events with zero to three payload values a typed Raise, while HubEventOf keeps the
 * handlers. Raise does nothing without handlers; an exception from one skips those after it and
 * reaches the caller.
 */
namespace Vorlique.Game.Core;

public sealed class GameEvent(bool survivesReset = false) : HubEventOf<Action>(survivesReset)
{
    public void Raise() => Handlers?.Invoke();
}

public sealed class GameEvent<T>(bool survivesReset = false) : HubEventOf<Action<T>>(survivesReset)
{
    public void Raise(T value) => Handlers?.Invoke(value);
}

public sealed class GameEvent<T1, T2>(bool survivesReset = false) : HubEventOf<Action<T1, T2>>(survivesReset)
{
    public void Raise(T1 first, T2 second) => Handlers?.Invoke(first, second);
}

public sealed class GameEvent<T1, T2, T3>(bool survivesReset = false) : HubEventOf<Action<T1, T2, T3>>(survivesReset)
{
    public void Raise(T1 first, T2 second, T3 third) => Handlers?.Invoke(first, second, third);
}
