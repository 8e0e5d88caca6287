using Vorlique.Game.Publisher;

namespace Vorlique.Game.Ads;

/// <summary>An ad service for trying the flow by hand: it is always loaded, and a button decides how each show ends.</summary>
public sealed class TestAdsWrapper() : AdService(SERVICE_TEST_ADS)
{
    public const int TRIES_LIMIT = 5;

    private const string Undefined = "undefined";

    // Null unless a show waits for its overlay.
    private int? tries;

    private static TestAdsController Controller =>
        TestAdsController.instance ?? Stage.Keep(new Node(nameof(TestAdsController)), int.MaxValue).Add(new TestAdsController());

    public static AppConfigAdNetwork GetAdnetworkParameters() => new()
    {
        ad_network_id = SERVICE_TEST_ADS,
        keyword = "testads",
        title = "Test Ads",
        settings = new() { enabled = true, allow_no_comp = true },
    };

    public override void Init()
    {
        Controller.SetCloseCallback(AdCompleted);
        state = STATE_ENABLED;
    }

    public override bool LoadAd(AdData ad, AdPreferences? prefs)
    {
        if (ad.state != AdData.STATE_EMPTY || !Serves(ad))
        {
            return false;
        }

        SetAdLoaded(null, ad.type);
        return true;
    }

    public override bool ShowAd(AdData ad)
    {
        if (!base.ShowAd(ad) || !Serves(ad))
        {
            return false;
        }

        tries = 0;
        state = STATE_SHOWING_AD;
        AdServices.CountShow(ad.type);
        return true;
    }

    /// <summary>There is no show lock: only a button ends a show.</summary>
    public override void Update()
    {
        if (tries is not null && (location_showing is not null || ++tries > TRIES_LIMIT))
        {
            tries = null;
            Controller.ShowAd(location_showing?.ad.type ?? Undefined, location_showing?.keyword.keyword ?? Undefined);
        }
    }

    private static bool Serves(AdData ad) => ad.type is AdData.TYPE_INTERSTITIAL or AdData.TYPE_INTERSTITIAL_VIDEO or AdData.TYPE_VIDEO;
}
