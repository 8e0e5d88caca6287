using System.Globalization;
using Vorlique.Game.Ads;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>The timers of forced advertisements and this run's show counters.</summary>
public sealed class ContentStats : Component
{
    private readonly List<(Label Label, string Name, Func<object> Read)> stats = [];

    public static Node Build()
    {
        var tab = new ContentStats();
        return ConsoleKit.List(
                out _,
                tab.BuildRow("Forced Ads Timeout", () => Remaining(AdServices.forced_ads_timeout)),
                tab.BuildRow("Forced Ads Branch End Timeout", () => Remaining(AdServices.forced_location_branch_end_timeout)),
                tab.BuildRow("Interstitials Shown", () => AdServices.interstitials_shown),
                tab.BuildRow("Interstitial Videos Shown", () => AdServices.interstitial_videos_shown),
                tab.BuildRow("Rewarded Videos Shown", () => AdServices.rewarded_videos_shown),
                tab.BuildRow("Total Ads Shown", () => AdServices.total_shown))
            .With(tab);
    }

    protected override void OnFrame()
    {
        if (AppConfig.state == AppConfig.STATE_LOADED && AdServices.state == AdServices.STATE_ENABLED)
        {
            stats.ForEach(stat => stat.Label.Text = $"{stat.Name}: {stat.Read()}");
        }
    }

    private static string Remaining(double seconds) =>
        seconds > 0 ? seconds.ToString(".##", CultureInfo.InvariantCulture) : "Ready To Show";

    private Node BuildRow(string name, Func<object> read)
    {
        var row = ConsoleKit.Strip(ConsoleKit.Text(out var label, $"{name}: AdServices Not Initialized").Restyled(Theme.Label).Flexible());
        stats.Add((label, name, read));
        return row;
    }
}
