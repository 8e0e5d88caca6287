/*
 * Checks where the app configuration comes from: two hosts in turn, then the cached copy, then the
 * built-in one. Asking points a player at two LoopbackHost servers and keeps the cached copy that
 * WithCache writes before the start. The value of next_ad_delay tells the sources apart, 11 for a
 * host and 33 for the cache. Tests with answering sockets wait in real time, while timeouts and
 * retries run on the game's clock.
 */
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

/// <summary>
/// xUnit does not run classes of one collection in parallel, which matters here because these tests
/// wait for sockets in real time.
/// </summary>
[Collection(nameof(RealTime))]
public sealed class AppConfigTests
{
    /// <summary>
    /// The "&lt;" in the id has to be escaped in the XML copy, and the nulls must not get the
    /// document refused.
    /// </summary>
    private const string Served = """{"info":{"production_app_id":"7<7"},"settings":{"next_ad_delay":11,"ga_id":null},"ads":[null]}""";

    private static readonly PlayerOptions WithCache = PublisherSetup.Configured("""{"next_ad_delay":33}""");

    [Fact]
    public void WithoutHostsTheBuiltInCopyServesAtOnce()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });

        player.Until(() => AppConfig.state == AppConfig.STATE_LOADED, seconds: 0.5);

        Assert.Equal((true, "XX"), player.Get(() => (AppConfig.using_embeded_config, AppConfig.info!.country)));
        Assert.Equal(AppConfig.ACCOUNT_WISTREL, player.Get(() => AppConfig.account));
    }

    [Fact]
    public void TheSecondHostServesWhenTheFirstFailsAndItsDocumentIsCachedForItsOwnerOnly()
    {
        using var broken = new LoopbackHost(Served, status: 500);
        using var sound = new LoopbackHost(Served);
        // The cache holds 33 from the start, so reading 11 below proves that the second host's
        // answer was used.
        using var player = Player.Start(Asking(broken, sound) with { WaitsForLoading = false });

        player.UntilInRealTime(() => AppConfig.state == AppConfig.STATE_LOADED);
        Assert.Equal(11, player.Get(() => AppConfig.settings!.next_ad_delay));
        player.Close();

        Assert.Equal(["/com.wistrel.vorlique.free.android.json?lang=en"], sound.Requests);
        Assert.Equal(Served, File.ReadAllText(CacheOf(player)));
        Assert.Contains(">7&lt;7<", File.ReadAllText(Path.Combine(player.DataFolder, AppConfig.CONFIG_FILE_NAME_XML)));
        // Windows has no Unix file modes and GetUnixFileMode throws there; elsewhere nobody but
        // the owner may read or write the cache.
        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(CacheOf(player)));
        }
    }

    /// <summary>
    /// The rows are no JSON at all, JSON cut off in the middle, a document without info and one
    /// whose settings are null.
    /// </summary>
    [Theory]
    [InlineData("<html>Down for maintenance</html>")]
    [InlineData("""{"info":{},"settings":{"next_ad_delay":""")]
    [InlineData("""{"settings":{"next_ad_delay":11}}""")]
    [InlineData("""{"info":{},"settings":null}""")]
    public void RubbishIsRefusedAndLeavesTheCachedCopyAlone(string answer)
    {
        using var host = new LoopbackHost(answer);
        using var player = Player.Start(Asking(host, host) with { WaitsForLoading = false });
        var cached = File.ReadAllText(CacheOf(player));

        player.UntilInRealTime(() => AppConfig.state == AppConfig.STATE_LOADED);
        Assert.Equal(33, player.Get(() => AppConfig.settings!.next_ad_delay));
        player.Close();

        // Both addresses belong to one host, so two requests mean that a refused answer from the
        // first still leads to the second.
        Assert.Equal(2, host.Requests.Count);
        Assert.Equal(cached, File.ReadAllText(CacheOf(player)));
    }

    [Fact]
    public void SilentHostsDoNotHoldUpTheGameAndAreGivenUpAfterThirtySecondsEach()
    {
        using var silent = new LoopbackHost(body: null);
        using var player = Player.Start(Asking(silent, silent));

        Assert.InRange(player.Get(() => Clock.RealTime), 0, 20);
        // Two hosts at thirty seconds each end at 60, so at 59 loading still goes on and the
        // cached 33 has to arrive within the next three seconds.
        player.Until(() => Clock.RealTime > 59, seconds: 60);
        Assert.Equal(AppConfig.STATE_LOADING, player.Get(() => AppConfig.state));

        player.Until(() => AppConfig.LoadedSettings?.next_ad_delay == 33, seconds: 3);
    }

    [Fact]
    public void WithNoCopyAtAllTheHostsAreAskedAgainHalfAMinuteLater()
    {
        using var player = Player.Start(new PlayerOptions { Settings = new() { ["platform-name"] = "tpay" }, WaitsForLoading = false });
        player.Until(() => AppConfig.state == AppConfig.STATE_FAILED, seconds: 1);

        // The copy is put in place only after the failure, so it can be found by the next attempt
        // alone: not yet after 29 seconds, but within the two that follow.
        File.WriteAllText(CacheOf(player), Served);
        player.Wait(29);
        Assert.Equal(AppConfig.STATE_FAILED, player.Get(() => AppConfig.state));

        player.Until(() => AppConfig.state == AppConfig.STATE_LOADED, seconds: 2);
    }

    /// <summary>
    /// The with expression replaces Settings only, so the BeforeStart step that writes the cache
    /// stays in force.
    /// </summary>
    private static PlayerOptions Asking(LoopbackHost first, LoopbackHost second) =>
        WithCache with { Settings = new() { ["primary-config-host"] = first.Address, ["secondary-config-host"] = second.Address } };

    private static string CacheOf(Player player) => Path.Combine(player.DataFolder, AppConfig.CONFIG_FILE_NAME_JSON);
}
