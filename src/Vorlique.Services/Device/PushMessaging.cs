/*
 * Keeps one token and a list of topics in a JSON file that is read again at each use, so no state
 * lives in memory.
 */
namespace Vorlique.Services;

/// <summary>The push-messaging service. A desktop receives no messages; its token and topics are recorded in the data folder.</summary>
public static class PushMessaging
{
    private const string FileName = "push.json";

    public static IReadOnlyList<string> Topics => Stored.Topics;

    private static Registration Stored => DeviceFiles.Read<Registration>(FileName);

    /// <summary>
    /// The first call makes the token and stores it; later calls find it in the file.
    /// </summary>
    public static string GetToken() =>
        Stored.Token ?? DeviceFiles.Change<Registration>(FileName, stored => stored.Token = Guid.NewGuid().ToString("N")).Token!;

    public static void Subscribe(params IEnumerable<string> topics)
    {
        // Topics already stored are dropped, and with nothing new the file is not rewritten.
        if (topics.Except(Topics).ToList() is { Count: > 0 } added)
        {
            DeviceFiles.Change<Registration>(FileName, registration => registration.Topics.AddRange(added));
        }
    }

    private sealed class Registration
    {
        public string? Token { get; set; }

        public List<string> Topics { get; set; } = [];
    }
}
