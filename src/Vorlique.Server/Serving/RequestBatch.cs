using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Server;

/// <summary>
/// One frame of requests. One that cannot be read stays in its place, so that the backend refuses it in its turn, and with it all that
/// follow: no game sends any, and to try each would cost far more than sending them.
/// </summary>
[JsonConverter(typeof(Reader))]
internal sealed class RequestBatch
{
    public List<Request> Requests { get; } = [];

    private sealed record Malformed : Request
    {
        public static Malformed At(JsonElement item) => new()
        {
            Id = item.ValueKind == JsonValueKind.Object && item.TryGetProperty("id", out var id)
                && id.ValueKind == JsonValueKind.Number && id.TryGetInt64(out var number) ? number : 0,
        };
    }

    private sealed class Reader : JsonConverter<RequestBatch>
    {
        public override bool HandleNull => true;

        public override RequestBatch Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var batch = new RequestBatch();
            using var frame = JsonDocument.ParseValue(ref reader);
            var items = frame.RootElement;
            var areRequests = items.ValueKind == JsonValueKind.Array && items.GetArrayLength() <= HubWire.MaxBatch;
            foreach (var item in areRequests ? items.EnumerateArray().ToArray() : [default])
            {
                batch.Requests.Add(batch.Requests is [.., Malformed] ? Malformed.At(item) : ReadRequest(item, options));
            }

            return batch;
        }

        public override void Write(Utf8JsonWriter writer, RequestBatch value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Requests travel from the client only.");

        private static Request ReadRequest(JsonElement item, JsonSerializerOptions options)
        {
            try
            {
                return item.Deserialize<Request>(options) ?? Malformed.At(item);
            }
            catch (Exception error) when (error is JsonException or NotSupportedException or InvalidOperationException)
            {
                return Malformed.At(item);
            }
        }
    }
}
