namespace Vorlique.Game.Core;

/// <summary>One event of the <see cref="EventManager"/>, whatever its payload.</summary>
public abstract class HubEvent
{
    private static readonly List<HubEvent> Resettable = [];

    private protected HubEvent(bool survivesReset)
    {
        if (!survivesReset)
        {
            Resettable.Add(this);
        }
    }

    internal static void ResetAll() => Resettable.ForEach(hubEvent => hubEvent.Reset());

    internal abstract void Reset();
}

/// <summary>The handlers of one hub event. A raise calls those that were subscribed when it began, in order.</summary>
public abstract class HubEventOf<THandler> : HubEvent where THandler : Delegate
{
    private THandler? lasting;

    private protected HubEventOf(bool survivesReset) : base(survivesReset)
    {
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

    internal override void Reset() => Handlers = lasting;
}
