using Vorlique.Game.Ads;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>How far advertising has started, the privacy flags, the last completed ad, and one row for each ad unit.</summary>
public sealed class ContentAds(DebugConsole console) : Component
{
    private Node rows = null!;
    private Node statusRow = null!;
    private Label status = null!;
    private Label privacy = null!;
    private Label lastAd = null!;

    /// <summary>Null once there are units to list.</summary>
    private static string? Status => (AppConfig.state, AdServices.state) switch
    {
        (AppConfig.STATE_LOADING, _) => "Loading AppConfig...",
        (AppConfig.STATE_FAILED, _) => "Failed to load AppConfig.",
        (AppConfig.STATE_DISABLED, _) => "AppConfig is disabled.",
        (_, AdServices.STATE_ENABLED) => null,
        (_, AdServices.STATE_DISABLED) => "Ad services are disabled.",
        _ => "Loading ad services",
    };

    public static Node Build(DebugConsole console)
    {
        var tab = new ContentAds(console);
        return Kit.Column(12,
                ConsoleKit.Strip(
                    ConsoleKit.Text(out tab.privacy).Flexible(), Kit.QuietButton("Enable Ads", AdServices.ReadAppConfigAgain).Compact()),
                ConsoleKit.Strip(ConsoleKit.Text(out tab.lastAd).Flexible()),
                ConsoleKit.List(out tab.rows, ConsoleKit.Strip(ConsoleKit.Text(out tab.status)).As(out tab.statusRow)).Flexible())
            .With(tab);
    }

    protected override void OnFrame()
    {
        privacy.Text = $"Age over kids protection limit: {AdServices.age_over_kids_protection_limit}\n"
            + $"Consent to collect data: {AdServices.consent_to_collect_data}";
        lastAd.Text = console.last_ad_info.TrimEnd();
        lastAd.Node.Parent!.Active = lastAd.Text != "";
        if (!statusRow.Exists())
        {
            return;
        }

        if (Status is { } text)
        {
            status.Text = text;
        }
        else
        {
            statusRow.Destroy();
            rows.Holding(AdServices.unique_ads.Select(AdServiceData.Build));
        }
    }
}
