namespace Vorlique.Protocol;

/// <summary>Judges a text that other players will read, such as a chat message or a club's name.</summary>
/// <param name="fieldLimit">The character limit of the field it is typed in. One character more still passes.</param>
public sealed class MessageFilter(string allowedCharacters, int minimumCharacters, int fieldLimit)
{
    private readonly HashSet<string> bannedWords = [.. WordLists.OffensiveWords()];
    private readonly string[] bannedSnippets = WordLists.BannedSnippets();

    /// <param name="checksLength">False for a text that is about to be shown, and for whatever a moderator writes.</param>
    public InputRejectionReason InputIsSafe(string input, bool checksLength = true) => input.ToLowerInvariant() switch
    {
        var text when checksLength && text.Length > fieldLimit + 1 => InputRejectionReason.TooLong,
        var text when checksLength && text.Length < minimumCharacters => InputRejectionReason.TooShort,
        var text when !text.All(allowedCharacters.Contains) => InputRejectionReason.InvalidCharacters,
        var text when text.ContainsAny(bannedSnippets) => InputRejectionReason.WebLink,
        var text when text.Split(' ').Any(bannedWords.Contains) => InputRejectionReason.Profanity,
        _ => InputRejectionReason.None,
    };
}
