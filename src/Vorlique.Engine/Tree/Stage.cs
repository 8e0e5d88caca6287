namespace Vorlique.Engine;

/// <summary>The top of the tree. Its children are the roots: the scene's own, and those kept across scenes.</summary>
public static class Stage
{
    /// <summary>The screen's rectangle.</summary>
    public static Node Root => Runtime.Current.Stage;

    /// <summary>The only node that runs while the game is suspended.</summary>
    public static Node? Foreground => Runtime.Current.Foreground;

    /// <summary>Adds a screen-filling root that ends with the current scene. Higher orders are drawn on top; a scene has order 0.</summary>
    public static Node Add(Node root, int order = 0) => Place(root, new RootInfo(order, kept: false));

    /// <summary>Adds a screen-filling root that outlives scene changes.</summary>
    public static Node Keep(Node root, int order = 0) => Place(root, new RootInfo(order, kept: true));

    /// <summary>The first active component of a type, anywhere.</summary>
    public static T? Find<T>()
        where T : class => Root.Find<T>();

    public static IEnumerable<T> FindAll<T>()
        where T : class => Root.FindAll<T>();

    /// <summary>Pauses the game as a phone does when another app comes up, and runs only the given node, over everything.</summary>
    public static void Suspend(Node foreground) => Runtime.Current.Suspend(Keep(foreground, int.MaxValue));

    /// <summary>Destroys the node given to <see cref="Suspend"/> and lets the game go on.</summary>
    public static void Resume() => Runtime.Current.Suspend(null);

    internal static void DestroySceneRoots() =>
        Root.Children.Where(root => root.Get<RootInfo>() is not { Kept: true }).ToList().ForEach(root => root.Destroy());

    private static Node Place(Node root, RootInfo info)
    {
        root.Get<RootInfo>()?.Remove();

        // It takes its place before it wakes, since waking may add further roots.
        var wakes = root is { Active: true, ActiveOnStage: false };
        root.Active &= !wakes;
        root.Fill().With(info).SetParent(Root);
        root.SiblingIndex = Root.Children.Count(other => other != root && (other.Get<RootInfo>()?.Order ?? 0) <= info.Order);
        root.Active |= wakes;
        return root;
    }

    private sealed class RootInfo(int order, bool kept) : Component
    {
        public int Order => order;
        public bool Kept => kept;
    }
}
