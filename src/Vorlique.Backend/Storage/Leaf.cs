using System.Globalization;

namespace Vorlique.Backend;

/// <summary>One stored row of the trees. Branches have no rows: a branch exists while a leaf lies below it.</summary>
/// <param name="Path">See <see cref="RowKey"/>.</param>
/// <param name="Arrays">A bit mask of the ancestors, by depth, that were written as arrays.</param>
internal sealed record Leaf(string Path, long Arrays, string Json)
{
    private const int CharactersPerRow = 200;

    /// <summary>For how many further rows a long leaf is charged.</summary>
    public int ExtraRows => Json.Length / CharactersPerRow;

    public static RefusedException TooMany() => new(BackendError.TooLarge, "The node is too large to read at once; limit the query.");

    /// <param name="arrays">Which of the node's ancestors are arrays.</param>
    public static IEnumerable<Leaf> AllOf(DataValue value, NodePath node, long arrays = 0) =>
        AllOf(value, RowKey.Of(node), node.Depth, arrays);

    /// <param name="leaves">In the order of their paths.</param>
    public static DataValue Assemble(List<Leaf> leaves, NodePath node)
    {
        var next = 0;
        return leaves.Count == 0 ? DataValue.Missing : Assemble(leaves, ref next, RowKey.Of(node), node.Depth);
    }

    private static IEnumerable<Leaf> AllOf(DataValue value, string row, int depth, long arrays) => value.Leaf is not null
        ? [new Leaf(row, arrays, value.ToString())]
        : value.Children.SelectMany(child =>
            AllOf(child.Value, RowKey.Child(row, child.Key), depth + 1, value.IsArray ? arrays | 1L << depth : arrays));

    /// <summary>Nearly all leaves are integers and plain texts, which need no parser.</summary>
    private static DataValue Parse(string json) => json switch
    {
        ['"', ..] when !json.Contains('\\') => json[1..^1],
        _ when long.TryParse(json, CultureInfo.InvariantCulture, out var integer) => integer,
        _ => DataJson.Parse(json),
    };

    private static DataValue Assemble(List<Leaf> leaves, ref int next, string row, int depth)
    {
        var first = leaves[next];
        if (first.Path.Length == row.Length)
        {
            next++;
            return Parse(first.Json);
        }

        var children = new List<KeyValuePair<string, DataValue>>();
        while (next < leaves.Count && leaves[next].Path.StartsWith(row, StringComparison.Ordinal))
        {
            var key = RowKey.KeyBelow(row, leaves[next].Path);
            children.Add(new(key, Assemble(leaves, ref next, RowKey.Child(row, key), depth + 1)));
        }

        return DataValue.Branch(children, isArray: (first.Arrays >> depth & 1) != 0);
    }
}
