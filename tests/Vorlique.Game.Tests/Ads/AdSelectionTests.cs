/*
 * Checks the order in which ready ads are tried and the growing waits after failed loads. Order is
 * called directly with a fixed draw, so its random part is predictable. The back-off test drives
 * one AdData through its service without a running game.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Tests.Ads;

public sealed class AdSelectionTests
{
    /// <summary>
    /// Rates of 1, 1 and 2 give networks 2 and 3 a quarter of the draws each and network 1 half.
    /// 16384 is the last draw for network 2. The drawn ad moves to the front and the others stay in
    /// priority order.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 2, 3, 1 })]
    [InlineData(16384, new[] { 2, 3, 1 })]
    [InlineData(16385, new[] { 3, 2, 1 })]
    [InlineData(65534, new[] { 1, 3, 2 })]
    public void AdsGoByPriorityWithOneDrawnToTheFrontByItsFillRate(int draw, int[] networks)
    {
        AdLocation[] ready = [Ad(1, priority: 2, fillRate: 2), Ad(2, priority: 1, fillRate: 1), Ad(3, priority: 1, fillRate: 1)];

        var order = AdSelection.Order(ready, draw, new Dictionary<string, List<int>>());

        Assert.Equal(networks, order.Select(location => location.ad.ad_network_id));
    }

    [Fact]
    public void EachPreferenceDecidesOneSelection()
    {
        AdLocation[] ready = [Ad(1), Ad(17), Ad(7)];
        Dictionary<string, List<int>> preferred = new() { [AdData.TYPE_VIDEO] = [5, 7, 17] };

        // The calls share one dictionary, and a preference that has decided one does not decide
        // the next. Network 5 is not ready and is passed over. With 7 and 17 used up, the ordinary
        // order puts 1 first.
        var firsts = Enumerable.Range(0, 3).Select(_ => AdSelection.Order(ready, 0, preferred)[0].ad.ad_network_id);

        Assert.Equal([7, 17, 1], firsts);
    }

    [Fact]
    public void FailedLoadsBackOffUntilTheNetworksLimit()
    {
        var service = new IronSourceWrapper(new ScriptedMediation());
        service.SetData(new AppConfigAdNetwork { settings = new() { max_rewarded_video_attempts = 4 } });
        var unit = Ad(7).ad;
        unit.SetAdService(service);
        List<double> waits = [];

        // The count only stops the loop should the limit of four attempts not hold.
        while (unit.CanLoadAd() && waits.Count < 10)
        {
            unit.SetFailedToLoad();
            waits.Add(unit.preload_timeout);
        }

        // The wait starts at 3 and doubles with each failure.
        Assert.Equal([3, 6, 12, 24], waits);
    }

    /// <summary>
    /// By default ads are equal in priority and have no fill rate, so a test names only what it
    /// needs.
    /// </summary>
    private static AdLocation Ad(int network, int priority = 0, double fillRate = 0) => new()
    {
        keyword = AdLocation.KEYWORD_REWARD_COINS,
        ad = new AdData(network, "key", "", AdData.TYPE_VIDEO),
        priority = priority,
        fill_rate = fillRate,
    };
}
