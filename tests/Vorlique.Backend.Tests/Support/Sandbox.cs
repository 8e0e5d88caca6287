namespace Vorlique.Backend.Tests;

/// <summary>A corner of the database that anyone may read and write, for testing the database apart from the game's rules.</summary>
public sealed class Sandbox(params Trigger[] triggers) : Feature
{
    public const string Root = "Chat/sandbox";

    public override IEnumerable<Rule> Rules => Enumerable.Range(0, 5)
        .Select(depth => new Rule(Root + string.Concat(Enumerable.Repeat("/{key}", depth)), Read: _ => true, Write: _ => true));

    public override IEnumerable<ChildIndex> Indexes => [new(Root, "sc"), new($"{Root}/{{list}}", "sc")];

    public override IEnumerable<PathPattern> Followed => [Root];

    public override IEnumerable<Trigger> Triggers => triggers;
}
