namespace Vorlique.Services;

/// <summary>
/// A node, or an ordered window on its children, to read or listen to. A handler is detached through any query with the same
/// path and selection. A limited query is a live window: when one child leaves it, the next is added.
/// </summary>
public class Query
{
    private protected Query(DatabaseClient database, NodePath path, Selection selection) =>
        (Database, Path, Selection) = (database, path, selection);

    /// <summary>Tells the current value, also of a missing node, and then every change.</summary>
    public event EventHandler<DatabaseEventArgs> ValueChanged
    {
        add => Database.Attach(this, ListenerKind.Value, value);
        remove => Database.Detach(this, ListenerKind.Value, value);
    }

    /// <summary>Tells the existing children in order, and then every new one.</summary>
    public event EventHandler<DatabaseEventArgs> ChildAdded
    {
        add => Database.Attach(this, ListenerKind.ChildAdded, value);
        remove => Database.Detach(this, ListenerKind.ChildAdded, value);
    }

    /// <summary>Tells a child's new value after any change inside it.</summary>
    public event EventHandler<DatabaseEventArgs> ChildChanged
    {
        add => Database.Attach(this, ListenerKind.ChildChanged, value);
        remove => Database.Detach(this, ListenerKind.ChildChanged, value);
    }

    /// <summary>Tells the last value of a child that is gone; see <see cref="DatabaseEventArgs.SlidOut"/>.</summary>
    public event EventHandler<DatabaseEventArgs> ChildRemoved
    {
        add => Database.Attach(this, ListenerKind.ChildRemoved, value);
        remove => Database.Detach(this, ListenerKind.ChildRemoved, value);
    }

    public NodePath Path { get; }

    internal Selection Selection { get; }

    private protected DatabaseClient Database { get; }

    /// <summary>Sorts by a field of each child, ascending: children without it first, ties by key.</summary>
    public Query OrderByChild(string field) => Select(Selection with { OrderBy = field });

    public Query OrderByKey() => Select(Selection with { OrderBy = null });

    /// <summary>In key order, skips the children before a text. Any text will do; it is never read as a path.</summary>
    public Query StartAt(string text) =>
        Select(Selection with { StartAt = text.Length == 0 ? null : text[..Math.Min(text.Length, Limits.KeyLength + 1)] });

    public Query LimitToFirst(int count) => Select(Selection with { Limit = count, FromEnd = false });

    /// <summary>Keeps the last children; they still arrive in ascending order.</summary>
    public Query LimitToLast(int count) => Select(Selection with { Limit = count, FromEnd = true });

    /// <summary>Reads once. A missing node is a snapshot that does not exist; a failure is a <see cref="DatabaseException"/>.</summary>
    public Task<DataSnapshot> GetAsync() => Database.SendAsync(
        new Request.Read(Path.ToString(), Selection), answer => new DataSnapshot(Path.Key, DataJson.Parse(answer.Json!), Selection));

    /// <summary>Reads the query once and follows its list from that moment on. The backend must keep a journal of the list.</summary>
    public ListFollower Follow() => new(Database, this);

    public override string ToString() => Path.ToString();

    private Query Select(Selection selection) => new(Database, Path, selection);
}
