/*
 * Drives the debug console as a tester would: taps in the corner bring up a field, the password
 * unlocks it, and tabs and commands follow. Tester supplies the options that make the console
 * available, and OpenConsole skips the taps where they are not the subject. Texts, popups, the log
 * and recorded service calls show the outcome. Several tests restart the player, because both the
 * open console and the debugging switches have to survive that.
 */
using System.Numerics;
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Tools;
using static Vorlique.Game.Tests.PublisherSetup;

namespace Vorlique.Game.Tests.Publisher;

public sealed class DebugConsoleTests
{
    private const string Field = "#ConsoleField";
    private const string GameInfo = "Game ID: com.wistrel.vorlique.free";

    [Fact]
    public void SevenTapsInARowAndThePasswordOpenItUntilItIsClosed()
    {
        using var player = Player.Start(Tester());
        // A tap elsewhere breaks the row: six taps, the stray one and six more show nothing, and
        // the next corner tap is the seventh since the break.
        player.TapCorner(6);
        player.Tap(2, 2);
        player.TapCorner(6);
        Assert.False(player.CanSee(Field));

        player.TapCorner(1);
        player.Type(ConsoleAccess.Password);
        Assert.Contains("••••••", player.Texts);
        player.Press(Key.Enter);
        player.Sees(GameInfo);

        player.Restart();
        // Waiting past the input limit proves that an unlocked console, restored after the
        // restart, is not hidden by the timeout that applies to a locked one.
        player.Wait(DebugConsole.INPUT_ACTIVATION_LIMIT + 1);
        player.Tap("Shop");
        Assert.Contains("IAPShopPopup", player.Popups);

        player.Tap(Field);
        player.Command("close");
        Assert.False(player.CanSee(Field));
        player.Restart();
        Assert.False(player.CanSee(Field));
    }

    [Fact]
    public void AWrongPasswordOrFifteenSecondsHideTheFieldAndOnlyLockedCommandsRunInIt()
    {
        using var player = Player.Start(Tester());
        List<string> heard = [];
        player.Do(() => DebugConsole.AddCommand("ping", "Answers", heard.Add, enableOnLockedConsole: true));

        // The password is compared exactly, so a trailing blank makes it wrong, and "help" is not
        // among the commands that a locked console accepts.
        foreach (var entry in new[] { ConsoleAccess.Password + " ", "help" })
        {
            player.TapCorner();
            player.Command(entry);
            Assert.False(player.CanSee(Field));
        }

        player.TapCorner();
        // A command enabled for the locked console runs and leaves the field open. The password
        // typed next is not confirmed with Enter, so it unlocks nothing and the field is gone at
        // 15 seconds, though still there at 14.
        player.Command("ping me");
        player.Type(ConsoleAccess.Password);
        player.Wait(14);
        Assert.True(player.CanSee(Field));
        player.Wait(1);

        Assert.False(player.CanSee(Field));
        Assert.Equal(["ping me"], heard);
    }

    [Fact]
    public void WithoutADigestNeitherTapsNorASavedStateShowIt()
    {
        // These options carry no digest, and the saved state claims that the console was left
        // open; neither that nor the taps may show it.
        using var player = Player.Start(new PlayerOptions { BeforeStart = () => Preferences.SetInt(DebugConsole.KEY_SAVED_STATE, 1) });

        player.TapCorner();

        Assert.False(player.CanSee(Field));
    }

    [Theory]
    [InlineData(SceneNames.COMPETITIONMAP_SCENE_NAME)]
    [InlineData(SceneNames.ROOM_SCENE_NAME)]
    [InlineData(SceneNames.DRESSUP_SCENE_NAME)]
    [InlineData(SceneNames.VOTE_SCENE_NAME)]
    [InlineData(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME)]
    public void TheCornerHoldsNoButton(string scene)
    {
        using var player = Player.Start();
        player.GoTo(scene);
        player.ClosePopups();
        player.Wait(1);

        // Walks a grid of points two units apart, up to about 600 by 200 back from the Screen.Size
        // corner, and keeps those that the hidden button covers. OfType drops the points with no
        // button above them, so a name in the list is a button that the taps would press by
        // accident. ToList runs the query inside Get, where the game's state may be read.
        Assert.Empty(player.Get(() => (
            from x in Enumerable.Range(0, 300)
            from y in Enumerable.Range(0, 100)
            let point = Screen.Size - new Vector2(x, y) * 2
            where ActionButton.Covers(point)
            select Pointer.HitTest(point)?.FindAbove<Button>()?.Node.Name).OfType<string>().Distinct().ToList()));
    }

    [Fact]
    public void InAWideWindowTheWallpaperBesideTheTopBarIsPartOfTheCorner()
    {
        using var player = Player.Start(Tester());
        player.Resize(1920, 1080);

        // The point that must not open the console comes first, since a field opened by the other
        // one would still be showing.
        foreach (var (y, opens) in new[] { (500, false), (50, true) })
        {
            Enumerable.Range(0, DebugConsole.CLICK_THRESHOLD).ToList().ForEach(_ => player.Tap(1800, y, thenWait: 0.1));
            Assert.Equal(opens, player.CanSee(Field));
        }
    }

    [Fact]
    public void CodeCanAddATabAndRemoveItWhileItShows()
    {
        using var player = Player.Start(Tester());
        player.Do(() => DebugConsole.AddTab("Extra", () => Kit.Paragraph("Hello, tester")));
        player.OpenConsole("Extra");
        player.Sees("Hello, tester");

        player.Do(() => DebugConsole.RemoveTab("Extra"));

        // Removing the tab on show must leave neither its title nor anything that blocks the game,
        // hence the tap on Shop.
        player.DoesNotSee("Extra");
        player.Tap("Shop");
        Assert.Contains("IAPShopPopup", player.Popups);
    }

    [Fact]
    public void CommandsAnswerLiterallyInTheLogsTab()
    {
        using var player = Player.Start(Tester());
        player.OpenConsole();
        // Adding a name that exists replaces the command: help lists 'close' once, with the new
        // description.
        player.Do(() => DebugConsole.AddCommand("close", "Leaves", _ => { }));

        player.Command("help");
        // Only the first word is the command's name, so "y" is missing from the answer, and the
        // tags must appear as typed instead of turning the text bold.
        player.Command("<b>x</b> y");

        player.Sees("List of all available commands: 'close' - Leaves 'help' - List of all commands");
        player.Sees("Command '<b>x</b>' not found, use 'help' to get all commands");
    }

    [Fact]
    public void LogsKeepTheLatestLinesAndCanBePausedCopiedAndSaved()
    {
        using var player = Player.Start(Tester());
        // More lines than the tab keeps: 199 must still be there and 149 must have dropped out.
        player.Do(() => Enumerable.Range(0, 200).ToList().ForEach(number => Log.Info($"line {number}.")));
        player.Do(() => Log.Info(new string('w', 101)));
        player.OpenConsole("Logs");
        // One character over the limit, so the line is cut to 100 and gets three dots.
        player.Sees(new string('w', 100) + "...");

        player.Tap("Pause Logs");
        // A line logged during the pause is lost for the tab, not held back until logging
        // continues.
        player.Do(() => Log.Info("unheard"));
        player.Tap("Continue Logs");
        player.Tap("Copy Logs");
        var copied = player.Get(() => Device.Clipboard);
        Assert.StartsWith("Social Network Package: 1.1.2 March 22, 2022\nSocial event recorder: ", copied);
        Assert.All(["line 199.", "AdServices.state: 3"], text => Assert.Contains(text, copied));
        Assert.All(["line 149.", "unheard"], text => Assert.DoesNotContain(text, copied));

        player.Tap("Save Logs");
        player.Sees("Logs were saved in: ");
        var file = Assert.Single(Directory.GetFiles(player.DataFolder, "_com.wistrel.vorlique.free_??-??_logs.txt"));
        Assert.Contains("line 199.", File.ReadAllText(file));

        File.Delete(file);
        // A directory under the same name makes the second save fail, so the error must show and
        // the log must still hold a single success line.
        Directory.CreateDirectory(file);
        player.Tap("Save Logs");
        player.Sees("Logs could not be saved in: ");
        Assert.Single(player.Log, line => line.Contains("Logs were saved"));
    }

    [Fact]
    public void ASwitchShowsItsServicesLinesWithoutKeysAndStartsItInTestModeNextTime()
    {
        using var player = Player.Start(Tester(Configured("""{"ad_tracker_enabled":true}""")));
        player.StartAd();
        player.WatchAd();
        player.OpenConsole("SDK Debugging Logs");
        Assert.False(player.CanSee("KorvAds: "));

        player.Tap("SDK Debugging");
        // The switch brings in the lines of its own service; those of IronSource Mediation stay
        // hidden.
        player.Tap("#Switch-KorvAds");
        player.Tap("SDK Debugging Logs");
        player.Sees("KorvAds: Event panel ad loaded");
        Assert.False(player.CanSee("IronSource Mediation: "));

        // Both tabs are searched, because a key masked in one could still stand in the other.
        var kept = player.Get(() => DebugConsole.instance!.SdkLogs.Text + DebugConsole.instance.Logs.Text);
        Assert.Contains("ad_key=****", kept);
        Assert.DoesNotContain("house", kept);

        player.Restart();
        // The switch is saved, and the library is told of it when the next run starts.
        Assert.Contains("setDebugMode(0=True)", player.Recorded(Services.Native.KorvAdsLibrary.Service));
    }

    [Fact]
    public void WhileItIsOpenAScenesFrameRateIsShownInsteadOfReported()
    {
        using var player = Player.Start(Tester());
        player.OpenConsole();

        // A measurement takes ten seconds, so 16 leave time for the scene's first one to finish.
        player.Sees("'CompetitionMapScene' average FPS: 60. Measure duration: 10s.", 16);
        player.DoesNotSee("average FPS", 11);

        Assert.DoesNotContain(player.Log, line => line.Contains("FPS tracked"));
    }
}
