/*
 * Loads and shows ads through one IAdMediation, translating between the game's ad types and the
 * mediation's formats. SetData has to run before Init, because it chooses the app key that Init
 * needs. After that LoadAd and ShowAd check the unit and do the work inside Guarded, so an
 * exception from the mediation becomes false. What happens to an ad later arrives through the
 * events that Init subscribes to, and those handlers read the fields that Show sets.
 */
using Vorlique.Game.Publisher;
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Ads;

/// <summary>The ad service that drives a mediation source: interstitials, rewarded videos and, given preferences, banners.</summary>
public sealed partial class IronSourceWrapper(IAdMediation mediation) : AdService(SERVICE_IRONSOURCE)
{
    private string appKey = "";

    public override void SetData(AppConfigAdNetwork data)
    {
        base.SetData(data);
        // The key is chosen by the age flag as it stands now; a later change of age takes effect
        // on the key only through another SetData.
        appKey = AdServices.age_over_kids_protection_limit ? data.settings.key1_no_comp : data.settings.key1;
    }

    public override void Init()
    {
        SDKDebug.InitDebugService(SDKDebug.ServiceName.IronSourceMediation);
        // Without a key the state stays disabled, and CanShowAd keeps answering false.
        if (appKey.Length == 0)
        {
            return;
        }

        // Consent and age flags go in ahead of Initialize, so that the mediation has them when it
        // starts.
        DeclarePrivacy();
        mediation.Initialize(appKey);
        mediation.SegmentReceived += segment => Debug($"user's segment is '{segment}'");
        mediation.SetSegment(
            (long)SavedData.first_launch_timestamp, new Dictionary<string, string> { ["newUser"] = SavedData.first_run ? "1" : "0" });
        mediation.AdEvent += OnAdEvent;
        mediation.ImpressionReady += OnImpression;
        mediation.ValidateIntegration();
        Debug($"Initialized with app key: {Secrets.Mask(appKey)}");
        state = STATE_ENABLED;
    }

    public override void DeclarePrivacy()
    {
        var isChild = !AdServices.age_over_kids_protection_limit;
        var child = isChild ? "true" : "false";
        // Age outranks consent: a child with consent given still yields false, and the device id
        // opt-out below becomes "true".
        var mayCollect = AdServices.consent_to_collect_data && !isChild;
        mediation.SetConsent(mayCollect);
        mediation.SetMetaData("do_not_sell", "true");
        mediation.SetMetaData("is_child_directed", child);
        mediation.SetMetaData("is_deviceid_optout", mayCollect ? "false" : "true");
        mediation.SetMetaData("AdColony_COPPA", child);
        mediation.SetMetaData("AppLovin_AgeRestrictedUser", child);
        mediation.SetMetaData("AdMob_TFCD", child);
        mediation.SetMetaData("AdMob_TFUA", child);
        mediation.SetMetaData("Pangle_COPPA", isChild ? "1" : "0");
        mediation.SetMetaData("Engine_coppa", child);
        mediation.SetMetaData("Vungle_coppa", child);
        SocialNetwork.SetAdvertiserTracking(!isChild);
    }

    /// <summary>
    /// A unit that is loading, loaded or failed is refused here, which prevents a second request
    /// for the same ad.
    /// </summary>
    public override bool LoadAd(AdData ad, AdPreferences? prefs) =>
        ad.state == AdData.STATE_EMPTY && Guarded("IronSource LoadAd", () => Load(ad, prefs));

    /// <summary>
    /// The base call comes first because it restarts the show lock and records location_showing,
    /// which the event handlers report.
    /// </summary>
    public override bool ShowAd(AdData ad) => base.ShowAd(ad) && Guarded("IronSource ShowAd", () => Show(ad));

    public override void HideBannerAd()
    {
        Debug("Hide banner ad");
        mediation.HideBanner();
    }

    public override void OnApplicationPause(bool paused) => mediation.OnApplicationPause(paused);

    private static AdFormat? FormatOf(string type) => type switch
    {
        AdData.TYPE_INTERSTITIAL => AdFormat.Interstitial,
        AdData.TYPE_VIDEO => AdFormat.RewardedVideo,
        AdData.TYPE_BANNER => AdFormat.Banner,
        _ => null,
    };

    /// <summary>
    /// The reverse of FormatOf; a format other than the two full-screen ones is treated as a
    /// banner.
    /// </summary>
    private static string TypeOf(AdFormat format) => format switch
    {
        AdFormat.Interstitial => AdData.TYPE_INTERSTITIAL,
        AdFormat.RewardedVideo => AdData.TYPE_VIDEO,
        _ => AdData.TYPE_BANNER,
    };

    private static void Debug(string line) => SDKDebug.Log(SDKDebug.ServiceName.IronSourceMediation, $"IronSource Mediation: {line}");

    private bool Load(AdData ad, AdPreferences? prefs)
    {
        switch (FormatOf(ad.type))
        {
            case AdFormat.Banner when prefs is not null:
                LoadHiddenBanner(prefs);
                break;
            case { } format and not AdFormat.Banner:
                mediation.Load(format);
                break;
            // Reached by a type without a format and by a banner without preferences; nothing is
            // requested and the unit is marked as failed.
            default:
                ad.SetFailedToLoad();
                return false;
        }

        Debug($"Load {ad.type} ad");
        ad.SetStartedLoading();
        return true;
    }

    private void LoadHiddenBanner(AdPreferences prefs)
    {
        var size = prefs.banner_size switch
        {
            AdPreferences.BannerSize.SMART => MediationBannerSize.Smart,
            AdPreferences.BannerSize.LARGE => MediationBannerSize.Large,
            _ => MediationBannerSize.Standard,
        };
        var atTop = prefs.banner_position == AdPreferences.BannerPosition.TOP;
        mediation.LoadBanner(size, atTop ? MediationBannerPosition.Top : MediationBannerPosition.Bottom);
        // Hidden straight after the load request, so that the banner waits for Show to bring it
        // up.
        mediation.HideBanner();
    }

    private bool Show(AdData ad)
    {
        if (FormatOf(ad.type) is not { } format)
        {
            return false;
        }

        var isFullScreen = format != AdFormat.Banner;
        // The unit may still say loaded when the mediation has nothing left; emptying it lets
        // LoadAd ask again. Banners skip this check.
        if (isFullScreen && !mediation.IsReady(format))
        {
            ad.SetEmpty();
            return false;
        }

        Debug($"Show {ad.type} ad");
        mediation.Show(format);
        if (isFullScreen)
        {
            lastShownType = ad.type;
            // Clears the previous show's results: a leftover reward would complete the next video
            // unearned, and a leftover impression flag would suppress its show event.
            impressionReported = rewarded = false;
            // Starts the countdown in the base Update, which releases the show after 5 seconds of
            // frame time. A banner leaves the state enabled, so full-screen ads can still be
            // shown.
            state = STATE_SHOWING_AD;
        }

        return true;
    }
}
