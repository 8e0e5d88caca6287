/*
 * Exercises the saved data of the game, from the text format up to a restart, and the file queue
 * underneath it. Most tests start a Player, change values inside Do, let game time pass with Wait,
 * and then look at the disk or at the values after Close and Open. KeysOnDisk joins the two
 * levels: it drains the queue and parses the main file, so a test sees what has been written and
 * not what is held in memory.
 */
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Services.Telemetry;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

[Collection(nameof(RealTime))]
public sealed class SavedDataTests
{
    /// <summary>
    /// A first run without the loading wait, so a new player_id and session 1 are there as soon as
    /// Start returns.
    /// </summary>
    private static readonly PlayerOptions Quick = new() { FirstRun = true, WaitsForLoading = false };

    [Fact]
    public void TheFileKeepsItsLayoutAndSize()
    {
        // The second value holds quotes, which must come out escaped while the tabs and line
        // breaks of the layout stay as they are.
        var text = SavedDataParserPairs.Format([new("a", "1"), new("b", "say \"hi\"")]);

        Assert.Equal(
            "{\n\t\"pairs\":[\n\t\t{\n\t\t\t\"k\":\"a\",\n\t\t\t\"v\":\"1\"\n\t\t},"
            + "\n\t\t{\n\t\t\t\"k\":\"b\",\n\t\t\t\"v\":\"say \\\"hi\\\"\"\n\t\t}\n\t]\n}",
            text);
        Assert.Equal(100_000, SavedDataParserPairs.Pad(text).Length);
    }

    [Fact]
    public void AnyValueSetJustBeforeQuittingIsInTheFileAtTheNextStart()
    {
        // Written without escaping, this value would close its own pair and add a second
        // player_id, so the id compared after the restart would become "stolen". The backslash,
        // line break and é check the other escapes on the way.
        const string injection = "x\"},{\"k\":\"player_id\",\"v\":\"stolen\\\né";
        const string json = """{"name":"Zoe \"Z\""}""";
        using var player = Player.Start(Quick);
        var id = player.Get(() => SavedData.player_id);
        Assert.Matches("^[0-9]{3}[0-9A-Z]{13}$", id);
        Assert.Equal((true, 1), player.Get(() => (SavedData.first_run, SavedData.session_num)));

        player.Do(() =>
        {
            SavedData.SetString("name", injection);
            SavedData.SetJSON("json", json);
        });
        player.Close();
        // With this file gone, the next start can't take the values from it.
        File.Delete(Path.Combine(player.DataFolder, "preferences.json"));
        player.Open();
        // In the lost-file test Open alone leads to session 2, so this further Init must not count
        // another session.
        player.Do(SavedData.Init);

        Assert.Equal((id, false, 2), player.Get(() => (SavedData.player_id, SavedData.first_run, SavedData.session_num)));
        Assert.Equal((injection, json), player.Get(() => (SavedData.GetString("name", null), SavedData.GetJSON("json", null))));
        // A text that isn't a number gives the caller's default.
        Assert.Equal(7, player.Get(() => SavedData.GetInt("name", 7)));
    }

    [Fact]
    public void ChangesAreWrittenASecondAfterTheFirstOfThem()
    {
        using var player = Player.Start(Quick);
        // Lets the writes caused by the start itself pass, so that "first" begins a new delay.
        player.Wait(2);

        player.Do(() => SavedData.SetInt("first", 1));
        player.Wait(0.8);
        player.Do(() => SavedData.SetInt("second", 2));
        Assert.DoesNotContain("first", KeysOnDisk(player));

        // Now 1.1 seconds after "first" but 0.3 after "second": both are on disk, so a later
        // change joins the pending write and doesn't restart the delay.
        player.Wait(0.3);
        Assert.Superset(new HashSet<string> { "first", "second" }, KeysOnDisk(player).ToHashSet());
    }

    [Theory]
    [InlineData("delete", "file_does_not_exist")]
    [InlineData("damage all", "file_parse_failed")]
    [InlineData("damage main", null)]
    public void ALostFileCostsNoValue(string mishap, string? reportedCause)
    {
        using var errors = new LoopbackHost();
        using var player = Player.Start(Quick with { Settings = new() { ["error-report-address"] = errors.Address } });
        var id = player.Get(() => SavedData.player_id);
        player.Do(() => SavedData.SetInt("answer", 42));
        player.Wait(2);
        player.Close();

        // "delete" and "damage main" touch the main file alone, "damage all" every file whose name
        // begins with saved_data. The values must survive even that, so they can't depend on those
        // files.
        foreach (var file in Directory.GetFiles(player.DataFolder, mishap == "damage all" ? "saved_data*" : SavedData.SAVED_DATA_FILE))
        {
            File.Delete(file);
            if (mishap != "delete")
            {
                File.WriteAllText(file, "{\"pairs\":[{");
            }
        }

        player.Open();

        Assert.Equal((id, 42, 2), player.Get(() => (SavedData.player_id, SavedData.GetInt("answer"), SavedData.session_num)));
        Assert.Equal(
            reportedCause is null ? [] : [$"saved_data_recovered(error_cause={reportedCause})"],
            player.Recorded(HostedAnalytics.Service).Where(call => call.StartsWith("saved_data", StringComparison.Ordinal)));
        // Damage is also sent as an error report, even for "damage main", which records no
        // recovery event.
        if (mishap != "delete")
        {
            Assert.StartsWith("/v3/insert/temp_event?title=test&", errors.WaitFor("&event_data=SavedData%3A%3AGetSavedData"));
        }
    }

    [Fact]
    public void FileOperationsOnOnePathKeepTheirOrderAndFailuresBlockNothing()
    {
        using var player = Player.Start(Quick);
        List<string> results = [];

        player.Do(() =>
        {
            var path = Path.Combine(Device.DataFolder, "notes.txt");
            FileWrapper.ReadFileAsync("", (code, _) => results.Add($"no path {code}"));
            FileWrapper.ReadFileAsync(path, (code, text) => results.Add($"missing {code}{text}"));
            // The folder would have to lie inside notes.txt, so this write fails, and the
            // operations queued after it must still run.
            FileWrapper.WriteFileAsync(Path.Combine(path, "no", "folder"), "", code => results.Add($"no folder {code}"));
            FileWrapper.WriteFileAsync(path, "one");
            FileWrapper.WriteFileAsync(path, "two");
            FileWrapper.AppendFileAsync(path, " three");
            FileWrapper.ReadFileAsync(path, (_, text) => results.Add(text));
            FileWrapper.Deserialize<UDPData>(path, value => results.Add($"parsed {value is not null}"));
            FileQueue.WaitUntilEmpty();
        });
        // The queue is empty by now, yet only the empty path has been answered: the other
        // callbacks wait for a later frame.
        Assert.Equal(["no path FileNotFound"], results);
        player.Wait(0.1);

        Assert.Equal(["no path FileNotFound", "missing FileNotFound", "no folder Error", "two three", "parsed False"], results);
    }

    /// <summary>
    /// Waiting for the queue first makes the read include writes that are still pending. The file
    /// must exist and parse, or the test fails here.
    /// </summary>
    private static string[] KeysOnDisk(Player player) => player.Get(() =>
    {
        FileQueue.WaitUntilEmpty();
        return SavedData.ReadSavedData(Path.Combine(Device.DataFolder, SavedData.SAVED_DATA_FILE))!.ToDictionary().Keys.ToArray();
    });
}
