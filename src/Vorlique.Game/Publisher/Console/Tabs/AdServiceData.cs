using System.Globalization;
using Vorlique.Game.Ads;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>One ad unit's row: its load budget, and a button that tells its state and shows it.</summary>
public sealed class AdServiceData(AdData ad) : Component
{
    private const string Unlimited = "unlimited";

    private Label title = null!;
    private StatePill button = null!;

    public static Node Build(AdData ad)
    {
        var row = new AdServiceData(ad);
        return ConsoleKit.Strip(
                ConsoleKit.Text(out row.title, TitleOf(ad)).Flexible(),
                StatePill.Build($"Show-{ad.ad_network_id}-{ad.type}", () => AdServices.ShowUnit(ad), out row.button))
            .With(row);
    }

    protected override void OnFrame()
    {
        title.Text = TitleOf(ad);
        var (word, fill, ink) = ad.state switch
        {
            AdData.STATE_LOADED => ("Loaded", Theme.DeepMint, Theme.White),
            AdData.STATE_LOADING => ("Loading", Theme.Gold, Theme.Ink),
            _ => ("Empty", Theme.White, Theme.Ink),
        };
        button.Show(word, fill, ink);
    }

    private static string TitleOf(AdData ad)
    {
        var most = ad.max_attempts < 0 ? Unlimited : $"{ad.max_attempts}";
        var left = ad.max_attempts < 0 ? Unlimited : $"{ad.max_attempts - Math.Max(0, ad.attempt)}";
        var next = ad.state != AdData.STATE_EMPTY ? "0.00s"
            : ad.CanLoadAd() ? string.Create(CultureInfo.InvariantCulture, $"{ad.preload_timeout:0.##}s")
            : "next session";
        return $"{ad.ad_service?.title}, type: {ad.type}, max load attempts: {most}, loads left: {left}, next load: {next}.";
    }
}
