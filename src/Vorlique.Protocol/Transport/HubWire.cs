using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Channels;

namespace Vorlique.Protocol;

/// <summary>What both ends of a SignalR connection agree on: arrays of requests go up, arrays of messages come down.</summary>
public static class HubWire
{
    public const string Route = "/game";
    public const string Requests = "Requests";
    public const string Messages = "Messages";

    /// <summary>Room for the largest write with its escapes, and the small requests that share its frame.</summary>
    public const int MaxFrameBytes = Limits.WriteLength + Limits.WriteLength / 4;

    public const int MaxBatch = 256;

    private const int FullBatchLength = 64 * 1024;

    /// <summary>How often the server shows that it is alive.</summary>
    public static TimeSpan Heartbeat { get; } = TimeSpan.FromSeconds(5);

    /// <summary>After this long without a sign of life, a client gives the connection up.</summary>
    public static TimeSpan SilenceTimeout { get; } = TimeSpan.FromSeconds(15);

    public static JsonSerializerOptions Json { get; } = new(JsonSerializerDefaults.Web)
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false), new LongTextConverter() },
    };

    /// <summary>Gathers what is waiting in a channel into frames of moderate size, without ever waiting for more.</summary>
    public static async IAsyncEnumerable<T[]> BatchesAsync<T>(ChannelReader<T> channel, Func<T, int> lengthOf)
    {
        var batch = new List<T>();
        while (await channel.WaitToReadAsync().ConfigureAwait(false))
        {
            for (var length = 0; length < FullBatchLength && batch.Count < MaxBatch && channel.TryRead(out var item);)
            {
                batch.Add(item);
                length += lengthOf(item);
            }

            yield return [.. batch];
            batch.Clear();
        }
    }
}
