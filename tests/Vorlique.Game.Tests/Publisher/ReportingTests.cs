/*
 * Checks what the game reports to outside services and how it limits that. Requests over the web
 * go to a LoopbackHost, whose WaitFor returns the request containing a given text, while calls to
 * the other services are read back with Recorded. Settings reach the game through a cached
 * configuration, mostly from PublisherSetup.Configured. The last test floods the log queue and the
 * recorded calls to see that both stop at their limits.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

[Collection(nameof(RealTime))]
public sealed class ReportingTests
{
    [Fact]
    public void TheEventLogEscapesItsValuesAndStopsAtItsCap()
    {
        using var host = new LoopbackHost();
        // With two dollar signs only double braces insert a value, so the single ones stay part of
        // the JSON.
        using var player = Player.Start(PublisherSetup.Configured(
            $$"""{"brisgard_enabled":true,"brisgard_init_amount":1,"brisgard_max_events":2,"brisgard_url":"{{host.Address}}log"}"""));

        // The cap is two events: the "source cached" message from the start takes one and the
        // shown ad the other, which leaves nothing for the last call. The loaded ad is not sent at
        // all.
        player.Do(() =>
        {
            BrisgardWrapper.LogAd(7, BrisgardWrapper.LOG_TYPE_AD_LOADED, "never sent");
            BrisgardWrapper.LogAd(17, BrisgardWrapper.LOG_TYPE_AD_SHOWN, "a&b=#c", 2.5);
            BrisgardWrapper.LogAd(7, BrisgardWrapper.LOG_TYPE_AD_SHOWN, "over the cap");
        });

        // The value always gets two decimals, 2.5 becoming 2.50, and "&", "=" and "#" are escaped
        // so that they cannot split the query.
        Assert.Equal(
            "/log?category=ads&object=ads_korvessa&type=ads_shown&value=2.50&msg=a%26b%3D%23c&plaform=android"
            + "&bundle_id=com.wistrel.vorlique.free&app_version=1.0.0&production_app_id=0",
            host.WaitFor("ads_korvessa"));
        host.WaitFor("msg=source%20cached");
        Assert.Equal(2, host.Requests.Count);
    }

    [Fact]
    public void WebAnalyticsSendsWhatWaitedForTheConfigurationTaggedWithTheInstallsTest()
    {
        // A share of 1 covers any draw and there is one variant, so xid=4 and xvar=9 are certain.
        const string settings = """
            {"ga_id":"UA&1","global_ga_id":"ALL","ab_tests":{"tests":[{"test_id":4,"percentage":1,"variants":[{"variant_id":9}]}]}}
            """;
        using var host = new LoopbackHost();
        using var player = Player.Start(
            PublisherSetup.Configured(settings) with { Settings = new() { ["web-analytics-address"] = host.Address } });

        // The Loader screen is seen before the configuration has arrived; qt carries the time the
        // hit spent waiting.
        Assert.Matches(
            @"^/collect\?v=1&ds=app&tid=UA%261&t=screenview&cid=\w{16}&cd=Loader&an=app&av=1.0.0&ua=.*&sr=540x960&.*&qt=\d+&xid=4&xvar=9$",
            host.WaitFor("cd=Loader"));
        host.WaitFor("tid=ALL&ds=app&t=event");

        player.Restart();
        player.Wait(60);
        // The install stays in its test after a restart, so hits of the second run carry the same
        // tags.
        Assert.Matches(@"&ec=FPS&ea=After%201%20min&ev=\d+&.*&xid=4&xvar=9$", host.WaitFor("After"));
    }

    /// <summary>
    /// A country that is left out skips reporting but keeps the saved flag, so a later run may
    /// report. A track amount of 0 clears the flag for good, and a configuration without ga_id
    /// disables reporting without touching it.
    /// </summary>
    [Theory]
    [InlineData("""{"ga_id":"UA"}""", "FR", GoogleAnalytics.STATE_SKIPPED, true)]
    [InlineData("""{"ga_id":"UA","ga_track_amount":0}""", "CA", GoogleAnalytics.STATE_SKIPPED, false)]
    [InlineData("{}", "CA", GoogleAnalytics.STATE_DISABLED, true)]
    public void WebAnalyticsStaysSilentForSomeInstalls(string settings, string country, int state, bool mayReportInLaterRuns)
    {
        using var player = Player.Start(PublisherSetup.Configured(settings, country));

        Assert.Equal(state, player.Get(() => GoogleAnalytics.state));
        Assert.Equal(mayReportInLaterRuns, player.Get(() => SavedData.GetFlag(GoogleAnalytics.GA_TRACK_ENABLED)));
    }

    [Fact]
    public void AShownAdIsReportedOnceToEveryServiceAndNoKeyIsLogged()
    {
        using var host = new LoopbackHost();
        using var player = Player.Start(PublisherSetup.Configured($$"""
            {"ad_tracker_enabled":true,"ad_tracker_link":"{{host.Address}}ads",
             "singular_api_key":"hush-1","singular_api_secret":"hush-2","soomla_app_key":"hush-3"}
            """));
        // Nine finished ads are already counted, so this one is the tenth and also sets off the
        // events for that milestone.
        player.Do(() => SavedData.SetInt("total_ads_finished", 9));

        player.StartAd();
        player.WatchToTheEnd();
        player.Wait(6);

        string[] impressions =
            ["ad_finished(ad_network=House, ad_type=video, finished_count=10)", "ad_finished_10()", "ad_finished_24h_10()"];
        Assert.Equal(impressions, player.Recorded(HostedAnalytics.Service).Where(IsFinishedAd));
        Assert.Equal(impressions, player.Recorded(Attribution.Service).Where(IsFinishedAd));
        // Single with a value demands exactly one match, so first_open may not be sent twice.
        Assert.Single(player.Recorded(Attribution.Service), "first_open()");
        Assert.StartsWith(
            "/ads?action=show&ad_network=House&ad_type=video&ad_count=1&ad_id=0&ad_key=house"
            + "&ad_location=reward_coins&ad_campaign_id=0&platform=",
            host.WaitFor("action=show"));
        // The three secrets share the word "hush", so one search covers them all, in the game's
        // log and in the recorded service calls.
        Assert.DoesNotContain("hush", string.Concat([.. player.Log, player.Get(() => string.Concat(LocalLog.Calls))]));
        // The ad's key belongs in the tracker request above, but not in the debug lines.
        Assert.DoesNotContain("key: house", player.Get(() => string.Concat(SDKDebug.logQueue)));

        static bool IsFinishedAd(string call) => call.StartsWith("ad_finished", StringComparison.Ordinal);
    }

    [Fact]
    public void TutorialStepsAreReportedOnlyWhenTheyAreTheFurthestYetAndAPauseReportsTheSceneTimes()
    {
        using var player = Player.Start();
        var before = player.Recorded(EngineAnalytics.Service).Length;

        player.Do(() =>
        {
            // Without saved progress Finish counts as a new furthest step; the second Raise goes
            // no further and must add no event.
            Preferences.Delete("TutorialFurthestProgress");
            TutorialState.OnTutorialStatusChanged.Raise(TutorialStatus.Finish);
            TutorialState.OnTutorialStatusChanged.Raise(TutorialStatus.Finish);
        });
        // Pausing reports the times so far and starts them afresh, so the next report holds just
        // the ten seconds waited below.
        player.SetPaused(true);
        player.SetPaused(false);
        player.Do(() => EventManager.WheelSpinned(3));
        player.Wait(10);
        player.SetPaused(true);

        var events = player.Recorded(EngineAnalytics.Service)[before..];
        Assert.Single(events, "Finish()");
        // The second pause ends the list with three events: the spins, the scene times and the
        // general figures.
        Assert.Equal(["allSpins(spin_3=1)", $"scene_timers({player.Scene}=10)"], events[^3..^1]);
        Assert.Matches(@"^generic_stats\(competitions entered this session=0, events_per_hour=7[12]\d\)$", events[^1]);
    }

    [Fact]
    public void LogsThatNobodyReadsAndAStalledFrameStayWithinBounds()
    {
        using var player = Player.Start();
        // 2000 lines are more than either store holds, so both must end up exactly full, and the
        // newest line must be among those kept.
        player.Do(() =>
        {
            PerformanceMonitor.Show();
            for (var line = 0; line < 2000; line++)
            {
                SDKDebug.Log(SDKDebug.ServiceName.KorvAds, $"line {line}");
                EngineAnalytics.CustomEvent("tick");
            }
        });
        // A frame of three seconds would go far beyond the chart, so its bar has to stop at 1.
        player.Skip(TimeSpan.FromSeconds(3));
        player.Wait(0.1);

        Assert.Equal((SDKDebug.MaxQueuedLines, LocalLog.Capacity), player.Get(() => (SDKDebug.logQueue.Count, LocalLog.Calls.Count)));
        Assert.Contains("line 1999", player.Get(() => SDKDebug.logQueue.ConvertAll(line => line.message)));
        Assert.Equal(1, player.Get(() => PerformanceMonitor.Show().Bars.Max()));
    }
}
