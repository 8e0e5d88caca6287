/*
 * Runs the whole game through Player and checks when ads show, what their callers are told and how
 * sound and later shows recover. StartAd returns a list that receives "paid" or "unpaid" once the
 * show has been judged. Some tests use the game's own ad player. Others put a replacement network
 * in place before the start, either a scripted mediation whose events the test sends itself or a
 * service whose show never ends.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;
using ExitPoint = Vorlique.Game.Online.AdLocation;
using MultiplayerSettings = Vorlique.Game.Online.MultiplayerSettings;

namespace Vorlique.Game.Tests.Ads;

public sealed class AdShowTests
{
    [Fact]
    public void EveryRewardedPlaceOfTheGameHasAnAd()
    {
        using var player = Player.Start();
        string[] keywords = ["reward_coins", "dressup_item", "double_coins", "watch_ad_button", "purchase_time_limit", "purchase_branch"];

        // Ads become ready only after the start, so the check is repeated for up to a second.
        player.Until(() => keywords.All(keyword => AdServices.CanShowAd(new AdLocationKeyword(keyword))), seconds: 1);
    }

    [Fact]
    public void AnAdClosedEarlyPaysNothingAndOneWatchedToItsEndClosesAndPays()
    {
        using var player = Player.Start();

        var skipped = player.StartAd();
        player.Wait(4);
        // While an ad is showing, the game is silent and a second show is refused.
        Assert.Equal(0, player.Get(() => Audio.ListenerVolume));
        Assert.False(player.Get(() => AdServices.ShowAd(AdLocation.KEYWORD_DRESS_UP_ITEM, null)));
        player.Tap("#Close");

        var watched = player.StartAd();
        player.WatchToTheEnd();

        // Each caller has been told exactly once.
        Assert.Equal(["unpaid", "paid"], [.. skipped, .. watched]);
        Assert.Equal(1, player.Get(() => Audio.ListenerVolume));
        player.DoesNotSee("#AdOverlay");
    }

    [Fact]
    public void ACallbackThatFailsAfterPayingIsNotCalledAgain()
    {
        using var player = Player.Start();
        List<string> payments = [];
        // The exception below is logged as an error, which the test has to expect.
        player.AllowError("A callback failed");

        // ShowAd returns false until an ad is ready, so it is tried again until one starts.
        player.Until(() => AdServices.ShowAd(AdLocation.KEYWORD_REWARD_COINS, _ =>
        {
            payments.Add("paid");
            throw new InvalidOperationException("The screen has gone.");
        }));
        player.WatchToTheEnd();
        // Leaves time for a second call, which would add another payment.
        player.Wait(2);

        Assert.Single(payments);
        Assert.True(player.Get(() => AdServices.CanShowAd(AdLocation.KEYWORD_REWARD_COINS)));
    }

    /// <summary>
    /// A reward that arrives just after the close still pays, and a close or failure alone does
    /// not. Eleven seconds away count as watched even without a reward. A show that was opened but
    /// never reported as closed has paid by the end of the wait.
    /// </summary>
    [Theory]
    [InlineData(0, "Closed Rewarded", "paid")]
    [InlineData(0, "Closed", "unpaid")]
    [InlineData(0, "ShowFailed", "unpaid")]
    [InlineData(11, "Closed", "paid")]
    [InlineData(0, "Opened", "paid")]
    public void AShowIsJudgedByItsEventsItsLengthAndTheShowLock(int secondsAway, string signals, string outcome)
    {
        using var player = StartWithNetwork(() => new IronSourceWrapper(ScriptedMediation.Current));
        var told = player.StartAd();
        player.Skip(TimeSpan.FromSeconds(secondsAway));

        foreach (var signal in signals.Split(' '))
        {
            player.Do(() => ScriptedMediation.Current.Say(Enum.Parse<AdSignal>(signal)));
            // Keeps the signals apart, so that the close is handled before the reward arrives.
            player.Wait(0.02);
        }

        // The verdict may come some time after the last signal, so the list is read only after
        // this wait.
        player.Wait(6);
        Assert.Equal([outcome], told);
    }

    [Fact]
    public void AnImpressionReplacesTheShowReportWithoutRevenue()
    {
        using var player = StartWithNetwork(() => new IronSourceWrapper(ScriptedMediation.Current));
        player.StartAd();

        player.Do(() => ScriptedMediation.Current.Say(AdSignal.Opened));
        player.Do(() => ScriptedMediation.Current.Earn(0.25));
        player.Wait(2);

        // The opening and the revenue belong to one show, so it is counted once.
        Assert.Equal(1, player.Get(() => AdServices.rewarded_videos_shown));
        Assert.Single(
            player.Recorded(HostedAnalytics.Service),
            "ad_impression(ad_platform=ironSource, ad_source=net, ad_unit_name=main, ad_format=video, currency=USD, value=0.25)");
    }

    [Fact]
    public void TheWatchdogTellsTheCallerOfAShowThatNeverEnds()
    {
        using var player = StartWithNetwork(() => new StuckService());
        var told = player.StartAd();

        // Nothing may be reported after 59 seconds. Three seconds later the show has been given
        // up, the caller told and the sound restored.
        player.Wait(59);
        Assert.Empty(told);
        player.Wait(3);

        Assert.Equal(["unpaid"], told);
        Assert.Equal(1, player.Get(() => Audio.ListenerVolume));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void InterstitialsComeAtEnabledExitsOnlyWhenConfiguredAndKeepTheirDistance(bool configured)
    {
        var settings = configured ? """{"first_ad_delay":0,"interstitial_ads_enabled":true}""" : """{"first_ad_delay":0}""";
        using var player = Player.Start(PublisherSetup.Configured(settings));
        player.Wait(1);
        // No exit has been enabled yet, so leaving shows nothing even with interstitials
        // configured.
        Assert.False(LeavesTheMapWithAnAd(player));

        player.Do(() =>
        {
            MultiplayerSettings.InterstitialAdsEnabledForPurchasers = true;
            MultiplayerSettings.EnabledAdLocations = [ExitPoint.MapSceneExit];
        });
        Assert.Equal(configured, LeavesTheMapWithAnAd(player));

        if (configured)
        {
            // Counted from the start of the first ad, CountdownSeconds and 85 more are still too
            // soon. Another six seconds are enough, so the required distance lies between the two.
            player.Wait(HouseAdPlayer.CountdownSeconds + 85);
            Assert.False(LeavesTheMapWithAnAd(player));
            player.Wait(6);
            Assert.True(LeavesTheMapWithAnAd(player));
        }
    }

    /// <summary>
    /// Raises the event and reads the state in one call on the game's side, so the ad has to start
    /// within the event itself.
    /// </summary>
    private static bool LeavesTheMapWithAnAd(Player player) => player.Get(() =>
    {
        EventManager.LastFrameBeforeNewScene();
        return AdServices.state == AdServices.STATE_SHOWING_AD;
    });

    /// <summary>
    /// The factory has to be replaced before the start, because the game creates its services from
    /// this table. The mediation is looked up only when the factory runs.
    /// </summary>
    private static Player StartWithNetwork(Func<AdService> create) =>
        Player.Start(new PlayerOptions { BeforeStart = () => AdServices.Networks[AdService.SERVICE_IRONSOURCE] = create });

    /// <summary>
    /// Loads at once and accepts the show, but never reports an end. Only the game's own time limit
    /// can finish it.
    /// </summary>
    private sealed class StuckService() : AdService(SERVICE_IRONSOURCE)
    {
        public override void Init() => state = STATE_ENABLED;

        public override bool LoadAd(AdData ad, AdPreferences? prefs)
        {
            ad.SetLoaded();
            return true;
        }

        public override bool ShowAd(AdData ad)
        {
            // The state stays like this, since Update does nothing.
            state = STATE_SHOWING_AD;
            return true;
        }

        public override void Update()
        {
        }
    }
}
