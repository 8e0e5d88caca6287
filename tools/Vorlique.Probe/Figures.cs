namespace Vorlique.Probe;

/// <summary>Tells the benchmark, on standard output, that a point has been reached and how much memory the process holds there.</summary>
internal static class Figures
{
    /// <summary>How long a window runs on after it is ready, so that its memory includes what it loads late.</summary>
    public const float SettlingSeconds = 2;

    public static void Report(string point) => Console.WriteLine(FormattableString.Invariant($"{point} {Environment.WorkingSet}"));
}
