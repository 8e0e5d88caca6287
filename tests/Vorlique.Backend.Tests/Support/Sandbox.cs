/*
 * Opens Chat/sandbox and four levels of keys below it to every client, signed in or not, and
 * passes on the triggers a test supplies.
 */
namespace Vorlique.Backend.Tests;

/// <summary>A corner of the database that anyone may read and write, for testing the database apart from the game's rules.</summary>
public sealed class Sandbox(params Trigger[] triggers) : Feature
{
    public const string Root = "Chat/sandbox";

    /// <summary>
    /// Three selections without a limit and 7 limits × 2 orders × 2 ends = 28 with one.
    /// </summary>
    private static readonly Selection[] AnySelection =
    [
        new(StartAt: ""), new("sc"), new("unindexed"),
        .. from limit in new[] { 1, 2, 3, 4, 5, 10, 1000 }
           from order in new Selection[] { new(StartAt: ""), new("sc") }
           from fromEnd in new[] { false, true }
           select order with { Limit = limit, FromEnd = fromEnd },
    ];

    /// <summary>
    /// Depth 0 is the root itself and the only level that can be followed; a write five levels down
    /// matches no rule here.
    /// </summary>
    public override IEnumerable<Rule> Rules => Enumerable.Range(0, 5).Select(depth =>
        new Rule(
            Root + string.Concat(Enumerable.Repeat("/{key}", depth)),
            Listen: _ => true,
            Follow: depth == 0 ? _ => true : null,
            Write: _ => true)
        {
            Selections = AnySelection,
            Pace = null,
        });

    public override IEnumerable<ChildIndex> Indexes => [new(Root, "sc"), new($"{Root}/{{list}}", "sc")];

    public override IEnumerable<Trigger> Triggers => triggers;
}
