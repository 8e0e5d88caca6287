/*
 * Runs the integration tests that the console offers and reads their result rows. ContentCopy
 * replaces the shipped list where a test needs its own, and a wait lets the attempts take place.
 * Lines turns the controller's Outcomes into "result: text" strings, and Failures keeps the failed
 * ones in order, so the tests can compare whole rows without looking at the screen.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Publisher;
using Vorlique.Tools;
using static Vorlique.Game.Tests.PublisherSetup;

namespace Vorlique.Game.Tests.Publisher;

public sealed class IntegrationTestTests
{
    private const string AllPassed = "All integration tests passed";

    [Fact]
    public void TheShippedListPassesOnceConsentIsGivenWithTwoWarnings()
    {
        // On a first run consent is still open, so Korv Ads fails until Accept is tapped, and
        // later attempts turn the row around.
        using var player = Player.Start(Tester(new PlayerOptions { FirstRun = true, WaitsForLoading = false }));
        player.Wait(6);
        Assert.Contains("Failed: Korv Ads", Lines(player));

        player.Tap("Accept");
        player.Follow();
        player.OpenConsole("Integration tests");
        player.Sees(AllPassed, 12);

        // This counts lines, and a single test may contribute several. The network ids below must
        // come out masked.
        Assert.Equal(3, Lines(player).Count(line => line.StartsWith("Warning: ", StringComparison.Ordinal)));
        Assert.Contains("Warning: Advertising ID Test", Lines(player));
        Assert.Contains("Succeeded: Configs were loaded\nNetwork Ids:\n****\n****", Lines(player));
    }

    [Fact]
    public void WithoutThePublishersNetworkItsRowIsRed()
    {
        // The network has to go before the start, since the services are set up from this list.
        var options = new PlayerOptions { BeforeStart = () => AdServices.Networks.Remove(AdService.SERVICE_KORVADS) };
        using var player = Player.Start(Tester(options));
        player.OpenConsole("Integration tests");

        player.ScrollTo("Korv Ads");
        player.Tap("Korv Ads");

        player.Sees("Packages were not initialised");
        player.Sees("Time till next attempt: ");
        // A failed row has two lines, the test's title and then the reason.
        Assert.Equal(["Failed: Korv Ads", "Failed: Packages were not initialised"], Failures(player));
    }

    /// <summary>
    /// In order: a list that does not parse, a class that exists but is no test, a name without a
    /// class, a test whose configuration is missing, and a mediation package that is not part of
    /// the build.
    /// </summary>
    [Theory]
    [InlineData("not json", "Could not load the list of tests")]
    [InlineData("""{"data":[{"test_class":"Vorlique.Game.Publisher.AES","enabled":true}]}""", "Vorlique.Game.Publisher.AES is not a test.")]
    [InlineData("""{"data":[{"test_class":"Nope","enabled":true}]}""", "Could not find test class")]
    [InlineData("""{"data":[{"test_class":"Vorlique.Game.Publisher.SoomlaTest","enabled":true}]}""", "Configs were not loaded")]
    [InlineData(
        """{"data":[{"test_class":"Vorlique.Game.Publisher.IronSourceTest","argument":"ironsource_mediation_pangle","enabled":true}]}""",
        "GEN_IRONSOURCE_MEDIATION_PANGLE")]
    public void AListThatCannotPassShowsWhy(string list, string failure)
    {
        using var content = new ContentCopy().With(IntegrationTestDataRoot.ContentPath, list);
        using var player = Player.Start(Tester(new PlayerOptions { ContentFolder = content.Folder }));

        player.OpenConsole("Integration tests");
        player.Wait(6);

        Assert.Contains($"Failed: {failure}", Failures(player));
        Assert.False(player.CanSee(AllPassed));
    }

    [Fact]
    public void AttemptsRepeatAfterDoublingPausesAndEachTestKeepsItsOwnRow()
    {
        using var content = new ContentCopy().With(IntegrationTestDataRoot.ContentPath, """
            {"data":[{"test_class":"Vorlique.Game.Publisher.DummyTest","enabled":true},{"test_class":"Dummy","enabled":true}]}
            """);
        using var player = Player.Start(Tester(new PlayerOptions { ContentFolder = content.Folder }));

        // DummyTest fails in two ways before it passes: with an exception by second 14, with
        // missing packages by second 34, and with success within two seconds more.
        player.Until(() => Engine.Clock.GameTime > 14);
        Assert.Contains(Failures(player), line => line.Contains("Test exception"));
        player.Until(() => Engine.Clock.GameTime > 34);
        Assert.Contains("Failed: Packages were not initialised", Failures(player));
        player.Wait(2);

        // Each attempt replaces the lines of the one before, so no old failure of DummyTest
        // remains. "Dummy" has no class and keeps failing in a row of its own, despite the similar
        // name.
        Assert.Single(Lines(player), "Succeeded: Dummy Test");
        Assert.Equal(["Failed: Dummy", "Failed: Could not find test class"], Failures(player));
    }

    [Fact]
    public void AnotherAccountsBuildIsHeldToThePublishersRules()
    {
        using var content = new ContentCopy().With(IntegrationTestDataRoot.ContentPath, """
            {"data":[{"argument":"advertising_id","enabled":true},{"argument":"ironsource_mediation_pangle","enabled":true}]}
            """);
        // The bundle id decides which account the build belongs to. The initialiser without new
        // adds to the Settings that are already there.
        var options = new PlayerOptions { ContentFolder = content.Folder, Settings = { ["bundle-id"] = "com.mossweld.game.free" } };
        using var player = Player.Start(Tester(options));

        player.Wait(6);

        // Failed lines come as title and reason, so the even positions pick out the titles.
        Assert.Equal(
            ["Failed: Compliant test failed", "Failed: Wrong Ad Networks added", "Failed: Advertising ID Test"],
            Failures(player).Where((_, index) => index % 2 == 0));
        Assert.Contains("Warning: Missing some default packages", Lines(player));
    }

    /// <summary>
    /// Outcomes holds one list of lines for each test; flattening keeps their order, and ToArray
    /// finishes the query inside Get.
    /// </summary>
    private static string[] Lines(Player player) => player.Get(() =>
        IntegrationTestController.instance!.Outcomes.SelectMany(lines => lines).Select(line => $"{line.result}: {line.text}").ToArray());

    private static string[] Failures(Player player) =>
        [.. Lines(player).Where(line => line.StartsWith("Failed: ", StringComparison.Ordinal))];
}
