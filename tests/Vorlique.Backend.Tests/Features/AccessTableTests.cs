namespace Vorlique.Backend.Tests;

/// <summary>What holds for the rows of every feature's access table, so that the next row cannot forget it.</summary>
public sealed class AccessTableTests
{
    private static readonly List<Feature> Features = [.. Feature.BuiltIn()];
    private static readonly List<Rule> Rules = [.. Features.SelectMany(feature => feature.Rules)];
    private static readonly List<Rule> Writes = Rules.FindAll(rule => rule.Write is not null);

    [Fact]
    public void EveryWriteThatMakesWorkForOthersHasThePaceOfATappingPersonAtMost()
    {
        List<PathPattern> heard =
        [
            .. Rules.Where(rule => (rule.Listen ?? rule.Follow) is not null).Select(rule => rule.Nodes),
            .. Features.SelectMany(feature => feature.Triggers).Select(trigger => trigger.Nodes),
        ];
        Assert.Empty(Writes
            .Where(rule => rule.Pace is not { Burst: <= 100, PerSecond: <= 1 } && heard.Exists(nodes => Meet(nodes, rule.Nodes)))
            .Select(rule => $"{rule.Nodes}"));
    }

    [Fact]
    public void EveryListThatAClientAddsToHasACapOrItsEntriesAnEnd() => Assert.Empty(Writes
        .Where(rule => $"{rule.Nodes}".EndsWith('}') && rule is { MaxSiblings: null, End: null })
        .Select(rule => $"{rule.Nodes}"));

    /// <summary>Whether some node of one family may be, contain or lie in one of the other.</summary>
    private static bool Meet(PathPattern one, PathPattern other) => $"{one}".Split('/').Zip($"{other}".Split('/')).All(keys =>
        keys.First == keys.Second || new[] { keys.First, keys.Second }.Any(key => key[0] == '{' && key != "{mode}"));
}
