/*
 * Plays the start of a new installation, the privacy policy and the tracking prompt, and checks
 * which consent the ad services end up with. Tests start their own player, act through taps or
 * direct calls, and then compare game state, shown texts or the calls recorded by the mediation
 * service. A player started with FirstStart does not wait for loading, so the test has to wait for
 * HasLoaded itself before it goes on to the shop.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Game.Ui;
using Vorlique.Services.Advertising;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Ads;

/// <summary>
/// xUnit runs the tests of one collection one after another, which matters here because one test
/// waits in real time.
/// </summary>
[Collection(nameof(RealTime))]
public sealed class ConsentTests
{
    /// <summary>A new installation, except that the tutorial, which keeps the shop shut, is skipped.</summary>
    private static readonly PlayerOptions FirstStart = new()
    {
        FirstRun = true,
        WaitsForLoading = false,
        BeforeStart = () => FileDatabase.OnDataLoaded += () => TutorialState.TutorialStatus = TutorialStatus.Finish,
    };

    [Theory]
    [InlineData("Yes, please", true)]
    [InlineData("No, thanks", false)]
    public void ANewPlayerIsAskedOnceAndTheShopsAdPaysOnceWhateverSheAnswers(string answer, bool consent)
    {
        using var player = Player.Start(FirstStart);
        player.Wait(10);
        player.Tap("Accept");
        player.Wait(10);
        // One answer is not enough: with the consent question still open, loading must not finish
        // and no ad may be offered.
        Assert.False(player.Get(HasLoaded));
        Assert.False(player.Get(() => AdServices.CanShowAd(AdLocation.KEYWORD_REWARD_COINS)));

        player.Tap(answer);
        player.Until(HasLoaded);
        OnlyAWatchedAdPays();

        // Nobody answers a second time after the restart, so the same SetConsent value there shows
        // that the answer was kept.
        player.Restart();
        player.Until(HasLoaded);
        OnlyAWatchedAdPays();

        void OnlyAWatchedAdPays()
        {
            player.Wait(2);
            var coins = player.Coins;
            player.Tap("#Coins counter", thenWait: 1);

            // Closes the ad one second before the countdown ends, so it counts as unfinished and
            // the balance must stay as it was.
            player.Tap("#Coins for ads", thenWait: HouseAdPlayer.CountdownSeconds - 1);
            player.Tap("#Close");
            player.Sees("Failed to finish watching the ad.");
            player.Tap("OK", thenWait: 10);
            Assert.Equal(coins, player.Coins);

            player.Tap("#Coins for ads");
            player.WatchToTheEnd();
            player.Tap("Collect", thenWait: 10);
            Assert.Equal(coins + 50, player.Coins);
            // The comparison is exact: one abandoned and one finished ad, in that order. The round
            // after the restart expects the same two entries and not four.
            Assert.Equal(
                ["watched_ad(shop_coins=False)", "watched_ad(shop_coins=True)"],
                player.Recorded(EngineAnalytics.Service).Where(call => call.StartsWith("watched_ad", StringComparison.Ordinal)));
            Assert.Contains($"SetConsent(consent={consent})", player.Recorded(HouseMediation.Service));
        }
    }

    [Fact]
    public void TheConfigurationCanHaveEveryPlayerTreatedAsAChild()
    {
        using var player = Player.Start(PublisherSetup.Configured("""{"override_privacy_comp":true,"override_age_settings":true}"""));

        player.Do(() => Settings.SetSettingState(Setting.PersonalizeAds, true));
        // The ads must be ready before the checks, or the consent might not have been passed on
        // yet.
        player.Until(() => AdServices.CanShowAd(AdLocation.KEYWORD_REWARD_COINS));

        Assert.False(player.Get(() => AdServices.age_over_kids_protection_limit));
        // The first set must be contained in the second, so other recorded calls do no harm.
        // Consent is false although the player's own setting was just turned on.
        Assert.Superset(
            new HashSet<string> { "SetConsent(consent=False)", "SetMetaData(is_child_directed=true)" },
            player.Recorded(HouseMediation.Service).ToHashSet());
    }

    [Theory]
    [InlineData("")]
    [InlineData("file:///etc/passwd")]
    public void WithoutAWebAddressTheBuiltInPolicyIsShown(string link)
    {
        // With two dollar signs only doubled braces insert a value; the single ones belong to the
        // JSON.
        using var player = Player.Start(PublisherSetup.Configured($$"""{"privacy_policy_link":"{{link}}"}"""));

        player.Do(PrivacyPolicyController.Show);

        player.Sees("On this device");
    }

    [Fact]
    public void ALinkedPolicyIsShownAsPlainText()
    {
        // The page holds what plain text has to cope with: a title, a tag inside a heading, a
        // script with a loose "<", and escaped brackets.
        using var host = new LoopbackHost("<head><title>No</title></head><H1>Our <i>rules</i></H1><script>a<b</script>Be &lt;b&gt;kind");
        using var player = Player.Start(PublisherSetup.Configured($$"""{"privacy_policy_link":"{{host.Address}}"}"""));

        player.Do(PrivacyPolicyController.Show);
        player.UntilInRealTime(() => Stage.FindAll<Label>().Any(label => label.Text == "Our rules"));
        player.Wait(1);

        // Looks at the last three texts only. The inner tag vanishes from "Our rules", the escaped
        // brackets come out as literal characters, and neither title nor script stands between
        // them.
        Assert.Equal(["Privacy policy", "Our rules", "Be <b>kind"], player.Texts[^3..]);
    }

    /// <summary>
    /// The null row sends no answer at all: after the wait that counts as settled without consent,
    /// whereas "not determined" leaves the prompt unsettled.
    /// </summary>
    [Theory]
    [InlineData(ATTRequest.ATT_CALLBACK_AUTHORIZED, true, true)]
    [InlineData(ATTRequest.ATT_CALLBACK_RESTRICTED, false, true)]
    [InlineData(ATTRequest.ATT_CALLBACK_NOT_DETERMINED, false, false)]
    [InlineData(null, false, true)]
    public void TheTrackingPromptsAnswerOrSilenceBecomesTheConsent(string? answer, bool consent, bool isSettled)
    {
        using var player = Player.Start();

        player.Do(() =>
        {
            ATTRequest.IsSupported = true;
            OptInPersonalizedAds.Show(OptInPopupLocation.OnLaunch, null);
            if (answer is not null)
            {
                // The callback is invoked without a null check, so Show has to come before it.
                ATTRequest.att_request_response!(answer);
            }
        });
        player.Wait(10);

        Assert.Equal(consent, player.Get(() => AdServices.consent_to_collect_data));
        Assert.Equal(isSettled, player.Get(OptInPersonalizedAds.IsAppleATTPopupShown));
    }

    /// <summary>
    /// True when no loader is on the stage, as well as when the one there has finished.
    /// </summary>
    private static bool HasLoaded() => Stage.Find<InitialGameLoader>() is null or { Finished: true };
}
