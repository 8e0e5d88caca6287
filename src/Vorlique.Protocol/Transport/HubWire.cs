using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>What both ends of a SignalR connection agree on: arrays of requests go up, arrays of messages come down.</summary>
public static class HubWire
{
    public const string Route = "/game";
    public const string Requests = "Requests";
    public const string Messages = "Messages";

    /// <summary>Room for the largest write after its quotes have been escaped.</summary>
    public const int MaxFrameBytes = 2 * Limits.WriteLength;

    public static JsonSerializerOptions Json { get; } = new(JsonSerializerDefaults.Web)
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
    };
}
