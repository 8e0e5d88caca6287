namespace Vorlique.Game.Ads;

// What a tester can do from the debug console.
public static partial class AdServices
{
    /// <summary>Has the configuration read again, unless that would skip the wait for consent or lose a running show's callback.</summary>
    public static void ReadAppConfigAgain()
    {
        if (state is not (STATE_WAITING_FOR_PRIVACY_SETTINGS or STATE_SHOWING_AD))
        {
            state = STATE_LOADING_CONFIG;
        }
    }

    /// <summary>Shows one unit past every rule and interval. Nobody is called back, and nothing is paid.</summary>
    public static void ShowUnit(AdData ad)
    {
        if (state != STATE_SHOWING_AD && ad is { IsReady: true, ad_service: { } service } && service.ShowAd(ad))
        {
            active_service = service;
        }
    }

    /// <summary>Does nothing: no build registers <see cref="TestAdsWrapper"/>.</summary>
    public static void SetupTestAds()
    {
    }
}
