namespace Vorlique.Backend;

/// <summary>Notes which nodes a rule looks at, so that it can be asked again when one of them changes.</summary>
/// <param name="guarded">The node in question. A rule that looks at the clock is asked again whenever that changes.</param>
internal sealed class NotingReader(IDatabaseReader database, NodePath guarded) : IDatabaseReader
{
    public List<NodePath> Seen { get; } = [];

    public long Now
    {
        get
        {
            Note(guarded);
            return database.Now;
        }
    }

    public DataValue Read(NodePath path, Selection? selection = null) => database.Read(Note(path), selection);

    public IReadOnlyList<string> Keys(NodePath list, Selection? selection = null) => database.Keys(Note(list), selection);

    public int Count(NodePath list, int atMost = int.MaxValue) => database.Count(Note(list), atMost);

    /// <summary>A node goes with a write to it or above it, so a change to something in it is no reason to ask again.</summary>
    public bool Exists(NodePath path)
    {
        Note(path.Child("existence"));
        return database.Exists(path);
    }

    private NodePath Note(NodePath path)
    {
        Seen.Add(path);
        return path;
    }
}
