/*
 * Translates the events of the mediation source into unit states, show results and tracked events.
 * OnAdEvent handles the life of an ad and OnImpression the revenue record that may follow a show.
 * Two outcomes can arrive late and are waited for: a reward after the close, counted in frames by
 * Update, and an impression after the opening, timed by ReportShowUnlessImpressionComes. The flags
 * for both waits are cleared by Show when the next full-screen ad goes up.
 */
using Vorlique.Game.Publisher;
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Ads;

public sealed partial class IronSourceWrapper
{
    public const int WAIT_ITERATION_LIMIT = 3;

    private const int ImpressionWaitMilliseconds = 1000;

    /// <summary>
    /// Set by Show, because OnImpression takes the ad type from here and not from the record.
    /// </summary>
    private string? lastShownType;
    private bool impressionReported;
    private bool rewarded;

    // Some networks report the reward just after the close. Null while no closed video waits for that.
    private int? framesWaitedForReward;

    public override void Update()
    {
        // Keeps the show lock of the base class counting down, whether or not a reward is awaited.
        base.Update();
        if (framesWaitedForReward is null)
        {
            return;
        }

        // With no reward, the counter goes from 0 to 4 over four updates and the fifth finishes
        // the video as unrewarded. A reward ends the wait at the next update.
        if (!rewarded && framesWaitedForReward <= WAIT_ITERATION_LIMIT)
        {
            framesWaitedForReward++;
            return;
        }

        Debug($"Event video ad gave reward in update: {rewarded}");
        framesWaitedForReward = null;
        Finish(AdData.TYPE_VIDEO, rewarded);
    }

    private static string Describe(MediationEvent happened, string type) => (happened.Signal, happened.Format) switch
    {
        (AdSignal.LoadFailed, AdFormat.RewardedVideo) => $"video ad failed loading\nReason: {happened.Reason}",
        (AdSignal.LoadFailed, AdFormat.Interstitial) => "failed to load interstitial ad ",
        (AdSignal.LoadFailed, _) => "failed to load banner ad",
        (AdSignal.ShowFailed, _) => $"failed to show {type} ad",
        (AdSignal.Ready, _) => $"{type} ad loaded",
        (AdSignal.ShowSucceeded, _) => $"{type} ad shown successfully",
        (AdSignal.Opened, AdFormat.Banner) => "banner ad shown",
        (AdSignal.Rewarded, _) => $"{type} ad gave reward",
        (AdSignal.LeftApplication, _) => $"{type} ad left application",
        _ => $"{type} ad {happened.Signal.ToString().ToLowerInvariant()}",
    };

    private void OnAdEvent(MediationEvent happened)
    {
        var type = TypeOf(happened.Format);
        Debug($"Event {Describe(happened, type)}");
        switch (happened.Signal, happened.Format)
        {
            case (AdSignal.Ready, AdFormat.Banner):
                // The null key marks every unit of this type, since the handler works from the
                // format alone.
                SetAdLoaded(null, type);
                break;
            case (AdSignal.Ready, _):
                SetAdLoaded(null, type);
                TrackEvent(EVENT_LOADED, location_showing, type);
                break;
            case (AdSignal.LoadFailed, _):
                SetAdFailedToLoad(null, type);
                break;
            case (AdSignal.ShowFailed, not AdFormat.Banner):
                SetAdFailedToLoad(null, type);
                // Returns the service to the enabled state, so that another ad can be shown.
                AdCompleted(false);
                break;
            case (AdSignal.Opened, not AdFormat.Banner):
                // The show is not tracked here, as an impression record with revenue may still
                // come and would report it better.
                ReportShowUnlessImpressionComes(type).Forget();
                break;
            case (AdSignal.Clicked, _):
                TrackEvent(EVENT_CLICK, location_showing, type);
                break;
            case (AdSignal.Rewarded, _):
                rewarded = true;
                break;
            case (AdSignal.Closed, AdFormat.Interstitial):
                Finish(type, completed: true);
                EmptyIfGone(AdFormat.RewardedVideo);
                break;
            case (AdSignal.Closed, AdFormat.RewardedVideo):
                // Starts the wait in Update, which then calls Finish; an interstitial needs no
                // reward and finishes at once.
                framesWaitedForReward = 0;
                EmptyIfGone(AdFormat.Interstitial);
                break;
        }
    }

    private void Finish(string type, bool completed)
    {
        AdCompleted(completed);
        TrackEvent(EVENT_FINISHED, location_showing, type);
        // LoadAd accepts a unit only when it is empty, so this is what allows the next load.
        SetAdEmpty(null, type);
    }

    // A network may fill both formats with one ad, so showing one can use up the other.
    private void EmptyIfGone(AdFormat format)
    {
        // For example, an interstitial closes and the rewarded video is no longer ready although
        // its unit says loaded: the unit is emptied so that it can be loaded again.
        if (!mediation.IsReady(format) && GetAdState(null, TypeOf(format)) == AdData.STATE_LOADED)
        {
            SetAdEmpty(null, TypeOf(format));
        }
    }

    private async Task ReportShowUnlessImpressionComes(string type)
    {
        await Clock.Delay(ImpressionWaitMilliseconds);
        if (!impressionReported)
        {
            Debug("tracking shown ad without additional impression data");
            TrackEvent(EVENT_SHOW, location_showing, type);
        }
    }

    private void OnImpression(MediationImpression record)
    {
        // Set first, so that a pending ReportShowUnlessImpressionComes finds it and does not
        // report the same show again.
        impressionReported = true;
        Debug($"ImpressionSuccessEvent: _impression_data={record}");
        TrackEvent(EVENT_SHOW, location_showing, lastShownType, ImpressionData.InitWithIronSource(record));
        Attribution.AdRevenue("IronSource", ImpressionData.currency, SystemUtils.ConvertDoubleNullableToDouble(record.Revenue), record);
    }
}
