namespace Vorlique.Game.Core;

/// <summary>Keeps idle copies of a tree under its node for reuse.</summary>
public sealed class ObjectPool(Func<Node> build, int initialSize = 0) : Component
{
    private readonly Queue<Node> instances = [];

    public void Initialize()
    {
        for (var i = 0; i < initialSize; i++)
        {
            instances.Enqueue(CreateInstance());
        }
    }

    /// <summary>The oldest idle copy or a new one, active and still under the pool's node.</summary>
    public Node GetObject()
    {
        var taken = instances.TryDequeue(out var idle) ? idle : CreateInstance();
        taken.Active = true;
        return taken;
    }

    /// <summary>Hides the node and takes it back; only this pool's own copies are handed out again.</summary>
    public void ReturnObject(Node? node)
    {
        if (!node.Exists())
        {
            return;
        }

        node.Active = false;
        node.SetParent(Node);
        if (node.Get<PooledObject>()?.Pool == this && !instances.Contains(node))
        {
            instances.Enqueue(node);
        }
    }

    private Node CreateInstance() => Node.AddChild(build().Hidden().With(new PooledObject(this)));
}

/// <summary>Marks a node with the pool that made it.</summary>
public sealed class PooledObject(ObjectPool pool) : Component
{
    public ObjectPool Pool => pool;
}
