/*
 * Checks how an install is drawn into a test and a variant. The first test calls Pick with a
 * country and a draw, without a running game. The others start a Player: one with a cached
 * configuration that holds a test without variants, one to add ABTestSystem nodes to the stage and
 * see which variant they switch on.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Publisher;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

public sealed class ABTestTests
{
    /// <summary>
    /// Shares stack up in list order, but only over tests open to FR: 0.4 is past the first 0.25
    /// and inside the second, 0.6 is past both. A closed test takes no room, so 0.1 reaches test 2
    /// once test 1 is closed. In the last row neither " FR" nor "fr" counts as FR.
    /// </summary>
    [Theory]
    [InlineData(null, null, 0.1, 1)]
    [InlineData(null, null, 0.4, 2)]
    [InlineData(null, null, 0.6, null)]
    [InlineData("DE;AT", null, 0.1, null)]
    [InlineData("DE;AT", "ALL", 0.1, 2)]
    [InlineData("DE;AT", "DE;FR", 0.1, 2)]
    [InlineData("ALL", "DE; FR;fr", 0.4, null)]
    public void AFrenchInstallFallsIntoTheTestWhoseShareCoversItsDraw(string? countries, string? secondTestsCountries, double draw, int? id)
    {
        var running = new AppConfigABTests
        {
            enabled_countries = countries,
            tests =
            [
                new() { test_id = 1, percentage = 0.25 },
                new() { test_id = 2, percentage = 0.25, enabled_countries = secondTestsCountries },
            ],
        };

        Assert.Equal(id, running.Pick("FR", draw)?.test_id);
    }

    [Fact]
    public void ATestWithoutVariantsIsNoTestAndAdsStillStart()
    {
        using var player = Player.Start(PublisherSetup.Configured("""{"ab_tests":{"tests":[{"test_id":4,"percentage":1}]}}"""));

        player.Until(() => AdServices.CanShowAd(AdLocation.KEYWORD_REWARD_COINS));

        Assert.Equal(ABTesting.STATE_DISABLED, player.Get(() => ABTesting.state));
    }

    [Fact]
    public void APlayerKeepsHerVariantUntilTheTestChanges()
    {
        using var player = Player.Start();

        // "Hats 1!" and "hats1" must share a variant, so case, blanks and punctuation in the id
        // make no difference here.
        Assert.Single(Enumerable.Range(0, 10).Select(_ => VariantIn(player, "Hats 1!")).Append(VariantIn(player, "hats1")).Distinct());
        Assert.NotEqual(1, Enumerable.Range(0, 10).Select(test => VariantIn(player, $"test{test}")).Distinct().Count());
    }

    private static int VariantIn(Player player, string testId) => player.Get(() =>
    {
        Variant[] variants = [new(), new(), new(), new()];
        // The node is destroyed at once, so the variant must be initialised during Add; Single
        // then throws unless exactly one was.
        Stage.Add(new Node().With(new ABTestSystem(testId, variants))).Destroy();
        return Array.IndexOf(variants, variants.Single(variant => variant.IsOn));
    });

    private sealed class Variant : IABTestable
    {
        public bool IsOn { get; private set; }

        public void Init() => IsOn = true;
    }
}
