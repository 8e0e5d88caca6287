/*
 * Checks how rewarded ads, test ads and the console's Ads tab behave when an ad is watched, closed
 * early or fails, and what happens when the configuration is read again. ServedOnlyBy narrows the
 * game to one ad network by writing a changed configuration before the start; other tests take
 * their options from PublisherSetup. StartAd returns a list that gathers the outcomes, so a
 * comparison with the whole list also catches an ad that reports twice.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Economy;
using Vorlique.Game.Publisher;
using Vorlique.Services.Native;
using Vorlique.Tools;
using static Vorlique.Game.Tests.PublisherSetup;

namespace Vorlique.Game.Tests.Ads;

public sealed class OwnNetworkTests
{
    [Fact]
    public void TheShopsCoinAdvertisementPaysOnceWhenWatchedAndNothingWhenClosedEarly()
    {
        using var player = Player.Start(ServedOnlyBy(AdService.SERVICE_KORVADS)).InRoom();
        var coins = player.Coins;
        player.Do(() => IAPShopPopup.Open(RewardType.Coins));

        player.Tap("Watch 1 Ad");
        // Three seconds are too few to finish the ad, so closing it must leave the coins alone.
        player.Wait(3);
        player.Tap("#Close");
        player.Tap("OK");
        Assert.Equal(coins, player.Coins);

        player.Tap("Watch 1 Ad");
        player.WatchAd();
        player.Tap("#Collect");
        player.Wait(6);

        Assert.Equal(coins + 50, player.Coins);
        // Both attempts count as shows of network 17, the abandoned one included; only the second
        // one paid.
        Assert.Equal(2, player.Log.Count(line => line.Contains("AdServices.ShowAd, service: 17")));
    }

    /// <summary>
    /// A time-out leaves the service in its showing state, while another error puts it back to
    /// enabled.
    /// </summary>
    [Theory]
    [InlineData("TIMEOUT_ERROR 408", AdService.STATE_SHOWING_AD)]
    [InlineData("NETWORK_ERROR", AdService.STATE_ENABLED)]
    public void AnErrorEndsAShowUnlessItIsATimeOut(string error, int state)
    {
        using var player = Player.Start(ServedOnlyBy(AdService.SERVICE_KORVADS));
        player.StartAd();

        player.Do(() => NativeLibraries.Send(nameof(KorvAds), "OnRewardedVideoErrorCallback", error));
        player.Wait(1);

        // Single throws unless exactly one service exists, so this also checks that the
        // configuration was narrowed.
        Assert.Equal(state, player.Get(() => AdServices.ad_services.Single().state));
    }

    [Fact]
    public void TheAdsTabShowsUnitsAndTellsHowTheyEnded()
    {
        using var player = Player.Start(Tester());
        player.OpenConsole("Ads");

        player.Tap("#Show-17-video");
        player.WatchAd();
        player.Sees("Ad network: KorvAds Ad type: video Reward given: True");
        player.Tap("Stats");
        player.Sees("Rewarded Videos Shown: 1");
        player.Tap("Ads");

        // All three are closed early, yet the expected reward differs by type: only the plain
        // interstitial reports True.
        foreach (var (type, rewarded) in new[] { ("video", false), ("interstitial", true), ("interstitial_video", false) })
        {
            player.Tap($"#Show-17-{type}");
            player.Tap("#Close");
            player.Sees($"Ad type: {type} Reward given: {rewarded}");
        }

        // The panel's button is scrolled to first, so that the tap can reach it.
        player.ScrollTo("#Show-17-panel");
        player.Tap("#Show-17-panel");
        player.Sees("#HousePanel");
        player.Tap("#Close");
        player.DoesNotSee("#HousePanel");
    }

    [Fact]
    public void TheEnableButtonReadsTheConfigurationAgainButNeverSkipsConsentOrAShow()
    {
        // A first run that has not answered the consent question: the button may start loading,
        // but the services must stay uninitialized.
        using var newcomer = Player.Start(Tester(new PlayerOptions { FirstRun = true, WaitsForLoading = false }));
        newcomer.OpenConsole("Ads");
        newcomer.Tap("Enable Ads");
        newcomer.Sees("Loading ad services");
        Assert.False(newcomer.Get(() => AdServices.ad_services_initialized));

        var player = newcomer.World.Join(Tester());
        var told = player.StartAd();
        // Asks for the configuration while an ad is running. The ad must still end normally and
        // pay exactly once.
        player.Do(AdServices.ReadAppConfigAgain);
        player.WatchAd();
        Assert.Equal(["paid"], told);

        player.OpenConsole("Ads");
        player.Tap("Enable Ads");
        Assert.Equal(2, player.Log.Count(line => line.Contains("AdServices.ReadAppConfig 3")));
        // The exact counts would expose a second reading that added its services and ads to those
        // of the first.
        Assert.Equal((2, 7), player.Get(() => (AdServices.ad_services.Count, AdServices.unique_ads.Count)));
    }

    [Fact]
    public void TheLibraryGetsEverySettingAndAnswersNoFillWithoutCards()
    {
        // An empty card list leaves the network nothing to show, which brings about the "no fill"
        // event and the refusal at the end.
        using var content = new ContentCopy().With("ads/house-cards.json", "[]");
        // The address is deliberately of the wrong type: the number 7 reaches the library as an
        // empty text, while the limit 4 arrives as "0=4".
        var options = Configured("""{"korv_ads_cache_video_limit":4,"korv_ads_vast_url":7,"korv_ads_singular_enabled":true}""");
        using var player = Player.Start(options with { ContentFolder = content.Folder });

        var calls = player.Recorded(KorvAdsLibrary.Service).ToHashSet();

        Assert.Superset(new HashSet<string> { "setCacheVideoLimit(0=4)", "setVastUrl(0=)", "setSingularEnabled(0=True)" }, calls);
        Assert.Contains("KorvAds: Event video ad no fill", player.Get(() => SDKDebug.logQueue.ConvertAll(line => line.message)));
        Assert.False(player.Get(() => AdServices.CanShowAd(AdLocation.KEYWORD_DEBUG_CONSOLE)));
    }

    [Theory]
    [InlineData("Completed", "paid")]
    [InlineData("Not completed", "unpaid")]
    public void ATestAdWaitsForItsButton(string button, string outcome)
    {
        using var player = Player.Start(ServedOnlyBy(AdService.SERVICE_TEST_ADS));
        var told = player.StartAd();

        // Waiting alone must not end a test ad. Since the list may hold one outcome only, anything
        // told before the tap would fail the test.
        player.Wait(6);
        player.Tap(button);

        Assert.Equal([outcome], told);
    }

    /// <summary>
    /// Gives options that put the given network's number into the configuration. The work is done
    /// in BeforeStart because the game must find the file when it starts.
    /// </summary>
    private static PlayerOptions ServedOnlyBy(int network) => new()
    {
        BeforeStart = () =>
        {
            // Registers a factory for the test network, so that its number can be chosen like the
            // others.
            AdServices.Networks[AdService.SERVICE_TEST_ADS] = () => new TestAdsWrapper();
            // Writes a changed copy of the configuration to the data folder. The replacement is by
            // literal text, spaces and comma included: if the content is formatted differently,
            // nothing is replaced and no error is raised.
            File.WriteAllText(
                Path.Combine(Device.DataFolder, AppConfig.CONFIG_FILE_NAME_JSON),
                Content.ReadText("publisher/app_config.android.json").Replace("\"ad_network_id\": 7,", $"\"ad_network_id\": {network},"));
        },
    };
}
