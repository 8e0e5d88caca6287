using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Value listeners that are ended through a handle.</summary>
public static class Watching
{
    /// <summary>Tells the node's value and each change of it, until the result is disposed. A refusal is only logged.</summary>
    public static IDisposable Watch(this Query node, Action<DataSnapshot> onValue) => new Watcher(node, onValue);

    /// <summary>What a listener was told. The error that ends a listener is only logged, and gives null.</summary>
    public static DataSnapshot? Heard(this DatabaseEventArgs news)
    {
        if (news.Error is { } error)
        {
            Log.Warning(error.Message, error);
        }

        return news.Snapshot;
    }

    private sealed class Watcher : IDisposable
    {
        private readonly Query node;
        private readonly Action<DataSnapshot> onValue;

        public Watcher(Query node, Action<DataSnapshot> onValue)
        {
            (this.node, this.onValue) = (node, onValue);
            node.ValueChanged += Hear;
        }

        public void Dispose() => node.ValueChanged -= Hear;

        private void Hear(object? sender, DatabaseEventArgs heard)
        {
            if (heard.Snapshot is { } value)
            {
                onValue(value);
            }
            else
            {
                Log.Warning($"The listener of {node} has ended.", heard.Error);
            }
        }
    }
}
