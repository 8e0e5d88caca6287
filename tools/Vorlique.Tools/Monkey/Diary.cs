using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Tools;

/// <summary>The steps that the monkey has taken, and where they led.</summary>
internal sealed class Diary(TextWriter? tracer, string name)
{
    private const int StepsShown = 25;

    private readonly List<string> steps = [];
    private readonly SortedDictionary<string, int> visits = new(StringComparer.Ordinal);
    private Glance? last;

    /// <summary>All scenes and popups of the game.</summary>
    public string[] Screens { get; set; } = [];

    public IEnumerable<string> Visited => visits.Keys;

    public string LastSteps => string.Join('\n', steps.TakeLast(StepsShown));

    /// <summary>Two runs that took the same steps through the same screens have the same one.</summary>
    public string Fingerprint => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(steps))))[..8];

    public string Summary => $"""
        steps: {steps.Count}, fingerprint {Fingerprint}, tutorial at {last?.Tutorial}
        visited: {string.Join(", ", visits.Select(visit => $"{visit.Key} {visit.Value}"))}
        """;

    public void Saw(Glance glance)
    {
        foreach (var screen in ScreensOf(glance).Except(last is null ? [] : ScreensOf(last)))
        {
            visits[screen] = visits.GetValueOrDefault(screen) + 1;
        }

        last = glance;
    }

    public void Did(string step)
    {
        steps.Add($"{steps.Count + 1,6} {last?.Place}: {step}");
        tracer?.WriteLine($"{name} {steps[^1]}");
    }

    private static string[] ScreensOf(Glance glance) => [glance.Scene, .. glance.Popups];
}
