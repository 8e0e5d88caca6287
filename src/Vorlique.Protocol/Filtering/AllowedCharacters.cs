namespace Vorlique.Protocol;

/// <summary>The characters that each kind of text may hold once it is in lower case.</summary>
public static class AllowedCharacters
{
    public const string Username = Letters + AccentedLetters;
    public const string ClubName = Letters + Digits + "‘'";
    public const string Chat = Letters + AccentedLetters + Digits + Punctuation;

    private const string Letters = "abcdefghijklmnopqrstuvwxyz ";
    private const string AccentedLetters = "ąčęėįšųūž";
    private const string Digits = "0123456789";
    private const string Punctuation = """.,!&?+-_*/\'()[];:|{}%$#@=<>"‘€""";
}
