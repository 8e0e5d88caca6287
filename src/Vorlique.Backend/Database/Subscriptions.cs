namespace Vorlique.Backend;

/// <summary>One client's listener on one query.</summary>
internal sealed record Subscription(Session Session, long Listener, NodePath Path, Selection Selection);

/// <summary>All listeners, in a tree of their paths, so that a write costs the same however many others are listening elsewhere.</summary>
internal sealed class Subscriptions
{
    private readonly Dictionary<DatabaseShard, Twig> roots = Enum.GetValues<DatabaseShard>().ToDictionary(shard => shard, _ => new Twig());

    public void Add(Subscription subscription)
    {
        var twig = roots[subscription.Path.Shard];
        foreach (var key in subscription.Path.Keys)
        {
            twig = twig.Children.TryGetValue(key, out var child) ? child : twig.Children[key] = new Twig();
        }

        twig.Here.Add(subscription);
    }

    public void Remove(Subscription subscription) => Remove(roots[subscription.Path.Shard], subscription, 0);

    /// <summary>The listeners on, above and below the changed nodes, each once.</summary>
    public HashSet<Subscription> Touching(IEnumerable<NodePath> changed)
    {
        var found = new HashSet<Subscription>();
        foreach (var path in changed)
        {
            Collect(roots[path.Shard], path.Keys.AsSpan(), found);
        }

        return found;
    }

    private static void Collect(Twig twig, ReadOnlySpan<string> keys, HashSet<Subscription> found)
    {
        found.UnionWith(twig.Here);
        if (keys.IsEmpty)
        {
            foreach (var below in twig.Children.Values)
            {
                Collect(below, keys, found);
            }
        }
        else if (twig.Children.TryGetValue(keys[0], out var child))
        {
            Collect(child, keys[1..], found);
        }
    }

    /// <summary>Tells whether the twig is bare afterwards.</summary>
    private static bool Remove(Twig twig, Subscription subscription, int depth)
    {
        var keys = subscription.Path.Keys;
        if (depth == keys.Length)
        {
            twig.Here.Remove(subscription);
        }
        else if (twig.Children.TryGetValue(keys[depth], out var child) && Remove(child, subscription, depth + 1))
        {
            twig.Children.Remove(keys[depth]);
        }

        return twig.Here.Count + twig.Children.Count == 0;
    }

    private sealed class Twig
    {
        public Dictionary<string, Twig> Children { get; } = [];

        public HashSet<Subscription> Here { get; } = [];
    }
}
