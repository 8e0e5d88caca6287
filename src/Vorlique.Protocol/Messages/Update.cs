using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>News for one listener.</summary>
/// <param name="Position">For a follower, how far in its list's journal this brings it.</param>
public abstract record Update(long Listener, [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] long Position)
    : Message
{
    /// <summary>What the listener's query shows now, given what it showed before.</summary>
    public abstract DataValue ApplyTo(DataValue shown);
}

/// <summary>All that a listener's query selects: sent at first, and when the node is replaced as a whole.</summary>
/// <param name="SlidOut">The children that are no longer in it are not known to have been deleted.</param>
public sealed record View(long Listener, string Json, long Position = 0, bool SlidOut = false) : Update(Listener, Position)
{
    public override DataValue ApplyTo(DataValue shown) => DataJson.Parse(Json);
}

/// <summary>What one step changed in what a listener's query selects.</summary>
public sealed record Patch(long Listener, Edit[] Edits, long Position = 0) : Update(Listener, Position)
{
    public override DataValue ApplyTo(DataValue shown) =>
        Edits.Aggregate(shown, (tree, edit) => tree.With(edit.Path.Split('/'), DataJson.Parse(edit.Json)));
}

/// <summary>The new value of a node inside a listener's; "null" when it is gone.</summary>
/// <param name="Path">The keys from the listener's node down, joined by slashes.</param>
/// <param name="SlidOut">It is gone though nobody deleted it: it left the query's limit, or was pruned.</param>
public sealed record Edit(
    string Path, string Json, [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] bool SlidOut = false);
