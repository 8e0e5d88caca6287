/*
 * Tests the driver that the other game tests lean on: a Player who taps, types and reads like a
 * person, the PlayScript that steers her by lines of text, and LayoutCheck. Lambdas given to Do,
 * Get and Await run inside that player's game, with its own static state, and their results come
 * back to the test. Where a test needs content of its own, it calls Show within Do. A refused tap
 * surfaces as a PlayException whose message gives the reason, while a script reports failure by
 * returning false and printing it.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Driver;

public sealed class PlayerTests
{
    /// <summary>
    /// Each game has its own copy of this field and the test process has another, which is how
    /// state that leaks between them would show.
    /// </summary>
    private static int counter;

    [Fact]
    public void TapsOnlyWhatAPlayerCouldTap()
    {
        using var player = Player.Start();
        var taps = new List<string>();
        // Each refusal below has its cause here: one button is disabled, one hidden, one lies
        // under a solid backdrop, and thirty rows sit in a scroller 500 high, too low for row 25
        // to be in view at first.
        player.Do(() => Show(Kit.Column(
            Kit.MainButton("Buy all", () => taps.Add("all")),
            Kit.MainButton("Buy", () => taps.Add("one")).Set(button => button.Find<Button>()!.Interactable = false),
            Kit.MainButton("Hidden", () => taps.Add("hidden")).Hidden(),
            Kit.Layers(Kit.MainButton("Under", () => taps.Add("under")).Fill(), Kit.Backdrop().Solid()).Sized(height: 120),
            Kit.Field("Name").Named("NameField"),
            Kit.ScrollDown(Kit.Column(Enumerable.Range(1, 30).Select(row => Kit.Chip($"Row {row}.", () => taps.Add($"row {row}")))))
                .Sized(height: 500))));

        player.Tap("Buy all");
        Assert.All(
            [("Buy", "disabled"), ("Hidden", "not on screen"), ("Under", "covered"), ("Row 25.", "not on screen")],
            refused => Assert.Contains(refused.Item2, Assert.Throws<PlayException>(() => player.Tap(refused.Item1)).Message));
        // The same tap that was refused a moment ago succeeds once the row has been scrolled into
        // view.
        player.ScrollTo("Row 25.");
        player.Tap("Row 25.");
        player.Tap("#NameField");
        player.Type("Zoë");

        player.Sees("Zoë");
        Assert.Equal(["all", "row 25"], taps);
    }

    [Fact]
    public void GamesShareAClockButNoStateAndOnlyFilesSurviveARestart()
    {
        using var ann = Player.Start();
        var bea = ann.World.Join(new PlayerOptions
        {
            TimeZone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), null, null),
            Culture = CultureInfo.GetCultureInfo("tr-TR"),
        });
        // One statement writes both kinds of state, a static field in memory and a preference on
        // file, so that the restart can tell them apart: afterwards the field is 0 and the
        // preference still 7.
        ann.Do(() => Preferences.SetInt("kept", counter = 7));
        Assert.Equal((7, 0, 0), (ann.Get(() => counter), bea.Get(() => counter), counter));

        ann.Skip(TimeSpan.FromHours(8));
        ann.Restart();

        Assert.Equal((0, 7), ann.Get(() => (counter, Preferences.GetInt("kept"))));
        // The skip was made through Ann, yet it moves Bea's time too. Her zone is nine hours
        // ahead, so when Ann reads 20 she reads 29 - 24 = 5.
        Assert.Equal((20, 5), (ann.Get(() => Clock.Now.Hour), bea.Get(() => Clock.Now.Hour)));
        // The Turkish culture writes a decimal comma, which shows that Bea's game runs under the
        // culture from her options.
        Assert.Equal("1,5", bea.Get(() => 1.5.ToString(CultureInfo.CurrentCulture)));
    }

    [Fact]
    public void ValuesOfTheGamesOwnTypesCrossBothWays()
    {
        using var player = Player.Start();
        var (sounds, assigned) = (new List<Sound> { Sound.Reward }, 0);

        // The list goes into the game with the lambda, and a new list of the game's own enum comes
        // back with equal values.
        Assert.Equal([Sound.Reward, Sound.Swipe], player.Get(() => sounds.Append(Sound.Swipe).ToList()));
        Assert.Equal(new Rect(0, 0, 1080, 1920), player.Await(async () =>
        {
            await Clock.Delay(3000);
            return Stage.Root.Rect;
        }));
        // An assignment made inside the game must reach the captured local of the test.
        player.Do(() => assigned = sounds.Count);
        Assert.Equal(1, assigned);
        // A stage node is no value that can be handed out, so Get throws, although its Rect passed
        // above.
        Assert.Throws<InvalidOperationException>(() => player.Get(() => Stage.Root));
    }

    [Fact]
    public void LoggedErrorFailsUnlessAllowed()
    {
        using var player = Player.Start();
        player.Do(() => Show(Kit.MainButton("Break", () => throw new FormatException("broken"))));

        Assert.Contains("\"Break\"", Assert.Throws<PlayException>(() => player.Tap("Break")).Message);
        // The first tap fails because the button's exception counts as an error, and the message
        // names the tapped button. AllowError takes a part of the error text and has to come
        // before the tap that provokes it.
        player.AllowError("broken");
        player.Tap("Break");
    }

    /// <summary>
    /// The first case also shows that remarks and blank lines are skipped. In the second, "Gone" is
    /// expected before the tap that brings it up, so the script ends there. A duration is written
    /// like 500ms, not "8 hours".
    /// </summary>
    [Theory]
    [InlineData("# a remark\n\ntap Go\nwait 500ms\nexpect Gone\nlook", true, "texts:")]
    [InlineData("expect Gone\ntap Go", false, "FAILED expect Gone")]
    [InlineData("skip 8 hours", false, "not a duration")]
    [InlineData("dance", false, "The commands are")]
    public void ScriptStopsAtItsFirstFailure(string script, bool succeeds, string printed)
    {
        using var player = Player.Start();
        player.Do(() => Show(Kit.MainButton("Go", () => Show(Kit.Title("Gone")))));
        var output = new StringWriter();

        Assert.Equal(succeeds, new PlayScript(player, output).Run(new StringReader(script)));
        Assert.Contains(printed, output.ToString());
    }

    [Fact]
    public void EntriesWaitForTheGameAndFailIfItDoesNotLoad()
    {
        // With WaitsForLoading off, Start hands over a game that is still loading, so the entries
        // command has to do the waiting and report that it was in vain.
        using var player = Player.Start(new PlayerOptions { FirstRun = true, WaitsForLoading = false });
        var output = new StringWriter();

        Assert.False(new PlayScript(player, output).Run(new StringReader("entries 20")));
        Assert.Contains("did not finish loading", output.ToString());
    }

    [Fact]
    public async Task AScriptLetsOnePlayerVoteOnAnothersEntry()
    {
        using var world = new World();

        new Cast(world).Play("voting");

        var competitions = await world.Backend.GetAsync("Default/live/Comps");
        // Single is part of the check: there must be exactly one duel over all competitions, and
        // in it exactly one user with a like.
        var duel = Assert.Single(competitions.Children.Values.SelectMany(each => each["A"].Children.Values));
        Assert.Equal("Ana", Assert.Single(duel["usrs"].Children.Values, user => user["lc"].Integer > 0)["name"].Text);
    }

    [Fact]
    public void LayoutCheckFindsWhatDoesNotFit()
    {
        using var player = Player.Start();
        // Faults that the game's own screen already has are subtracted later, so that the test
        // depends on the nodes it adds and nothing else.
        var before = player.Get(LayoutCheck.Faults);
        // The stage is 1080 wide, so a close button moved 540 from the centre has its middle on
        // the edge. The hidden icon has no picture either, but must not be reported.
        player.Do(() => Show(Kit.Layers(
            Kit.Title("Fine").Sized(400, 100),
            Kit.Title("Far too many words").Sized(300, 100),
            Kit.Layers(Kit.Title("Clipped").Sized(400, 100)).Sized(100, 100).Clipped(),
            Kit.Icon(null).Named("Blank"),
            Kit.Icon(null).Hidden(),
            Kit.CloseButton(() => { }).At(Anchor.Center, x: 540))));
        player.Wait(0.1);

        Assert.Collection(
            player.Get(LayoutCheck.Faults).Except(before),
            fault => Assert.Contains("\"Far too many words\" overflows", fault),
            fault => Assert.Contains("\"Clipped\" is cut off", fault),
            fault => Assert.Contains("Close is partly off screen", fault),
            fault => Assert.Contains("Blank has no picture", fault));
    }

    /// <summary>
    /// The solid backdrop covers whatever the game shows underneath, so a later Show also takes an
    /// earlier one out of reach.
    /// </summary>
    private static void Show(Node content) => Stage.Add(Kit.Layers(Kit.Backdrop().Solid(), content.Fill(Theme.Margin)), int.MaxValue);
}
