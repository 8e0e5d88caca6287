namespace Vorlique.Backend;

/// <summary>The backend's side of one feature of the game. Every subclass in this assembly is put to work.</summary>
public abstract class Feature
{
    public virtual IEnumerable<Rule> Rules => [];

    public virtual IEnumerable<ChildIndex> Indexes => [];

    public virtual IEnumerable<Trigger> Triggers => [];

    public virtual IEnumerable<TimedJob> Jobs => [];

    internal Random Dice { get; set; } = Random.Shared;

    /// <summary>Runs at every start, to write what a new database lacks.</summary>
    public virtual void Prepare(IDatabase database, string mode)
    {
    }

    /// <summary>
    /// How to undo what joins an account to others, one by one. Where there is much, that happens in pieces before the account is deleted.
    /// The deletion may be cut short, so it is only what she may undo herself.
    /// </summary>
    public virtual IEnumerable<Action<IDatabase>> Ties(IDatabaseReader database, string mode, string userId) => [];

    /// <summary>Removes what must not outlive a deleted account.</summary>
    public virtual void Forget(IDatabase database, string mode, string userId)
    {
    }

    public static IEnumerable<Feature> BuiltIn() => typeof(Feature).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Feature)))
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .Select(type => (Feature)Activator.CreateInstance(type)!);
}

/// <summary>Lets queries order the children of some lists by a field. A query in any other child order is refused.</summary>
public sealed record ChildIndex(PathPattern Lists, string Field)
{
    public override string ToString() => $"{Lists} by {Field}";

    internal static ChildIndex Parse(string text) => new(text.Split(" by ")[0], text.Split(" by ")[1]);
}

/// <summary>A function that runs inside the commit of any write that replaces a matching node as a whole.</summary>
public sealed record Trigger(PathPattern Nodes, Action<Change, IDatabase> Run)
{
    /// <summary>For nodes that are cleared as they are carried out, since a second write of a stored value would trigger nothing.</summary>
    public static Trigger Command(PathPattern nodes, Action<Change, IDatabase> carryOut) => new(nodes, (command, database) =>
    {
        if (command.After.Exists)
        {
            database.Write(command.Path, DataValue.Missing);
            carryOut(command, database);
        }
    });

    internal void Fire(Change write, IDatabase database)
    {
        foreach (var change in Nodes.Expand(write.Path, node => write.At(node).Keys).Select(write.At))
        {
            if (!change.Before.Equals(change.After))
            {
                Run(change with { Pattern = Nodes }, database);
            }
        }
    }
}
