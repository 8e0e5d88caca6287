using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vorlique.Game.Publisher;

public sealed record SavedDataParserPair(string? k, string? v);

/// <summary>The document in a file of <see cref="SavedData"/>.</summary>
public sealed record SavedDataParserPairs(List<SavedDataParserPair?>? pairs)
{
    private const int PaddedLength = 100_000;

    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Format(IEnumerable<KeyValuePair<string, string>> pairs)
    {
        var entries = pairs.Select(pair => $"\n\t\t{{\n\t\t\t\"k\":{Quote(pair.Key)},\n\t\t\t\"v\":{Quote(pair.Value)}\n\t\t}}");
        return $"{{\n\t\"pairs\":[{string.Join(',', entries)}\n\t]\n}}";
    }

    /// <summary>Keeps the file at one size, so that a full disk cannot refuse a store that has grown a little.</summary>
    public static string Pad(string text) => text.Length < PaddedLength ? (text + "\n").PadRight(PaddedLength) : text;

    /// <summary>The complete pairs; of a repeated key the last one counts.</summary>
    public Dictionary<string, string> ToDictionary()
    {
        Dictionary<string, string> map = [];
        foreach (var pair in pairs ?? [])
        {
            if (pair is { k: { } key, v: { } value })
            {
                map[key] = value;
            }
        }

        return map;
    }

    private static string Quote(string text) => JsonSerializer.Serialize(text, Readable);
}
