namespace Vorlique.Engine;

/// <summary>
/// An object in the scene tree: a rectangle with components and children. A tree is built off stage, where nothing in it runs;
/// its components wake, and are then enabled, inside the call that puts it under a live parent.
/// </summary>
public sealed partial class Node(string name = "")
{
    private readonly List<Node> children = [];
    private readonly List<Component> components = [];
    private bool active = true;
    private bool isStage;

    public string Name { get; set; } = name;
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The node's own switch; see <see cref="ActiveOnStage"/>.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active != value)
            {
                active = value;
                InvalidateLayout();
                RefreshActivity();
            }
        }
    }

    /// <summary>Active together with all its ancestors, up to the stage.</summary>
    public bool ActiveOnStage { get; private set; }

    /// <summary>Multiplies the alpha of everything drawn by this node and below it.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Hides, and keeps the pointer from, whatever its children show outside its rectangle.</summary>
    public bool ClipsChildren { get; set; }

    /// <summary>Rounds the corners of the clip.</summary>
    public float ClipRadius { get; set; }

    /// <summary>Lets the pointer through this node and everything below it.</summary>
    public bool IgnoresPointer { get; set; }

    /// <summary>Later siblings are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is { children: var siblings })
            {
                siblings.Remove(this);
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
                InvalidateLayout();
            }
        }
    }

    internal bool IsDestroyed { get; private set; }

    public void BringToFront() => SiblingIndex = int.MaxValue;

    public void SendToBack() => SiblingIndex = 0;

    public T Add<T>(T component)
        where T : Component
    {
        component.AttachTo(this);
        components.Add(component);
        if (component is Layout layout)
        {
            Layout = layout;
        }

        InvalidateLayout();
        component.Wake();
        component.Refresh();
        return component;
    }

    public Node AddChild(Node child)
    {
        child.SetParent(this);
        return child;
    }

    /// <summary>Makes this node the last child of another, keeping either its local values or its place on the stage.</summary>
    public void SetParent(Node parent, bool keepWorldPlacement = false)
    {
        if (parent.IsWithin(this))
        {
            throw new InvalidOperationException($"\"{Name}\" cannot be its own descendant.");
        }

        if (IsDestroyed || parent.IsDestroyed)
        {
            Destroy();
            return;
        }

        var placement = (World: ToWorld, Size);
        Detach();
        Parent = parent;
        parent.children.Add(this);
        UpdateSize();
        if (keepWorldPlacement)
        {
            RestorePlacement(placement.World, placement.Size);
        }

        InvalidateLayout();
        RefreshActivity();
    }

    /// <summary>Disables and destroys this node and all below it, within the call.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        // Disabling comes first, and may still move nodes in and out.
        Active = false;
        var doomed = Descendants(includeInactive: true).ToList();
        doomed.ForEach(node => node.IsDestroyed = true);
        doomed.SelectMany(node => node.components).ToList().ForEach(component => component.Shut());
        Detach();
    }

    public void DestroyChildren() => children.ToList().ForEach(child => child.Destroy());

    /// <summary>Whether this node is the other or lies below it.</summary>
    public bool IsWithin(Node ancestor) => this == ancestor || (Parent?.IsWithin(ancestor) ?? false);

    public T? Get<T>()
        where T : class => components.Find(static component => component is T) as T;

    /// <summary>The first component of a type on this node or below it.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        var found = Get<T>();
        for (var i = 0; found is null && i < children.Count; i++)
        {
            found = includeInactive || children[i].active ? children[i].Find<T>(includeInactive) : null;
        }

        return found;
    }

    public IEnumerable<T> FindAll<T>(bool includeInactive = false)
        where T : class => Descendants(includeInactive).SelectMany(node => node.components.OfType<T>());

    /// <summary>The first component of a type on this node or above it.</summary>
    public T? FindAbove<T>()
        where T : class => Get<T>() ?? Parent?.FindAbove<T>();

    /// <summary>This node and those below it, in drawing order, as they are when the call is made.</summary>
    public IReadOnlyList<Node> Descendants(bool includeInactive = false)
    {
        var found = new List<Node>();
        Collect(found, includeInactive);
        return found;
    }

    public override string ToString() => Parent is null or { isStage: true } ? Name : $"{Parent}/{Name}";

    internal static Node CreateStage() => new("Stage") { isStage = true, ActiveOnStage = true, Pivot = Vector2.Zero };

    internal void Forget(Component component)
    {
        components.Remove(component);
        if (Layout == component)
        {
            Layout = null;
        }

        InvalidateLayout();
    }

    private void Collect(List<Node> found, bool includeInactive)
    {
        found.Add(this);
        foreach (var child in children)
        {
            if (includeInactive || child.active)
            {
                child.Collect(found, includeInactive);
            }
        }
    }

    private void Detach()
    {
        InvalidateLayout();
        Parent?.children.Remove(this);
        Parent = null;
    }

    // Every component wakes before any is enabled, so an enabling one finds its neighbours ready.
    private void RefreshActivity()
    {
        var onStage = active && !IsDestroyed && (isStage || Parent is { ActiveOnStage: true });
        if (onStage == ActiveOnStage)
        {
            return;
        }

        var affected = new List<Component>();
        foreach (var node in Descendants())
        {
            node.ActiveOnStage = onStage;
            affected.AddRange(node.components);
        }

        if (onStage)
        {
            LayoutNow();
            affected.ForEach(component => component.Wake());
        }
        else
        {
            Runtime.Current.Routines.StopOffStage();
        }

        affected.ForEach(component => component.Refresh());
    }
}
