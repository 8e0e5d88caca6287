using System.Globalization;
using Microsoft.Extensions.Logging;
using Vorlique.Game.Ads;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

public sealed partial class DebugConsole
{
    public LogBook Logs { get; } = new();
    public LogBook Versions { get; } = new();
    public LogBook SdkLogs { get; } = new();

    /// <summary>While false the game's log is dropped; answers to commands still appear.</summary>
    public bool logsActive { get; private set; } = true;

    public string last_ad_info { get; private set; } = "";

    internal static string Timestamp => Clock.Now.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);

    public static void AddSDKVersion(IEnumerable<PackageVersion>? records)
    {
        if (records is not null)
        {
            Live.Versions.Add(new LogLine(string.Concat(records.Select(record => $"{record}\n"))));
        }
    }

    public void UpdateLastAdInfo(string adNetwork, string adType, bool rewardGiven) =>
        last_ad_info = $"Last completed ad info:\nAd network: {adNetwork}\nAd type: {adType}\nReward given: {rewardGiven}\n";

    private void HandleLog(LogMessage message)
    {
        if (logsActive)
        {
            var trace = message.Error is null ? "" : $"{message.Error}\n";
            Logs.Add(new LogLine($"{message.Text}\n{trace}{Scenes.ActiveName}\n{Timestamp}\n", message.Level));
        }
    }

    private Node BuildLogsTab()
    {
        Label caption = null!;
        var pause = Kit.QuietButton("Pause Logs", ChangePauseState).Bind(out caption);
        return ContentText.Build(Logs, ConsoleKit.Toolbar([pause, .. ExportButtons(CollectLogs, "_logs")]));

        void ChangePauseState()
        {
            logsActive = !logsActive;
            caption.Text = logsActive ? "Pause Logs" : "Continue Logs";
        }
    }

    private Node BuildSdkLogsTab() => ContentText.Build(
        SdkLogs,
        Kit.Column(
            ConsoleKit.Toolbar(ExportButtons(() => SdkLogs.Text, "_sdk_logs")),
            Kit.Caption("Shows the services that are enabled under SDK Debugging.")),
        refill: DrainSdkLog);

    private void DrainSdkLog()
    {
        foreach (var (service, message) in Enumerable.Reverse(SDKDebug.logQueue))
        {
            SdkLogs.Add(new LogLine($"{message}\n{Timestamp}\n") { Service = service });
        }

        SDKDebug.logQueue.Clear();
    }

    private string CollectLogs()
    {
        if (AppConfig.settings is { } settings)
        {
            Note($"AppConfig.settings.ads_enabled: {settings.ads_enabled}");
            Note($"AppConfig.settings.rewarded_ads_enabled: {settings.rewarded_ads_enabled}");
            Note($"AppConfig.settings.interstitial_ads_enabled: {settings.interstitial_ads_enabled}");
        }

        Note($"AdServices.state: {AdServices.state}");
        return Versions.Text + Logs.Text;

        void Note(string text) => HandleLog(new LogMessage(LogLevel.Information, text, null));
    }

    private static Node[] ExportButtons(Func<string> collect, string fileSuffix) =>
        [Kit.QuietButton("Copy Logs", () => CopyLogs(collect())), Kit.QuietButton("Save Logs", () => SaveLogs(collect(), fileSuffix))];

    private static void CopyLogs(string text)
    {
        Device.Clipboard = text;
        Log.Info("Logs were coppied");
    }

    private static void SaveLogs(string text, string suffix)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"_{SystemUtils.GetBundleID()}_{Clock.Now:HH-mm}{suffix}.txt");
        var path = Path.GetFullPath(name, Path.GetFullPath(Device.DataFolder));
        FileWrapper.WriteFileAsync(path, text, code =>
        {
            if (code == FileTaskCode.Success)
            {
                Log.Info($"Logs were saved in: {path}");
            }
            else
            {
                Log.Warning($"Logs could not be saved in: {path}");
            }
        });
    }
}
