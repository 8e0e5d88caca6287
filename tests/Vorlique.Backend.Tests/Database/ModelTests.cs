/*
 * Applies random writes both to the backend and to a DataValue in memory, and demands that reads
 * and listeners agree with the latter after each step. Compare drives this: Window works out by
 * plain sorting what a query should return, and Events derives from two windows what its listener
 * should have heard. Keys and Leaves are both the pool of test data and the expected sort order,
 * so a new entry must go in at its sorted place.
 */
using CsCheck;

namespace Vorlique.Backend.Tests;

/// <summary>Holds random writes against a tree in memory, which knows nothing of rows, indexes or subscriptions.</summary>
public sealed class ModelTests : InlineTest
{
    // Keys in ascending order, chosen to be prefixes and neighbours of each other.
    private static readonly string[] Keys = ["0", "1", "2", "10", "01", "a", "a b", "a-", "sc", "\uFFFD", "\U0001F457"];

    // Leaves in the order in which a query sorts them.
    private static readonly string[] Leaves =
        ["null", "false", "true", "-3", "0", "1.5", "2", "9007199254740993", "\"\"", "\"1\"", "\"x\""];

    /// <summary>
    /// The second pool makes paths collide more often: "a" comes up in about 21% of picks instead
    /// of 9%, so writes land on, above and below earlier ones.
    /// </summary>
    private static readonly Gen<string> Key = Gen.OneOf(AnyOf(Keys), AnyOf("a", "sc", "0"));

    /// <summary>
    /// Depth 3 allows only leaves, which ends the recursion. Arrays stop at three items because
    /// their indexes become the child keys 0 to 2, which Keys contains; Window could not rank a key
    /// that is not listed. DistinctBy keeps a field name from appearing twice in one object.
    /// </summary>
    private static readonly Gen<string> Json = Gen.Recursive<string>((depth, inner) => depth == 3
        ? AnyOf(Leaves)
        : Gen.OneOf(
            AnyOf(Leaves),
            inner.Array[0, 3].Select(items => $"[{string.Join(',', items)}]"),
            Gen.Select(Key, inner).Array[0, 4].Select(fields =>
                $"{{{string.Join(',', fields.DistinctBy(field => field.Item1).Select(field => $"\"{field.Item1}\":{field.Item2}"))}}}")));

    /// <summary>
    /// Wherever the end to count from is chosen, a limit is set as well; Window relies on that when
    /// it reads Limit.Value.
    /// </summary>
    private static readonly Gen<Selection> Selections = Gen.OneOf(
        Gen.Const(Selection.Whole),
        Key.Select(start => new Selection(StartAt: start)),
        Gen.Select(Gen.Int[1, 3], Gen.Bool, (limit, fromEnd) => new Selection("sc", null, limit, fromEnd)),
        Gen.Select(Key.Null(), Gen.Int[1, 3], Gen.Bool, (start, limit, fromEnd) => new Selection(null, start, limit, fromEnd)));

    /// <summary>
    /// A sample has four queries and up to 20 steps of one to three writes. It runs on one thread
    /// because the samples share a backend and the same root node.
    /// </summary>
    [Fact]
    public void RandomWritesAgreeWithTheModelInReadsAndEvents() => Gen
        .Select(Gen.Select(Key.Array[0, 1], Selections).Array[4], Gen.Select(Key.Array[0, 3], Json).Array[1, 3].Array[1, 20])
        .Sample((queries, steps) => Play(() => Compare(queries, steps)), iter: RandomRuns, threads: 1);

    /// <summary>
    /// The writes of a step reach listeners as one change. In the second case "b" goes from 1 to 2
    /// to null, which empties "a", and then "sc" fills it again with 4; the listener must hear the
    /// net change, not stay with the old branch.
    /// </summary>
    [Theory]
    [InlineData("5", "null")]
    [InlineData("[{\"b\":1}]", "4")]
    public void AListenerLearnsThatAStepEmptiedABranchInBetween(string branch, string last) => Play(() => Compare(
        [([], Selection.Whole)],
        [
            [([], $$"""{"1":1,"a":{{branch}},"sc":1}""")],
            [(["a", "0", "b"], "2"), (["a", "0", "b"], "null"), (["a", "0", "sc"], last)],
        ]));

    private static Gen<string> AnyOf(params string[] choices) => Gen.Int[0, choices.Length - 1].Select(index => choices[index]);

    private static Query Build(DatabaseReference node, Selection selection)
    {
        var query = selection.OrderBy is { } field ? node.OrderByChild(field) : node.StartAt(selection.StartAt ?? "");
        return selection.Limit is not { } limit ? query : selection.FromEnd ? query.LimitToLast(limit) : query.LimitToFirst(limit);
    }

    /// <summary>
    /// The expected result of a query. A null StartAt has index -1 and so lets all children
    /// through. A child without "sc" reads as "null" and ranks 0; one whose "sc" is a branch is not
    /// in Leaves, and the cast turns its -1 into the largest uint, which sorts it last.
    /// </summary>
    private static List<KeyValuePair<string, DataValue>> Window(DataValue node, Selection selection)
    {
        var children = node.Children
            .Where(child => Array.IndexOf(Keys, child.Key) >= Array.IndexOf(Keys, selection.StartAt))
            .OrderBy(child => selection.OrderBy is null ? 0 : (uint)Array.IndexOf(Leaves, child.Value["sc"].ToString()))
            .ThenBy(child => Array.IndexOf(Keys, child.Key));
        return [.. selection.FromEnd ? children.TakeLast(selection.Limit!.Value) : children.Take(selection.Limit ?? int.MaxValue)];
    }

    /// <summary>
    /// Expected events come as removals, additions, then changes. With a limit of 1, a new child
    /// that sorts first gives "-" for the one it pushes out and then "+" for itself. The order
    /// matters, since the lists are compared item by item.
    /// </summary>
    private static IEnumerable<string> Events(List<KeyValuePair<string, DataValue>> before, List<KeyValuePair<string, DataValue>> after) =>
    [
        .. before.Where(old => after.All(now => now.Key != old.Key)).Select(old => $"-{old.Key}={old.Value}"),
        .. after.Where(now => before.All(old => old.Key != now.Key)).Select(now => $"+{now.Key}={now.Value}"),
        .. after.Where(now => before.Any(old => old.Key == now.Key && !old.Value.Equals(now.Value)))
            .Select(now => $"~{now.Key}={now.Value}"),
    ];

    private async Task Compare((string[] Keys, Selection Selection)[] queries, (string[] Keys, string Json)[][] steps)
    {
        // Clears what the previous sample left, so that the backend starts out equal to the empty
        // model.
        await Backend.SetAsync(Sandbox.Root, "null");
        using var client = Join();
        var listeners = queries.Select(_ => Join()).ToList();
        static DatabaseReference NodeOf(BackendClient owner, string[] keys) =>
            keys.Aggregate(owner.At(Sandbox.Root), (parent, key) => parent.Child(key));
        DatabaseReference Node(string[] keys) => NodeOf(client, keys);
        var heard = queries.Zip(listeners, (query, owner) => Build(NodeOf(owner, query.Keys), query.Selection).ChildEvents()).ToList();
        var values = Node(["a", "sc"]).Values();
        List<string> expectedValues = ["null"];
        var model = DataValue.Missing;

        // Subscriptions have to be in place before the first step, or its writes could arrive as
        // initial data.
        await Task.WhenAll(listeners.Append(client).Select(owner => owner.SettleAsync()));
        foreach (var writes in steps)
        {
            var before = model;
            model = writes.Aggregate(model, (tree, write) => tree.With(write.Keys, DataJson.Parse(write.Json)));
            // All writes of the step share one operation, so listeners hear its outcome and not
            // the states in between.
            await Backend.OperateAsync(database =>
                Array.ForEach(writes, write => database.Write(Node(write.Keys).Path, DataJson.Parse(write.Json))));

            Assert.Equal(model.ToString(), await Node([]).JsonAsync());
            foreach (var ((path, selection), events) in queries.Zip(heard))
            {
                var window = Window(model.At(path), selection);
                Assert.Equal(string.Join(' ', window.Select(child => child.Key)), await Build(Node(path), selection).KeysAsync());
                Assert.Equal(Events(Window(before.At(path), selection), window), events);
                // The listener goes on adding to this same list, so it is emptied to hold only the
                // next step's events.
                events.Clear();
            }

            // A value that changes and returns within one step, such as 1, 2, 1, is not expected
            // to be heard.
            if (!before["a"]["sc"].Equals(model["a"]["sc"]))
            {
                expectedValues.Add(model["a"]["sc"].ToString());
            }
        }

        Assert.Equal(expectedValues, values);
        listeners.ForEach(owner => owner.Dispose());
    }
}
