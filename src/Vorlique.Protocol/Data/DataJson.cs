/*
 * Converts between JSON text and DataValue trees by two recursions, Read for parsing and Write
 * with WriteBranch for output. Nulls and empty containers vanish on the way in, because
 * DataValue.Branch drops what does not exist. Two reserved keys carry what plain JSON cannot: a
 * server-time placeholder and an array with a gap. HasMoreNodesThan stands apart and measures a
 * text without building a tree.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vorlique.Protocol;

/// <summary>Turns JSON text into a <see cref="DataValue"/> and back.</summary>
public static class DataJson
{
    /// <summary>The server-time placeholder is an object with this one key, which no real child can have.</summary>
    private const string ServerTimeKey = "$now";

    /// <summary>Marks an object that stands for an array with a gap.</summary>
    private const string ArrayKey = "$array";

    /// <exception cref="ArgumentException">The text is not JSON, is nested too deeply or has an illegal key.</exception>
    public static DataValue Parse(string json)
    {
        try
        {
            // A leaf 32 keys down sits inside 32 objects; the extra level lets that leaf be a
            // server-time placeholder, itself an object.
            using var document = JsonDocument.Parse(json, new JsonDocumentOptions { MaxDepth = Limits.Depth + 1 });
            return Read(document.RootElement);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            // InvalidOperationException comes from a string that parses but cannot be decoded,
            // such as a lone escaped surrogate. The ArgumentExceptions that Read throws pass
            // through with their own messages.
            throw new ArgumentException($"The value is not well-formed JSON of at most {Limits.Depth} levels.", error);
        }
    }

    /// <summary>Counts without building anything, and stops at the limit or where the text stops being JSON.</summary>
    public static bool HasMoreNodesThan(int limit, string json)
    {
        // Each node takes at least one character, so a text of 2,500 characters cannot hold more
        // than 2,500 nodes.
        if (json.Length <= limit)
        {
            return false;
        }

        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json));
        var nodes = 0;
        try
        {
            while (nodes <= limit && reader.Read())
            {
                // Counts a container at its start and each plain value once: {"a":[1,2]} has 4
                // nodes. Nulls count too, though Parse drops them.
                nodes += reader.TokenType is JsonTokenType.PropertyName or JsonTokenType.EndObject or JsonTokenType.EndArray ? 0 : 1;
            }

            return nodes > limit;
        }
        catch (JsonException)
        {
            // Parse refuses such a text as well, so false here does not mean that it is
            // acceptable.
            return false;
        }
    }

    public static string Write(DataValue value, bool indented = false) => Write(value, indented, exactly: false);

    /// <summary>Keeps an array with a gap an array, as a listener needs it: a later edit may fill the gap.</summary>
    public static string WriteExactly(DataValue value) => Write(value, indented: false, exactly: true);

    private static string Write(DataValue value, bool indented, bool exactly)
    {
        var buffer = new ArrayBufferWriter<byte>();
        // This encoder leaves <, > and & as they are, so the result needs encoding before it is
        // put into HTML.
        var options = new JsonWriterOptions { Indented = indented, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
        // The writer must be disposed before the buffer is read, as disposing flushes its last
        // bytes.
        using (var writer = new Utf8JsonWriter(buffer, options))
        {
            Write(writer, value, exactly);
        }

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>
    /// The order of the cases matters. Integers are tried first, so large ones keep every digit;
    /// 2.0 fails there and becomes 2 through Number, while 1e400 is infinite as a double and is
    /// refused. The placeholder is tested before ordinary objects, whose key check would reject it.
    /// For both reserved keys only their presence counts, not their value.
    /// </summary>
    private static DataValue Read(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.True or JsonValueKind.False => element.GetBoolean(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number when element.TryGetInt64(out var integer) => integer,
        JsonValueKind.Number when double.IsFinite(element.GetDouble()) => DataValue.Number(element.GetDouble()),
        JsonValueKind.Number => throw new ArgumentException("A number is out of range."),
        JsonValueKind.Array => DataValue.Branch(element.EnumerateArray().Select(ReadItem), isArray: true),
        JsonValueKind.Object when element.GetPropertyCount() == 1 && element.TryGetProperty(ServerTimeKey, out _) => DataValue.ServerTime,
        JsonValueKind.Object => DataValue.Branch(
            element.EnumerateObject().Where(property => !property.NameEquals(ArrayKey)).Select(ReadProperty),
            isArray: element.TryGetProperty(ArrayKey, out _)),
        _ => DataValue.Missing,
    };

    /// <summary>
    /// The index is taken before nulls are dropped, so [1,null,3] keeps the keys 0 and 2 and
    /// becomes an array with a gap.
    /// </summary>
    private static KeyValuePair<string, DataValue> ReadItem(JsonElement item, int index) => new(NodeKey.Of(index), Read(item));

    /// <summary>
    /// If a key occurs twice, the last value that exists wins: {"a":1,"a":null} gives 1.
    /// </summary>
    private static KeyValuePair<string, DataValue> ReadProperty(JsonProperty property) => NodeKey.IsLegal(property.Name)
        ? new(property.Name, Read(property.Value))
        : throw new ArgumentException("The value has an illegal key.");

    private static void Write(Utf8JsonWriter writer, DataValue value, bool exactly)
    {
        switch (value)
        {
            case { Leaf: bool flag }:
                writer.WriteBooleanValue(flag);
                break;
            case { Leaf: long integer }:
                writer.WriteNumberValue(integer);
                break;
            case { Leaf: double number }:
                writer.WriteNumberValue(number);
                break;
            case { Leaf: string text }:
                LongTextConverter.Write(writer, text);
                break;
            case { Kind: DataKind.ServerTime }:
                writer.WriteRawValue($$"""{"{{ServerTimeKey}}":true}""");
                break;
            case { Kind: DataKind.Branch }:
                WriteBranch(writer, value, exactly);
                break;
            default:
                // Only a missing root gets here, since no branch holds a missing child.
                writer.WriteNullValue();
                break;
        }
    }

    /// <summary>
    /// Keys 0, 1, 2 end in 2, which is the count less one, so they make an array. Keys 0 and 2 end
    /// in 2 but count two, so they make an object. Last always finds a key, because a branch is
    /// never empty.
    /// </summary>
    private static void WriteBranch(Utf8JsonWriter writer, DataValue branch, bool exactly)
    {
        // Whole-number keys sort first and by value, so the last key tells whether they run from 0 without a gap.
        if (branch.IsArray && branch.Children.Keys.Last() == NodeKey.Of(branch.Children.Count - 1))
        {
            writer.WriteStartArray();
            foreach (var item in branch.Children.Values)
            {
                Write(writer, item, exactly);
            }

            writer.WriteEndArray();
            return;
        }

        writer.WriteStartObject();
        if (exactly && branch.IsArray)
        {
            // Read takes this mark out again and restores IsArray. Without it the gapped array
            // would come back as a plain object, and stay one once the gap is filled.
            writer.WriteBoolean(ArrayKey, true);
        }

        foreach (var (key, child) in branch.Children)
        {
            writer.WritePropertyName(key);
            Write(writer, child, exactly);
        }

        writer.WriteEndObject();
    }
}
