using System.Globalization;

namespace Vorlique.Services.Telemetry;

/// <summary>One call made to an analytics, attribution, ad-quality or social-network service.</summary>
public sealed record RecordedCall(string Service, string Name, IReadOnlyList<(string Key, string? Value)> Arguments)
{
    public override string ToString() => $"{Name}({string.Join(", ", Arguments.Select(pair => $"{pair.Key}={pair.Value}"))})";
}

/// <summary>Keeps the latest calls to the reporting services in memory. Nothing in it leaves the machine.</summary>
public static class LocalLog
{
    public const int Capacity = 500;

    private static readonly Queue<RecordedCall> Recorded = new();

    /// <summary>The calls still kept, oldest first.</summary>
    public static IReadOnlyCollection<RecordedCall> Calls => Recorded;

    public static void Record(string service, string name, params IEnumerable<(string Key, object? Value)> arguments)
    {
        if (Recorded.Count == Capacity)
        {
            Recorded.Dequeue();
        }

        Recorded.Enqueue(new RecordedCall(service, name, [.. arguments.Select(pair => (pair.Key, AsText(pair.Value)))]));
    }

    /// <summary>Records a call whose arguments have no names, each under its position.</summary>
    public static void RecordCall(string service, string name, object[] arguments) =>
        Record(service, name, arguments.Select((value, index) => ($"{index}", (object?)value)));

    public static IEnumerable<RecordedCall> Of(string service) => Recorded.Where(call => call.Service == service);

    private static string? AsText(object? value) => value is null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);
}
