/*
 * Checks the way of a link from the platform to a method marked with DLRoute. ReplaceManager swaps
 * the game's DeepLinkingManager for one with its own link list and ShopLinks as controller, whose
 * routes write what they received into heard. Each link is then opened through Runtime and
 * compared with the expected line, or with null where no route may run.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

public sealed class DeepLinkTests
{
    /// <summary>
    /// Opened before the game starts, it has to wait for a manager; the slash after "shop" and the
    /// encoded blank must not get in the way.
    /// </summary>
    private const string Launch = "vorlique://mylink/shop/?count=3&name=a%20b";

    [Fact]
    public void OnlyEnabledLinksReachTheirRouteWithTheQueryAsArguments()
    {
        (string Link, string? Heard)[] cases =
        [
            ("vorlique://mylink/shop?count=x&name=", "shop 0 "),
            ("vorlique://mylink/sale?share=0.5&day=Friday&ids=1;2;3", "sale 50 Friday 6"),
            ("vorlique://mylink/sale?day=5&ids=1;b", "sale 0 Sunday "),
            ("vorlique://mylink/Shop", null),
            ("vorlique://mylink/shop?x=1&x=2", null),
            ("vorlique://mylink/hidden", null),
            ("vorlique://other/shop", null),
            ("not a link", null),
        ];
        // German reads "0.5" as 5, so a share of 50 proves that arguments are parsed independently
        // of the culture.
        using var player = Player.Start(new PlayerOptions
        {
            Culture = new CultureInfo("de-DE"),
            BeforeStart = () => Runtime.Current.OpenLink(Launch),
        });
        List<string> heard = [];

        player.Do(() => ReplaceManager(new ShopLinks(heard)));
        Assert.Equal(["shop 3 a b"], heard);

        // Arguments that cannot be converted become the type's default: count=x gives 0, ids=1;b
        // gives null, and day=5 gives Sunday because a number is not taken for a day's name. A
        // route in another case, a repeated query key, a disabled link and a foreign host call
        // nothing.
        foreach (var (link, expected) in cases)
        {
            heard.Clear();
            player.Do(() => Runtime.Current.OpenLink(link));
            // SingleOrDefault throws if a link is heard twice, which matters because the manager
            // is given the same controller two times.
            Assert.Equal((link, expected), (link, heard.SingleOrDefault()));
        }

        Assert.Contains("Provided parameter count cannot be converted to Int32", player.Get(() => string.Concat(SDKDebug.logQueue)));
    }

    private static void ReplaceManager(Component controller)
    {
        List<DeepLinkData> links =
        [
            new(true, "vorlique", "mylink", "/shop/"),
            new(true, "vorlique", "mylink", "sale"),
            new(true, "vorlique", "other", "shop"),
            new(false, "vorlique", "mylink", "hidden"),
        ];
        // The hidden link is enabled for ios only, so it must stay closed on android.
        PlatformDeepLinkData elsewhere = new(true, "ios", [new(true, "vorlique", "mylink", "hidden")]);
        var config = new DeepLinkConfigObject("vorlique", "mylink", [new(true, "android", links), elsewhere]);
        DeepLinkingManager.instance!.Node.Destroy();
        Stage.Keep(new Node().With(new DeepLinkingManager(controller, controller) { deep_link_config = config }));
    }

    [DLController("mylink")]
    private sealed class ShopLinks(List<string> heard) : Component
    {
        [DLRoute("shop")]
        public void Shop(int count, string? name) => heard.Add($"shop {count} {name}");

        [DLRoute("/sale")]
        public void Sale(double share, DayOfWeek day, int[]? ids) => heard.Add($"sale {share * 100} {day} {ids?.Sum()}");

        [DLRoute("hidden")]
        public void Hidden() => heard.Add("hidden");
    }
}
