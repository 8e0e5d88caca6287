using System.Text.RegularExpressions;
using Vorlique.Services.Telemetry;
using Vorlique.Services.Web;

namespace Vorlique.Game.Publisher;

/// <summary>What the publisher's report senders share.</summary>
internal static partial class Reports
{
    [GeneratedRegex("(?<=[?&]ad_key=)[^&]*")]
    private static partial Regex AdKey { get; }

    /// <summary>An address as a log may show it.</summary>
    public static string Masked(string url) => AdKey.Replace(url, key => Secrets.Mask(key.Value));

    /// <summary>Sends one request and never retries; a failure is only logged.</summary>
    public static async Task SendAsync(string url)
    {
        if (await WebRequests.GetAsync(url) is { Succeeded: false } answer)
        {
            Log.Warning($"Error while requesting url: {Masked(url)} with error: {answer.Error}");
        }
    }

    /// <summary>This install's number from 0 to 1, drawn once. It reports while the number is within the configured fraction.</summary>
    public static double TrackAmount(string key, string sender)
    {
        if (!SavedData.HasKey(key))
        {
            SavedData.SetDouble(key, Dice.Source.NextDouble());
            Log.Info($"Initializing {sender} with track amount {SavedData.GetString(key, null)}");
        }

        return SavedData.GetDouble(key);
    }
}
