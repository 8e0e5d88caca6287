/*
 * Prepares player options for tests of the publisher's configuration and services, and reads back
 * the calls logged for a service. Configured lays the properties of a JSON object over the
 * built-in settings and writes the result to the data folder before the game starts; settings that
 * are not named keep their built-in values.
 */
using System.Text.Json.Nodes;
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

internal static class PublisherSetup
{
    /// <summary>A player whose cached configuration is the built-in one with some settings replaced.</summary>
    public static PlayerOptions Configured(string settings, string country = "CA") => new()
    {
        BeforeStart = () =>
        {
            var document = JsonNode.Parse(Content.ReadText("publisher/app_config.android.json"))!;
            document["info"]!["country"] = country;
            foreach (var (name, value) in JsonNode.Parse(settings)!.AsObject())
            {
                // A JsonNode can have only one parent, so the value is cloned before it joins this
                // document. A JSON null stays null.
                document["settings"]![name] = value?.DeepClone();
            }

            File.WriteAllText(Path.Combine(Device.DataFolder, AppConfig.CONFIG_FILE_NAME_JSON), document.ToJsonString());
        },
    };

    /// <summary>A player whose build has a password for the debug console.</summary>
    public static PlayerOptions Tester(PlayerOptions? options = null) =>
        (options ?? new()) with { Settings = ConsoleAccess.Settings.Concat(options?.Settings ?? []).ToDictionary() };

    public static string[] Recorded(this Player player, string service) =>
        player.Get(() => LocalLog.Of(service).Select(call => call.ToString()).ToArray());
}
