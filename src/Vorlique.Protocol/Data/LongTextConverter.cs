using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>Writes a long text in pieces. Written at once, a save would borrow buffers of twenty times its size, which then stay.</summary>
internal sealed class LongTextConverter : JsonConverter<string>
{
    private const int PieceLength = 2048;

    public static void Write(Utf8JsonWriter writer, ReadOnlySpan<char> text)
    {
        if (text.Length <= PieceLength)
        {
            writer.WriteStringValue(text);
            return;
        }

        for (; text.Length > PieceLength; text = text[PieceLength..])
        {
            writer.WriteStringValueSegment(text[..PieceLength], isFinalSegment: false);
        }

        writer.WriteStringValueSegment(text, isFinalSegment: true);
    }

    public override string? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetString();

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => Write(writer, value);
}
