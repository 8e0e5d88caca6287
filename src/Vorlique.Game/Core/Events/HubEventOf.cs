namespace Vorlique.Game.Core;

/// <summary>The handlers of one event of the <see cref="EventManager"/>. A raise calls those that were there when it began, in order.</summary>
public abstract class HubEventOf<THandler>
    where THandler : Delegate
{
    private THandler? lasting;

    private protected HubEventOf(bool survivesReset)
    {
        if (!survivesReset)
        {
            HubReset.Steps += Reset;
        }
    }

    private protected THandler? Handlers { get; private set; }

    /// <summary>Adds a handler until it is unsubscribed or the game relaunches.</summary>
    public void Subscribe(THandler handler) => Handlers = (THandler)Delegate.Combine(Handlers, handler);

    /// <summary>
    /// Adds a handler that stays through relaunches, for assets and services that outlive the session.
    /// Subscribing the same handler again changes nothing.
    /// </summary>
    public void SubscribeForGood(THandler handler)
    {
        if (lasting?.GetInvocationList().Contains(handler) == true)
        {
            return;
        }

        lasting = (THandler)Delegate.Combine(lasting, handler);
        Subscribe(handler);
    }

    public void Unsubscribe(THandler handler)
    {
        Handlers = (THandler?)Delegate.Remove(Handlers, handler);
        lasting = (THandler?)Delegate.Remove(lasting, handler);
    }

    internal void Reset() => Handlers = lasting;
}

/// <summary>What a relaunch does to the hub's events.</summary>
internal static class HubReset
{
    public static Action? Steps { get; set; }
}
