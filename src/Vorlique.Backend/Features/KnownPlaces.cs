using System.Globalization;
using System.Text.Json;

namespace Vorlique.Backend;

/// <summary>The cities and competitions that there are: those of the game's content, and any whose node an operator has made.</summary>
internal static class KnownPlaces
{
    private const string ResourcePrefix = "competitions.";

    private static readonly Lazy<(HashSet<string> Cities, Dictionary<string, long> Competitions)> InContent = new(() =>
    {
        var files = typeof(KnownPlaces).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(ResourcePrefix, StringComparison.Ordinal))
            .Select(Read)
            .ToList();
        var competitions = files.SelectMany(city => city.GetProperty("competitions").EnumerateArray());
        return (
            [.. files.Select(city => IdOf(city, "city"))],
            competitions.ToDictionary(competition => IdOf(competition, "serverID"), DurationOf));
    });

    /// <param name="client">Asks for a path with {mode} and {competition} in its pattern.</param>
    public static bool HaveCompetition(Access client) => InContent.Value.Competitions.ContainsKey(client["competition"])
        || client.Database.Exists(NodePath.Parse($"Default/{client["mode"]}/Comps/{client["competition"]}"));

    /// <summary>How many milliseconds a duel takes, as far as the content says.</summary>
    /// <param name="client">Asks for a path with {competition} in its pattern.</param>
    public static long DurationOf(Access client) => InContent.Value.Competitions.GetValueOrDefault(client["competition"]);

    /// <param name="client">Asks for a path with {mode} and {city} in its pattern.</param>
    public static bool HaveCity(Access client) => InContent.Value.Cities.Contains(client["city"])
        || client.Database.Exists(NodePath.Parse($"Chat/{client["mode"]}/Cities/{client["city"]}"));

    private static JsonElement Read(string resource)
    {
        using var file = typeof(KnownPlaces).Assembly.GetManifestResourceStream(resource)!;
        using var city = JsonDocument.Parse(file, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return city.RootElement.Clone();
    }

    private static long DurationOf(JsonElement competition) =>
        (long)TimeSpan.Parse(competition.GetProperty("duration").GetString()!, CultureInfo.InvariantCulture).TotalMilliseconds;

    private static string IdOf(JsonElement item, string field) => item.GetProperty(field).GetRawText();
}
