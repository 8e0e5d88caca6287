using System.Runtime.ExceptionServices;
using Vorlique.Protocol;

namespace Vorlique.Services;

internal enum ListenerKind
{
    Value,
    ChildAdded,
    ChildChanged,
    ChildRemoved,
}

/// <summary>One attached handler. It is told how each view differs from the last, so a reconnection repeats nothing.</summary>
internal sealed class Listener(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs> handler)
{
    private DataSnapshot? shown;
    private bool detached;

    public Query Query => query;

    public bool Matches(Query other, ListenerKind otherKind, EventHandler<DatabaseEventArgs>? otherHandler) =>
        kind == otherKind && handler == otherHandler && query.Path.Equals(other.Path) && query.Selection == other.Selection;

    public void Detach() => detached = true;

    public void Fail(DatabaseException error) => handler(query, new DatabaseEventArgs(null, error));

    public void Show(DataValue view)
    {
        var before = shown;
        shown = new DataSnapshot(query.Path.Key, view, query.Selection);

        // A handler that chokes on one child must still hear of the others.
        ExceptionDispatchInfo? failure = null;
        foreach (var snapshot in Differences(before, shown).TakeWhile(_ => !detached))
        {
            try
            {
                handler(query, new DatabaseEventArgs(snapshot, null));
            }
            catch (Exception error)
            {
                failure ??= ExceptionDispatchInfo.Capture(error);
            }
        }

        failure?.Throw();
    }

    private IEnumerable<DataSnapshot> Differences(DataSnapshot? before, DataSnapshot after)
    {
        var old = before?.Data ?? DataValue.Missing;
        return kind switch
        {
            ListenerKind.Value => after.Data.Equals(before?.Data) ? [] : [after],
            ListenerKind.ChildAdded => after.Children.Where(child => !old[child.Key].Exists),
            ListenerKind.ChildChanged => after.Children.Where(child => old[child.Key] is { Exists: true } was && !was.Equals(child.Data)),
            _ => before?.Children.Where(child => !after.Data[child.Key].Exists) ?? [],
        };
    }
}
