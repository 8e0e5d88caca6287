/*
 * Turns the updates of one query into calls of one handler. Hear applies each update to the value
 * held, finds the direct children that differ, and picks from them what its kind of listener
 * reports. The held value outlives a connection, so an update that only repeats it brings no news.
 */
namespace Vorlique.Services;

internal enum ListenerKind
{
    Value,
    ChildAdded,
    ChildChanged,
    ChildRemoved,
}

/// <summary>One attached handler. It keeps what its query shows and is told how that changes, so a reconnection repeats nothing.</summary>
internal sealed class Listener(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs> handler) : ISubscriber
{
    private const int CharactersPerNode = 100;

    private DataValue? shown;
    private bool detached;

    public int Weight { get; private set; }

    public bool Matches(Query other, ListenerKind otherKind, EventHandler<DatabaseEventArgs>? otherHandler) =>
        kind == otherKind && handler == otherHandler && query.Path.Equals(other.Path) && query.Selection == other.Selection;

    public void Detach() => detached = true;

    public Request Ask(long id) => new Request.Listen(id, query.Path.ToString(), query.Selection);

    public void Fail(DatabaseException failure) => handler(query, new DatabaseEventArgs(null, failure));

    public bool Hear(Update update, int room)
    {
        var (isFirst, before) = (shown is null, shown ?? DataValue.Missing);
        var after = update.ApplyTo(before);
        var weight = WeightOf(after);
        if (weight > room)
        {
            // Nothing has been stored yet, so a refusal leaves the held value and Weight as they
            // were.
            return false;
        }

        (shown, Weight) = (after, weight);

        // The children that may differ, each with whether it slid out if it is gone.
        var touched = update is Patch patch
            ? patch.Edits.GroupBy(edit => edit.Path.Split('/')[0]).ToDictionary(child => child.Key, child => child.Last().SlidOut)
            : before.Children.Keys.Union(after.Children.Keys).ToDictionary(key => key, _ => ((View)update).SlidOut);
        // Edits may lie deep inside a child or change nothing, so whole children are compared:
        // edits at a/x and a/y give at most one change, of a.
        var changed = touched.Keys.Where(key => !before[key].Equals(after[key])).ToList();
        // A first update is news to a Value listener even if the node is missing. A View can also
        // swap one leaf for another, which no changed child would show.
        IEnumerable<DatabaseEventArgs> news = kind switch
        {
            ListenerKind.Value when isFirst || changed.Count > 0 || (update is View && !before.Equals(after)) =>
                [new(new DataSnapshot(query.Path.Key, after, query.Selection), null)],
            ListenerKind.ChildAdded => InOrder(after, key => !before[key].Exists),
            ListenerKind.ChildChanged => InOrder(after, key => before[key].Exists),
            ListenerKind.ChildRemoved =>
                InOrder(before, key => !after[key].Exists).Select(gone => gone with { SlidOut = touched[gone.Snapshot!.Key] }),
            _ => [],
        };
        // Detachment is checked before each item, so a handler that detaches itself midway hears
        // none of the rest.
        Handlers.TellEach(news.TakeWhile(_ => !detached), item => handler(query, item));
        return true;

        IEnumerable<DatabaseEventArgs> InOrder(DataValue node, Func<string, bool> isNews) => query.Selection
            .Sort(DataValue.Record(changed.Where(isNews).Select(key => (key, node[key]))))
            .Select(child => new DatabaseEventArgs(new DataSnapshot(child.Key, child.Value), null));
    }

    /// <summary>
    /// The division drops the remainder: a text leaf of 250 characters weighs 1 + 2 = 3.
    /// </summary>
    private static int WeightOf(DataValue value) =>
        1 + (value.Text?.Length ?? 0) / CharactersPerNode + value.Children.Values.Sum(WeightOf);
}
