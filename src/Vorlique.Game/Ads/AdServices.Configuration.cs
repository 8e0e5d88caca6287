/*
 * Sets up advertising from the loaded configuration. ReadAppConfigWhenReady waits for its two
 * conditions, settles the privacy rules, starts the allowed network services, builds the ad
 * locations with their units, and ties the units to the services. The order matters, since the
 * choice of networks depends on the privacy result and the binding needs both services and units.
 * The lists it fills and the state it sets decide what CanShowAd and ShowAd can offer.
 */
using Vorlique.Game.Publisher;
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Ads;

public static partial class AdServices
{
    private static readonly Dictionary<string, List<int>> PreferredNetworks = [];

    /// <summary>The networks that this build can serve, by id. The configuration's other networks are skipped.</summary>
    public static Dictionary<int, Func<AdService>> Networks { get; } = new()
    {
        [AdService.SERVICE_IRONSOURCE] = () => new IronSourceWrapper(new HouseMediation(HouseAdPlayer.PlayAsync)),
        [AdService.SERVICE_KORVADS] = () => new KorvAdsWrapper(),
    };

    public static bool ad_services_initialized { get; private set; }

    private static AppConfigSettings Settings => AppConfig.settings ?? throw new InvalidOperationException("No configuration is applied.");

    /// <summary>
    /// Returns with nothing changed until the configuration is loaded and the social network is
    /// initialized, so an early call does no harm to a later one.
    /// </summary>
    private static void ReadAppConfigWhenReady()
    {
        if (AppConfig.state != AppConfig.STATE_LOADED || !SocialNetwork.IsInitialized)
        {
            return;
        }

        // Set even when ads turn out to be switched off; from here on WaitForPrivacySettings
        // refuses to run.
        ad_services_initialized = true;
        ApplyPrivacyRules();
        state = STATE_DISABLED;
        if (!Settings.ads_enabled)
        {
            return;
        }

        Settings.ad_priorities.ForEach(entry => PreferredNetworks[entry.type] = entry.ad_networks);
        StartServices();
        BuildLocations();
        BindUnitsToServices();
        forced_ads_timeout = Settings.first_ad_delay;
        forced_location_branch_end_timeout = Settings.forced_video_ad_interval;
        // Units without a service are gone by now. If none is left, the state stays disabled.
        if (unique_ads.Count > 0)
        {
            Log.Info("AdServices.ReadAppConfig 3");
            state = STATE_ENABLED;
        }
    }

    private static AdService? ServiceOf(int networkId) => ad_services.Find(service => service.service_id == networkId);

    private static void StartServices()
    {
        foreach (var network in AppConfig.ad_networks.Where(IsAllowed))
        {
            if (ServiceOf(network.ad_network_id) is { } running)
            {
                // A service that already runs gets the new data but no second Init.
                running.SetData(network);
            }
            else if (Networks.TryGetValue(network.ad_network_id, out var create))
            {
                Start(create(), network);
            }
        }
    }

    /// <summary>
    /// A player over the age limit gets just the networks with allow_no_comp; for others, being
    /// enabled is enough.
    /// </summary>
    private static bool IsAllowed(AppConfigAdNetwork network) =>
        network.settings.enabled && (network.settings.allow_no_comp || !age_over_kids_protection_limit);

    private static void Start(AdService service, AppConfigAdNetwork network) =>
        Attempt(service, BrisgardWrapper.LOG_TYPE_ADS_FAILED_INIT, "add", () =>
        {
            service.SetData(network);
            service.Init();
            // Added last, so a service whose SetData or Init throws is never found by ServiceOf
            // and gets no units.
            ad_services.Add(service);
            return true;
        });

    private static void BuildLocations()
    {
        foreach (var configured in AppConfig.ads)
        {
            foreach (var ad in configured.ad.Where(ad => ad.enabled))
            {
                var location = new AdLocation
                {
                    keyword = new AdLocationKeyword(configured.keyword),
                    location_id = configured.location_id,
                    campaign_id = ad.campaign_id,
                    ad_id = ad.ad_id,
                    fill_rate = ad.fill_rate,
                    priority = ad.priority,
                    ad = UnitFor(ad),
                };
                location.ad.UpdateAdLocation(location);
                ad_locations.Add(location);
            }
        }
    }

    /// <summary>
    /// Locations with the same network, key and type share one unit. The first of them also settles
    /// its key_no_comp, which is not compared.
    /// </summary>
    private static AdData UnitFor(AppConfigAd ad)
    {
        var unit = unique_ads.Find(known => known.ad_network_id == ad.ad_network_id && known.key == ad.key && known.type == ad.type);
        if (unit is null)
        {
            unit = new AdData(ad.ad_network_id, ad.key, ad.key_no_comp, ad.type);
            unique_ads.Add(unit);
        }

        return unit;
    }

    private static void BindUnitsToServices()
    {
        foreach (var unit in unique_ads)
        {
            if (ServiceOf(unit.ad_network_id) is { } service)
            {
                unit.SetAdService(service);
                service.ads.Add(unit);
            }
        }

        // Drops units whose network was not allowed, is unknown to this build or failed to start.
        unique_ads.RemoveAll(unit => unit.ad_service is null);
    }
}
