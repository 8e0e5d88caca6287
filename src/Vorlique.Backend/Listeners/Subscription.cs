namespace Vorlique.Backend;

/// <summary>One client's listener.</summary>
internal sealed class Subscription(Session session, long listener, NodePath path, Selection selection, bool isFollower)
{
    public Session Session => session;

    public long Listener => listener;

    public NodePath Path => path;

    public Selection Selection => selection;

    public bool IsFollower => isFollower;

    /// <summary>The nodes that the access rule looked at when it last allowed the listener.</summary>
    public List<NodePath> Grounds { get; set; } = [];

    /// <summary>Its right is about to be looked at again.</summary>
    public bool IsDoubtful { get; set; }

    public Watch Watch { get; set; } = null!;
}
