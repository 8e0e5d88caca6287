namespace Vorlique.Protocol;

/// <summary>Judges a player's name. Unlike in a message, an offensive word counts inside a longer one too.</summary>
public sealed class UsernameFilter
{
    public const int MinimumNameLength = 3;
    public const int MaximumNameLength = 20;

    private readonly string[] bannedWords = WordLists.OffensiveWords();

    public InputRejectionReason InputIsSafe(string input) => input.ToLowerInvariant() switch
    {
        var name when !name.All(AllowedCharacters.Username.Contains) => InputRejectionReason.InvalidCharacters,
        { Length: > MaximumNameLength } => InputRejectionReason.TooLong,
        { Length: < MinimumNameLength } => InputRejectionReason.TooShort,
        var name when name.ContainsAny(bannedWords) => InputRejectionReason.Profanity,
        _ => InputRejectionReason.None,
    };
}
