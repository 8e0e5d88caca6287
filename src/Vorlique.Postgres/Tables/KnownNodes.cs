namespace Vorlique.Postgres;

/// <summary>What a transaction has lately read or written in the units that it holds, where nobody else can change it.</summary>
internal sealed class KnownNodes
{
    private const int NodesPerUnit = 32;

    private readonly Dictionary<long, List<(NodePath Path, DataValue Value)>> units = [];

    public DataValue? Find(Claim unit, NodePath path) =>
        units.GetValueOrDefault(unit.Own.Key)?.Find(node => node.Path.Contains(path)) is ({ } above, var value)
            ? value.At(path.Keys.AsSpan()[above.Depth..])
            : null;

    /// <summary>Notes a node's present value, which may be a new one.</summary>
    public void Note(Claim unit, NodePath path, DataValue value)
    {
        if (unit.IsWide)
        {
            units.Clear();
            return;
        }

        var nodes = units.TryGetValue(unit.Own.Key, out var known) ? known : units[unit.Own.Key] = [];
        if (nodes.FindIndex(node => node.Path.Contains(path)) is >= 0 and var index)
        {
            var (above, old) = nodes[index];
            nodes[index] = (above, old.With(path.Keys.AsSpan()[above.Depth..], value));
            return;
        }

        nodes.RemoveAll(node => path.Contains(node.Path));
        nodes.RemoveRange(0, Math.Max(0, nodes.Count - NodesPerUnit));
        nodes.Add((path, value));
    }

    public void Clear() => units.Clear();
}
