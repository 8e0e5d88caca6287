using System.Text.RegularExpressions;

namespace Vorlique.Engine;

/// <summary>Where a caret stops when it goes by words. A run of punctuation or of emoji counts as a word of its own.</summary>
internal static partial class WordStops
{
    public static int Before(string text, int index) => In(text).LastOrDefault(word => word.From < index).From;

    public static int After(string text, int index) => In(text).FirstOrDefault(word => word.To > index, (0, To: text.Length)).To;

    /// <summary>The word that an index touches, letters before punctuation; between words, nothing.</summary>
    public static (int From, int To) Around(string text, int index) => In(text)
        .Where(word => word.From <= index && index <= word.To)
        .OrderBy(word => !char.IsLetterOrDigit(text, word.From))
        .FirstOrDefault((index, index));

    private static IEnumerable<(int From, int To)> In(string text) =>
        Word().Matches(text).Select(match => (match.Index, match.Index + match.Length));

    // Marks are word characters, but those that follow a symbol are part of it.
    [GeneratedRegex(@"\w+(?:['’]\w+)*|(?:[^\w\s]\p{M}*)+")]
    private static partial Regex Word();
}
