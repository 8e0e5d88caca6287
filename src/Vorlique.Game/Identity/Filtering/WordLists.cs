namespace Vorlique.Game.Identity;

/// <summary>What players may not write, in lower case. A missing list counts as empty.</summary>
internal static class WordLists
{
    public static string[] OffensiveWords() => Read("social/OffensiveWords.txt");

    public static string[] BannedSnippets() => Read("social/BannedSnippets.txt");

    public static bool ContainsAny(this string text, string[] entries) =>
        entries.Any(entry => text.Contains(entry, StringComparison.Ordinal));

    private static string[] Read(string path) => Content.Exists(path)
        ? Content.ReadText(path).TrimEnd('\r', '\n').ToLowerInvariant().Split(", ", StringSplitOptions.RemoveEmptyEntries)
        : [];
}
