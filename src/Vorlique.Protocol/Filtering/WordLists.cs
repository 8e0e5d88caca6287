namespace Vorlique.Protocol;

/// <summary>What players may not write, in lower case: the lists of content/social, which are built in.</summary>
public static class WordLists
{
    public static string[] OffensiveWords() => Read("OffensiveWords");

    public static string[] BannedSnippets() => Read("BannedSnippets");

    public static bool ContainsAny(this string text, string[] entries) =>
        entries.Any(entry => text.Contains(entry, StringComparison.Ordinal));

    private static string[] Read(string list)
    {
        using var file = new StreamReader(typeof(WordLists).Assembly.GetManifestResourceStream(list)!);
        return file.ReadToEnd().TrimEnd('\r', '\n').ToLowerInvariant().Split(", ", StringSplitOptions.RemoveEmptyEntries);
    }
}
