using System.Text.Json.Nodes;
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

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
                document["settings"]![name] = value?.DeepClone();
            }

            File.WriteAllText(Path.Combine(Device.DataFolder, AppConfig.CONFIG_FILE_NAME_JSON), document.ToJsonString());
        },
    };

    /// <summary>Runs frames slowly until the condition holds, so that a real socket or worker is not outrun by the fake clock.</summary>
    public static void UntilInRealTime(this Player player, Func<bool> condition)
    {
        for (var step = 0; step < 1000 && !player.Get(condition); step++)
        {
            Thread.Sleep(20);
            player.Wait(0.01);
        }

        Assert.True(player.Get(condition));
    }

    public static string[] Recorded(this Player player, string service) =>
        player.Get(() => LocalLog.Of(service).Select(call => call.ToString()).ToArray());
}
