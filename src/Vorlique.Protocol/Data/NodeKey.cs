using System.Buffers;
using System.Globalization;
using System.Text;

namespace Vorlique.Protocol;

/// <summary>What a child may be called, and the order of children: whole numbers by value, then texts by code point.</summary>
public static class NodeKey
{
    public const int MaxIndexDigits = 18;

    private const int GeneratedLength = 27;

    private static readonly SearchValues<char> Reserved = SearchValues.Create("/.$#[]");

    public static IComparer<string> Order { get; } = Comparer<string>.Create(Compare);

    public static bool IsLegal(string? key) =>
        key is { Length: > 0 and <= Limits.KeyLength } && !key.ContainsAny(Reserved) && IsPlain(key);

    /// <summary>True for a whole number in its shortest form, such as "0" or "42" but not "042".</summary>
    public static bool IsIndex(string key) =>
        key.Length is > 0 and <= MaxIndexDigits && !key.ContainsAnyExceptInRange('0', '9') && (key[0] != '0' || key.Length == 1);

    /// <summary>True for the unique keys that a game makes: a "k", the time and a random part.</summary>
    public static bool IsGenerated(string key) =>
        key.Length == GeneratedLength && key[0] == 'k' && key.Skip(1).All(char.IsAsciiHexDigitLower);

    public static string Of(long index) => index.ToString(CultureInfo.InvariantCulture);

    public static int Compare(string left, string right) => (IsIndex(left), IsIndex(right)) switch
    {
        (true, true) when left.Length != right.Length => left.Length - right.Length,
        (true, false) => -1,
        (false, true) => 1,
        _ => CompareText(left, right),
    };

    /// <summary>Compares by code point, as storage does; an ordinal comparison would misplace surrogate pairs.</summary>
    public static int CompareText(string left, string right)
    {
        var common = left.AsSpan().CommonPrefixLength(right);
        return common == left.Length || common == right.Length ? left.Length - right.Length : Weight(left[common]) - Weight(right[common]);

        static int Weight(char unit) => char.IsSurrogate(unit) ? unit + 0x10000 : unit;
    }

    private static bool IsPlain(ReadOnlySpan<char> text)
    {
        while (!text.IsEmpty)
        {
            if (Rune.DecodeFromUtf16(text, out var rune, out var length) != OperationStatus.Done || Rune.IsControl(rune))
            {
                return false;
            }

            text = text[length..];
        }

        return true;
    }
}
