using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Server;

/// <summary>One frame of requests. One that cannot be read stays in its place, so that the backend refuses it in its turn.</summary>
[JsonConverter(typeof(Reader))]
internal sealed class RequestBatch
{
    public List<Request> Requests { get; } = [];

    private sealed record Malformed : Request;

    private sealed class Reader : JsonConverter<RequestBatch>
    {
        public override bool HandleNull => true;

        public override RequestBatch Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var batch = new RequestBatch();
            using var frame = JsonDocument.ParseValue(ref reader);
            var items = frame.RootElement;
            batch.Requests.AddRange(items.ValueKind == JsonValueKind.Array && items.GetArrayLength() <= HubWire.MaxBatch
                ? items.EnumerateArray().Select(item => ReadRequest(item, options))
                : [new Malformed()]);
            return batch;
        }

        public override void Write(Utf8JsonWriter writer, RequestBatch value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Requests travel from the client only.");

        private static Request ReadRequest(JsonElement item, JsonSerializerOptions options)
        {
            if (item.ValueKind != JsonValueKind.Object)
            {
                return new Malformed();
            }

            try
            {
                return item.Deserialize<Request>(options)!;
            }
            catch (Exception error) when (error is JsonException or NotSupportedException or InvalidOperationException)
            {
                var hasId = item.TryGetProperty("id", out var id) && id.ValueKind == JsonValueKind.Number;
                return new Malformed { Id = hasId && id.TryGetInt64(out var number) ? number : 0 };
            }
        }
    }
}
