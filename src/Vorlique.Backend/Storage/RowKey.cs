using System.Runtime.CompilerServices;

namespace Vorlique.Backend;

/// <summary>
/// A path as a stored text whose plain order is the tree's: every subtree is one range of rows, and children follow in key order.
/// The marks are control characters, which no key holds.
/// </summary>
internal static class RowKey
{
    private const char EndOfKey = '\u0001';
    private const char PastSubtree = '\u0002';
    private const char WholeNumber = '\u0003';

    public static string Of(NodePath path)
    {
        var text = new DefaultInterpolatedStringHandler(0, 0, null, stackalloc char[256]);
        text.AppendFormatted((char)('0' + (int)path.Shard));
        text.AppendFormatted(EndOfKey);
        foreach (var key in path.Keys)
        {
            text.AppendLiteral(Encode(key));
            text.AppendFormatted(EndOfKey);
        }

        return text.ToStringAndClear();
    }

    public static string Child(string parent, string key) => parent + Encode(key) + EndOfKey;

    /// <summary>The first text after all the rows of a subtree.</summary>
    public static string End(string row) => row[..^1] + PastSubtree;

    /// <summary>The rows of the children from an arbitrary text on, and of these the ones beyond a key when going from one end.</summary>
    public static (string From, string To) Children(string parent, string? startAt, bool fromEnd, string? beyond)
    {
        var (from, to) = (startAt is null ? parent : StartAt(parent, startAt), End(parent));
        return beyond is null ? (from, to) : fromEnd ? (from, Child(parent, beyond)) : (End(Child(parent, beyond)), to);
    }

    /// <summary>The key of the child of <paramref name="parent"/> in which a row lies.</summary>
    public static string KeyBelow(string parent, string row)
    {
        var key = row.AsSpan(parent.Length..row.IndexOf(EndOfKey, parent.Length));
        return (key[0] == WholeNumber ? key[2..] : key).ToString();
    }

    /// <summary>The depth of the deepest node that holds both rows; -1 when they are in different shards.</summary>
    public static int CommonDepth(string left, string right) =>
        left.AsSpan(0, left.AsSpan().CommonPrefixLength(right)).Count(EndOfKey) - 1;

    private static string StartAt(string parent, string text)
    {
        // No key goes on with a control character, so the next one that can exist goes on with a space.
        var control = text.AsSpan().IndexOfAnyInRange('\0', '\u001f');
        return parent + (control < 0 ? Encode(text) : text[..control] + ' ');
    }

    private static string Encode(string key) => NodeKey.IsIndex(key) ? $"{WholeNumber}{(char)('a' + key.Length)}{key}" : key;
}
