using System.Text.Json;

namespace Vorlique.Backend;

/// <summary>The competitions that can be entered: those of the game's content, and any whose node an operator has made.</summary>
internal static class KnownCompetitions
{
    private const string ResourcePrefix = "competitions.";

    private static readonly Lazy<HashSet<string>> InContent = new(() =>
    [
        .. typeof(KnownCompetitions).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(ResourcePrefix, StringComparison.Ordinal))
            .SelectMany(ServerIdsIn),
    ]);

    /// <param name="client">Asks for a path with {mode} and {competition} in its pattern.</param>
    public static bool Include(Access client) =>
        InContent.Value.Contains(client["competition"])
        || client.Database.Exists(NodePath.Parse($"Default/{client["mode"]}/Comps/{client["competition"]}"));

    private static List<string> ServerIdsIn(string resource)
    {
        using var file = typeof(KnownCompetitions).Assembly.GetManifestResourceStream(resource)!;
        using var city = JsonDocument.Parse(file, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return [.. city.RootElement.GetProperty("competitions").EnumerateArray().Select(item => item.GetProperty("serverID").GetRawText())];
    }
}
