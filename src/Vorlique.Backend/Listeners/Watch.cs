namespace Vorlique.Backend;

/// <summary>A query that is being listened to. What a change means for it is worked out once for all its listeners.</summary>
/// <param name="selection">Null for the followers of a list, who all hear the same.</param>
internal abstract class Watch(NodePath path, Selection? selection)
{
    public NodePath Path => path;

    public (NodePath, Selection?) Key => (path, selection);

    public List<Subscription> Subscriptions { get; } = [];

    /// <summary>What to tell the listeners of a complete step's changes on, above and below the node; null for nothing.</summary>
    /// <param name="isGone">The node went with one above it, so there is nothing to read.</param>
    public abstract Update? Advance(IReadOnlyList<Touch> touches, bool isGone);

    protected static string Json(DataValue value) => DataJson.WriteExactly(value);

    /// <summary>The node itself was replaced, and not just something in it.</summary>
    protected bool IsReplaced(IReadOnlyList<Touch> touches) => touches.Any(touch => touch.Path.Depth <= path.Depth);

    /// <summary>Whether the children that a replacement took away went as housekeeping.</summary>
    protected bool IsPruned(IReadOnlyList<Touch> touches) => touches.Any(touch => touch.IsPruning && touch.Path.Depth <= path.Depth);
}
