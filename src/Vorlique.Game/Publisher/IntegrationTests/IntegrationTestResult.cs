namespace Vorlique.Game.Publisher;

/// <summary>One line of a test's outcome. The first line is its header, with the overall result.</summary>
public sealed record IntegrationTestResult(string text, IntegrationTestResult.Result result)
{
    public enum Result
    {
        Succeeded,
        Failed,
        Warning,
    }

    public static IntegrationTestResult Failure(string text) => new(text, Result.Failed);

    /// <summary>The lines under a header that has the worst of their results.</summary>
    public static List<IntegrationTestResult> Headed(string header, List<IntegrationTestResult> lines) =>
        [new(header, WorstOf(lines)), .. lines];

    public static Result WorstOf(List<IntegrationTestResult> lines) =>
        lines.Exists(line => line.result == Result.Failed) ? Result.Failed
        : lines.Exists(line => line.result == Result.Warning) ? Result.Warning
        : Result.Succeeded;
}
