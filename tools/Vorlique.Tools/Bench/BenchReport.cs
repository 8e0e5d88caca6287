using System.Text.RegularExpressions;

namespace Vorlique.Tools;

/// <summary>Prints each measured figure beside its limit and remembers whether one was missed.</summary>
/// <param name="only">Matches the parts of the benchmark that are wanted; null wants all.</param>
internal sealed class BenchReport(string? only = null)
{
    private readonly Regex wanted = new(only ?? "", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    public bool Missed { get; private set; }

    public bool Wants(string part) => wanted.IsMatch(part);

    /// <summary>A figure with no limit of its own, such as a floor.</summary>
    public void Note(string what, double value, string unit) => Console.WriteLine(Figure(what, value, unit));

    public void AtMost(string what, double value, double limit, string unit) =>
        Judge(Figure(what, value, unit), $"at most {limit:#,0.##}", value <= limit);

    public void AtLeast(string what, double value, double limit, string unit) =>
        Judge(Figure(what, value, unit), $"at least {limit:#,0.##}", value >= limit);

    private static string Figure(string what, double value, string unit) => $"{what,-56}{value,12:#,0.##} {unit,-8}";

    private void Judge(string figure, string limit, bool holds)
    {
        Missed |= !holds;
        Console.WriteLine($"{figure} {limit,-20} {(holds ? "ok" : "MISSED")}");
    }
}
