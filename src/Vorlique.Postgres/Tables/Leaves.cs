/*
 * Reads and writes trees in the leaves table, with a memory of nodes in front of it. A read looks
 * in that memory first, and otherwise queries through the transaction under a claim on the node's
 * unit and remembers the result if the unit is held. A write claims the unit exclusively, queues
 * its statement on the pipeline and then notes the new value, so later reads see it. FetchAhead
 * fills the memory for many nodes at once.
 */
using Npgsql;

namespace Vorlique.Postgres;

/// <summary>The trees as one row for each <see cref="Leaf"/>.</summary>
internal sealed class Leaves
{
    private const int LeavesFetchedAhead = 64;

    /// <summary>Nobody's right to these nodes has been checked yet, so a long leaf is left out and a large node cut short.</summary>
    private const string Ahead = """
        SELECT path, arrays, CASE WHEN length(json) < 4096 THEN json ELSE '' END, number
        FROM unnest($1) WITH ORDINALITY AS wanted(node, number), LATERAL (SELECT * FROM leaves WHERE inside(path, node) LIMIT $2) AS found
        """;

    private readonly KnownNodes known = new();
    private readonly Pipeline pipeline;
    private readonly Transaction transaction;

    public Leaves(Pipeline pipeline, Transaction transaction)
    {
        (this.pipeline, this.transaction) = (pipeline, transaction);
        // Values are good only while their locks last, so they go when the transaction forgets.
        transaction.Forgetting += known.Clear;
    }

    /// <summary>Queues one read of many locked nodes, and gives what to do once it has been sent.</summary>
    public Action FetchAhead(IReadOnlyList<NodePath> nodes)
    {
        // One list for each node, in the same order, filled as the rows arrive.
        var found = nodes.Select(_ => new List<Leaf>()).ToList();
        // WITH ORDINALITY counts from 1, so number 1 belongs to list 0.
        pipeline.Ask(Ahead, row => found[row.GetInt32(3) - 1].Add(ReadLeaf(row)), nodes.Select(RowKey.Of), LeavesFetchedAhead);
        // Must not run before the rows are in: an empty list passes the test below and would be
        // noted as a node without leaves.
        return () =>
        {
            foreach (var (node, leaves) in nodes.Zip(found))
            {
                // With 64 rows the node may have been cut short, with 63 it is whole. An empty
                // text marks a leaf left out for its length. Such nodes are not noted, and a later
                // read fetches them in full.
                if (leaves.Count < LeavesFetchedAhead && leaves.TrueForAll(leaf => leaf.Json != ""))
                {
                    known.Note(Claim.On(node, isExclusive: false), node, Assemble(leaves, node));
                }
            }
        };
    }

    public bool Exists(NodePath path)
    {
        var unit = Claim.On(path, isExclusive: false);
        // Null means that nothing is known; a node known to be absent gives Missing, which also
        // saves the query.
        if (known.Find(unit, path) is { } value)
        {
            return value.Exists;
        }

        var exists = transaction.Rows(unit, "SELECT FROM leaves WHERE inside(path, $1) LIMIT 1", _ => true, path).Count > 0;
        // Only absence is remembered, because a found row does not tell the node's value.
        return exists || Remember(unit, path, DataValue.Missing).Exists;
    }

    public DataValue Read(NodePath path, int maxLeaves)
    {
        var unit = Claim.On(path, isExclusive: false);
        return known.Find(unit, path) ?? Remember(unit, path, Assemble(
            Fetch(unit, maxLeaves, "SELECT * FROM leaves WHERE inside(path, $2) LIMIT $1", path), path));
    }

    /// <summary>Reads the children that a query selects in one statement, so that they are all of one moment.</summary>
    public DataValue Read(NodePath list, ChildQuery children, int maxLeaves)
    {
        // The inner limit stops one huge child, the outer one the sum of all. The limit takes $1,
        // so the function's five arguments start at $2.
        var query = $"""
            SELECT found.* FROM {children.Function}($2, $3, $4, $5, $6) AS chosen(node),
                LATERAL (SELECT * FROM leaves WHERE inside(path, node) LIMIT $1) AS found
            LIMIT $1
            """;
        // Rebuilding the top branch drops its array mark, so selected items come back under their
        // keys. The result is not remembered, being only part of the list.
        return DataValue.Branch(Assemble(Fetch(Claim.On(list, isExclusive: false), maxLeaves, query, children.Arguments), list).Children);
    }

    public List<string> Keys(NodePath list, ChildQuery children)
    {
        var parent = RowKey.Of(list);
        return transaction.Rows(
            Claim.On(list, isExclusive: false), $"SELECT * FROM {children.Function}($1, $2, $3, $4, $5)",
            row => RowKey.KeyBelow(parent, row.Text(0)), children.Arguments);
    }

    public void Write(NodePath path, DataValue value)
    {
        var unit = Claim.On(path, isExclusive: true);
        // The exclusive claim has to come before any statement is queued.
        transaction.BeforeWriting(unit);
        List<Leaf> leaves = [.. Leaf.AllOf(value, path)];
        if (!value.Exists)
        {
            pipeline.Run("DELETE FROM leaves WHERE inside(path, $1)", path);
        }
        else if (value.Leaf is not null && known.Find(unit, path)?.Leaf is not null)
        {
            // A leaf that replaces a known leaf has one row at the same path, so only its JSON
            // changes: 5 to 7 is one UPDATE. If the old value is unknown, the general way below is
            // taken.
            pipeline.Run("UPDATE leaves SET json = $2 WHERE same(path, $1)", path, leaves[0].Json);
        }
        else
        {
            // The three lists run in parallel: entry n of each describes the same leaf.
            pipeline.Ask(
                "SELECT replace_node($1, $2, $3, $4)", _ => { },
                path, leaves.Select(leaf => leaf.Path), leaves.ConvertAll(leaf => leaf.Arrays), leaves.Select(leaf => leaf.Json));
        }

        pipeline.Work += leaves.Count;
        // Comes last, since the choice above depends on the old value.
        known.Note(unit, path, value);
    }

    private static Leaf ReadLeaf(NpgsqlDataReader row) => new(row.Text(0), row.GetInt64(1), row.Text(2));

    private static DataValue Assemble(List<Leaf> leaves, NodePath node)
    {
        // The queries promise no order, so the rows are put in ordinal order of path here.
        leaves.Sort((left, right) => string.CompareOrdinal(left.Path, right.Path));
        return Leaf.Assemble(leaves, node);
    }

    private List<Leaf> Fetch(Claim unit, int maxLeaves, string query, params object[] arguments)
    {
        // Asks for one leaf too many to tell a full result from an excessive one: for 12,000 the
        // limit is 12,001. Each query must therefore use $1 as its limit. The long addition cannot
        // overflow.
        var leaves = transaction.Rows(unit, query, ReadLeaf, [maxLeaves + 1L, .. arguments]);
        pipeline.Work += leaves.Sum(leaf => leaf.ExtraRows);
        return leaves.Count <= maxLeaves ? leaves : throw Leaf.TooMany();
    }

    private DataValue Remember(Claim unit, NodePath path, DataValue value)
    {
        // Without the lock another transaction could change the value. A wide unit is kept out
        // because noting it would clear everything known.
        if (!unit.IsWide && transaction.Holds(unit))
        {
            known.Note(unit, path, value);
        }

        return value;
    }
}
