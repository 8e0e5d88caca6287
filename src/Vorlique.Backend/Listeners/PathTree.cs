/*
 * Keeps a tree of twigs for each shard, one level per path key, so that a single walk down finds
 * what is filed on a node, above it and below it. Adding grows the missing twigs, and removing
 * cuts off those it leaves bare. There is no locking, so calls must not overlap.
 */
namespace Vorlique.Backend;

/// <summary>Things filed under paths, so that a write costs the same however many of them concern other nodes.</summary>
internal sealed class PathTree<T>
{
    private readonly Dictionary<DatabaseShard, Twig> roots = Enum.GetValues<DatabaseShard>().ToDictionary(shard => shard, _ => new Twig());

    public void Add(NodePath path, T item)
    {
        var twig = roots[path.Shard];
        foreach (var key in path.Keys)
        {
            twig = twig.Children.TryGetValue(key, out var child) ? child : twig.Children[key] = new Twig();
        }

        // A set, so an item filed twice on a node is there once, and one removal undoes both.
        twig.Here.Add(item);
    }

    public void Remove(NodePath path, T item) => Remove(roots[path.Shard], path.Keys.AsSpan(), item);

    /// <summary>What is filed on, above and below a node.</summary>
    public List<T> Touching(NodePath path)
    {
        List<T> found = [];
        Collect(roots[path.Shard], path.Keys.AsSpan(), found);
        return found;
    }

    /// <summary>
    /// Takes the items of each twig on the way down and, once the keys run out, the whole subtree.
    /// With items on a, a/b and a/c, touching a/b finds the first two and touching a finds all
    /// three. An item filed on several of these nodes is found several times.
    /// </summary>
    private static void Collect(Twig twig, ReadOnlySpan<string> keys, List<T> found)
    {
        found.AddRange(twig.Here);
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
    private static bool Remove(Twig twig, ReadOnlySpan<string> keys, T item)
    {
        if (keys.IsEmpty)
        {
            twig.Here.Remove(item);
        }
        else if (twig.Children.TryGetValue(keys[0], out var child) && Remove(child, keys[1..], item))
        {
            twig.Children.Remove(keys[0]);
        }

        // True makes the caller one level up drop this twig. For a root nobody looks at it, so
        // roots stay for later lookups.
        return twig.Here.Count + twig.Children.Count == 0;
    }

    private sealed class Twig
    {
        public Dictionary<string, Twig> Children { get; } = [];

        public HashSet<T> Here { get; } = [];
    }
}
