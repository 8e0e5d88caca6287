namespace Vorlique.Backend;

/// <summary>Applies writes together with the functions they trigger.</summary>
internal sealed class TreeDatabase(IStorage storage, Journal journal, IReadOnlyList<Trigger> triggers, TimeProvider time) : IDatabase
{
    /// <summary>Functions that keep triggering each other are a fault, and must not hang the backend.</summary>
    private const int MaxRoundsOfFunctions = 16;

    private List<Change>? changes;

    /// <summary>A step is complete, though not yet committed.</summary>
    public event Action<IReadOnlyList<Change>>? Changed;

    public long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public DataValue Read(NodePath path, Selection? selection = null) => storage.Read(path, selection ?? Selection.Whole);

    public void Write(NodePath path, DataValue value) => Apply(new Change(path, Read(path), value.Stamped(Now)));

    public IReadOnlyList<string> Keys(NodePath list, Selection? selection = null) => storage.Keys(list, selection ?? Selection.Whole);

    public int Count(NodePath list, int atMost = int.MaxValue) => Keys(list, new Selection(Limit: atMost)).Count;

    public bool Exists(NodePath path) => storage.Exists(path);

    public void Prune(NodePath path)
    {
        if (Exists(path))
        {
            Apply(new Change(path, DataValue.Missing, DataValue.Missing) { IsPruning = true });
        }
    }

    public void Apply(Change change)
    {
        if (changes is null)
        {
            throw new InvalidOperationException("The database can be written only inside the call that it was given to.");
        }

        if (change.Path.Depth + change.After.Height > Limits.Depth)
        {
            throw new RefusedException(BackendError.TooLarge, $"No leaf may lie deeper than {Limits.Depth} keys.");
        }

        if (change.IsPruning || !change.Before.Equals(change.After))
        {
            journal.Write(change, Now);
            changes.Add(change);
        }
    }

    /// <summary>Runs <paramref name="work"/> and the functions that its writes trigger; when any of it throws, none happened.</summary>
    /// <param name="work">May be run more than once; see <see cref="IStorage.Step"/>.</param>
    /// <param name="review">Sees all the changes at the end, and may still refuse them.</param>
    public T Atomically<T>(Func<T> work, Action<IReadOnlyList<Change>>? review = null)
    {
        List<Change> made = [];
        var result = storage.Step(() =>
        {
            made = changes = [];
            try
            {
                var outcome = work();
                RunFunctions(made);
                review?.Invoke(made);
                return outcome;
            }
            finally
            {
                changes = null;
            }
        });

        if (made.Count > 0)
        {
            Changed?.Invoke(made);
        }

        return result;
    }

    public void Atomically(Action work) => Atomically(() =>
    {
        work();
        return true;
    });

    private void RunFunctions(List<Change> made)
    {
        for (int round = 0, next = 0; next < made.Count; round++)
        {
            if (round == MaxRoundsOfFunctions)
            {
                throw new InvalidOperationException($"Functions keep triggering each other at {made[next].Path}.");
            }

            for (var end = made.Count; next < end; next++)
            {
                var change = made[next];
                foreach (var trigger in triggers.Where(trigger => trigger.Nodes.Overlaps(change.Path)))
                {
                    trigger.Fire(change, this);
                }
            }
        }
    }
}
