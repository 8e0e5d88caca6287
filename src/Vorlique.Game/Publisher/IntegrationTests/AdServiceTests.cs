/*
 * Checks two ad packages through overrides that the base class's TestIntegration calls.
 * IronSourceTest compares the networks enabled in the integration data with a fixed list of
 * symbols and looks for its keys in the app configuration. KorvAdsTest looks only for its classes
 * and its enabled service.
 */
using Vorlique.Game.Ads;
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

public sealed class IronSourceTest() : IntegrationTest("Iron Source")
{
    private const string Prefix = "ironsource_mediation_";

    /// <summary>
    /// Must stay above Known, which copies it, because static fields are initialised in the order
    /// of the text.
    /// </summary>
    private static readonly string[] Defined = ["admob", "applovin", "engine", "vungle", "inmobi", "facebook"];
    private static readonly string[] Known = [.. Defined, "adcolony", "pangle", "chartboost", "superawesome"];

    /// <summary>
    /// An enabled ironsource_mediation_pangle needs GEN_IRONSOURCE_MEDIATION_PANGLE, which is not
    /// in Defined, so its result is Failed. Arguments outside Known are passed over.
    /// </summary>
    protected override IEnumerable<string> needed_scripting_symbols => integration_data.data
        .Where(entry => entry.enabled && Array.Exists(Known, network => Prefix + network == entry.argument))
        .Select(entry => SymbolOf(entry.argument));

    protected override IEnumerable<string> scripting_define_symbols => Defined.Select(network => SymbolOf(Prefix + network));

    protected override Result CheckIfPackagesWereAdded() => HasClasses("Vorlique.Game.Ads.IronSourceWrapper");

    protected override Result CheckIfConfigsWereLoaded()
    {
        // An entry with an empty first key is skipped; if no entry is left, keys is null and the
        // check fails.
        var keys = AppConfig.ad_networks
            .FirstOrDefault(network => network is { ad_network_id: AdService.SERVICE_IRONSOURCE, settings.key1: not "" })?.settings;
        ListKeys(keys?.key1, keys?.key2, keys?.key3, keys?.key1_no_comp, keys?.key2_no_comp, keys?.key3_no_comp);
        return Holds(keys is not null);
    }

    protected override Result CheckIfPackagesInitialised() => ServesAds(AdService.SERVICE_IRONSOURCE);

    private static string SymbolOf(string argument) => $"GEN_{argument.ToUpperInvariant()}";
}

public sealed class KorvAdsTest() : IntegrationTest("Korv Ads")
{
    protected override Result CheckIfPackagesWereAdded() => HasClasses("Vorlique.Game.Ads.KorvAdsWrapper", "Vorlique.Game.Ads.KorvAds");

    protected override Result CheckIfPackagesInitialised() => ServesAds(AdService.SERVICE_KORVADS);
}
