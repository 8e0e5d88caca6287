using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Listeners that are ended by disposing of the result. A refusal is only logged.</summary>
public static class Watching
{
    /// <summary>Tells the node's value and each change of it.</summary>
    public static IDisposable Watch(this Query node, Action<DataSnapshot> onValue)
    {
        var hear = Telling(onValue);
        node.ValueChanged += hear;
        return new Listener(() => node.ValueChanged -= hear);
    }

    /// <summary>Tells each child as it arrives or changes, and the last value of one that is gone.</summary>
    /// <param name="onRefused">Follows when the player may no longer listen.</param>
    public static IDisposable WatchChildren(
        this Query list, Action<DataSnapshot> onSet, Action<DataSnapshot>? onRemoved = null, Action? onRefused = null)
    {
        var (hearSet, hearRemoved) = (Telling(onSet, onRefused), Telling(onRemoved));
        list.ChildAdded += hearSet;
        list.ChildChanged += hearSet;
        list.ChildRemoved += hearRemoved;
        return new Listener(() =>
        {
            list.ChildAdded -= hearSet;
            list.ChildChanged -= hearSet;
            list.ChildRemoved -= hearRemoved;
        });
    }

    /// <summary>What a listener was told. The error that ends a listener is only logged, and gives null.</summary>
    public static DataSnapshot? Heard(this DatabaseEventArgs news)
    {
        if (news.Error is { } error)
        {
            Log.Warning(error.Message, error);
        }

        return news.Snapshot;
    }

    private static EventHandler<DatabaseEventArgs> Telling(Action<DataSnapshot>? hear, Action? onRefused = null) => (_, news) =>
    {
        if (news.Heard() is { } value)
        {
            hear?.Invoke(value);
        }
        else if (news.Error?.Error == BackendError.PermissionDenied)
        {
            onRefused?.Invoke();
        }
    };

    private sealed class Listener(Action end) : IDisposable
    {
        public void Dispose() => end();
    }
}
