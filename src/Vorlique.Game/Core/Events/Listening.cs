namespace Vorlique.Game.Core;

/// <summary>Subscriptions that end by themselves.</summary>
public static class Listening
{
    /// <summary>Subscribes until the component is disabled; call it when the component is enabled.</summary>
    public static void Listen<THandler>(this Component component, HubEventOf<THandler> hubEvent, THandler handler)
        where THandler : Delegate
    {
        hubEvent.Subscribe(handler);
        component.WhenDisabled(() => hubEvent.Unsubscribe(handler));
    }

    /// <summary>Subscribes until the component is destroyed, so also while it is hidden; call it when the component wakes.</summary>
    public static void ListenUntilDestroyed<THandler>(this Component component, HubEventOf<THandler> hubEvent, THandler handler)
        where THandler : Delegate
    {
        hubEvent.Subscribe(handler);
        component.WhenDestroyed(() => hubEvent.Unsubscribe(handler));
    }
}
