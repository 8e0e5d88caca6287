using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.Options;

namespace Vorlique.Services;

/// <summary>The hub's JSON, for talking to a server that anybody may run: whatever no honest one would send ends the connection.</summary>
internal sealed class GuardedProtocol : IHubProtocol
{
    /// <summary>An honest server gives up a client who leaves a quarter of this unread.</summary>
    private const int MaxFrameBytes = 8 * Limits.WriteLength;

    /// <summary>Two for each leaf, and room for the branches around them.</summary>
    private const int MaxTokens = 12 * Limits.LeavesPerRead;

    /// <summary>For any text but a save's, which is read by itself.</summary>
    private const int MaxTextBytes = 4096;

    private readonly JsonHubProtocol json = new(Options.Create(new JsonHubProtocolOptions { PayloadSerializerOptions = HubWire.Json }));

    public string Name => json.Name;

    public int Version => json.Version;

    public TransferFormat TransferFormat => json.TransferFormat;

    public bool IsVersionSupported(int version) => json.IsVersionSupported(version);

    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => json.GetMessageBytes(message);

    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => json.WriteMessage(message, output);

    public bool TryParseMessage(ref ReadOnlySequence<byte> input, IInvocationBinder binder, [NotNullWhen(true)] out HubMessage? message)
    {
        var waiting = input.Length;
        var isWhole = json.TryParseMessage(ref input, binder, out message);
        var frameBytes = waiting - (isWhole ? input.Length : 0);
        return frameBytes <= MaxFrameBytes && IsHonest(message)
            ? isWhole
            : throw new InvalidDataException("The server sent what no honest one would.");
    }

    private static bool IsHonest(HubMessage? frame) => frame switch
    {
        // Replies would pile up for a server that asks for them and does not read them.
        HubInvocationMessage { InvocationId: not null } and not CompletionMessage => false,
        InvocationMessage { Arguments: [Message[] messages] } => messages.All(IsHonest),
        _ => true,
    };

    private static bool IsHonest(Message message) => message switch
    {
        Answer { Token.Length: > MaxTextBytes } or Answer { User.UserId.Length: > MaxTextBytes } => false,
        Refusal { Reason.Length: > MaxTextBytes } or ListenerEnded { Reason.Length: > MaxTextBytes } => false,
        Answer { Json: ['"', ..] } answer => answer.Json.Length <= Limits.WriteLength,
        Answer { Json: not null } answer => IsHonest(answer.Json),
        View view => IsHonest(view.Json),
        Patch patch => patch.Edits.All(edit =>
            edit.Path.Split('/') is { Length: <= Limits.Depth } keys && keys.All(NodeKey.IsLegal) && IsHonest(edit.Json)),
        _ => true,
    };

    private static bool IsHonest(string value)
    {
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(value));
        var tokens = 0;
        while (reader.Read())
        {
            if (++tokens > MaxTokens || reader.ValueSpan.Length > MaxTextBytes)
            {
                return false;
            }
        }

        return true;
    }
}
