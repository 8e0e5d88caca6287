/*
 * Carries out calls that arrive as a method name and loose arguments. One switch matches the name
 * together with the number and types of the arguments; a call that fits no case is recorded in the
 * local log and returns null. Stored values and the device id live in one Store, read and changed
 * through DeviceFiles. The device id is not returned but sent as a message, so setEventObjectName
 * has to name the receiver before requestDeviceId is called.
 */
using System.Text.Json;
using Vorlique.Services.Telemetry;

namespace Vorlique.Services.Native;

/// <summary>The publisher's tools library. On a desktop it keeps values and a random device id in a file, and records the rest.</summary>
public sealed class KorvToolsLibrary : INativeLibrary
{
    public const string ClassName = "com.korvessa.tools.NativeBridge";
    public const string Service = "publisher tools";
    public const string FileName = "native-tools.json";
    public const string EventMethod = "OnReceiveNativeEvent";
    public const string DeviceIdEvent = "receivedDeviceAppSetId";

    private string receiver = "";

    public object? Call(string method, params object[] arguments)
    {
        switch (method, arguments)
        {
            // The pattern asks for exactly one string that is not null; any other argument list
            // falls through to the default case and leaves the receiver as it was.
            case ("setEventObjectName", [string name]):
                receiver = name;
                break;
            case ("setValue", [string key, string value]):
                DeviceFiles.Change<Store>(FileName, store => store.Values[key] = value);
                break;
            case ("getValue", [string key, string fallback]):
                return DeviceFiles.Read<Store>(FileName).Values.GetValueOrDefault(key, fallback);
            case ("removeValue", [string key]):
                DeviceFiles.Change<Store>(FileName, store => store.Values.Remove(key));
                break;
            case ("containsDataInPackage", _):
                // A desktop program has no manifest that could declare anything.
                return false;
            case ("requestDeviceId", _):
                // The receiver is read now, though delivery comes on a later frame, so naming
                // another one afterwards does not redirect this message.
                NativeLibraries.Send(receiver, EventMethod, JsonSerializer.Serialize(new { key = DeviceIdEvent, value = DeviceId() }));
                break;
            default:
                LocalLog.RecordCall(Service, method, arguments);
                break;
        }

        return null;
    }

    /// <summary>
    /// Makes the id on first use: only when the stored one is null is a new Guid written, and later
    /// calls read that same one back.
    /// </summary>
    private static string DeviceId() =>
        DeviceFiles.Read<Store>(FileName).DeviceId
        ?? DeviceFiles.Change<Store>(FileName, store => store.DeviceId = Guid.NewGuid().ToString()).DeviceId!;

    private sealed class Store
    {
        public string? DeviceId { get; set; }

        public Dictionary<string, string> Values { get; set; } = [];
    }
}
