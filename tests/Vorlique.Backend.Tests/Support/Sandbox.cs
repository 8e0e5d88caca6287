namespace Vorlique.Backend.Tests;

/// <summary>A corner of the database that anyone may read and write, for testing the database apart from the game's rules.</summary>
public sealed class Sandbox(params Trigger[] triggers) : Feature
{
    public const string Root = "Chat/sandbox";

    private static readonly Selection[] AnySelection =
    [
        new(StartAt: ""), new(StartAt: "", Limit: 1000), new(StartAt: "", Limit: 1000, FromEnd: true),
        new("sc"), new("sc", Limit: 1000), new("sc", Limit: 1000, FromEnd: true), new("unindexed"),
    ];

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
