using Run = System.Collections.Generic.Dictionary<string, (double Milliseconds, double Megabytes)>;

namespace Vorlique.Tools;

internal sealed class StartBenchmark : IBenchmark
{
    private const int Runs = 5;

    /// <summary>The fade out of the loading scene and into the map, which is the only wait by design.</summary>
    private const double FadeMilliseconds = 400;

    /// <summary>What the allocators' own slack moves by between two readings.</summary>
    private const double NoiseMegabytes = 10;

    public string Name => "start";

    public string Description => "The real program's start to a returning player's map, beside a bare window; and 200 scene changes.";

    public async Task RunAsync(BenchReport report)
    {
        using var display = VirtualDisplay.StartIfNeeded();
        var data = Directory.CreateTempSubdirectory("vorlique-");
        try
        {
            PlayOnce(data.FullName);
            await MeasureAsync(new ProbedProgram(data.FullName, display?.Name), report);
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    private static void PlayOnce(string folder)
    {
        using var world = new World(folder, DateTimeOffset.UtcNow.AddHours(-1));
        var player = world.Join(new PlayerOptions { DataFolder = Path.Combine(folder, "profiles", "solo") });
        player.StandIn("Chicago", openUpTo: "Chicago");
        player.Close();
    }

    private static async Task MeasureAsync(ProbedProgram program, BenchReport report)
    {
        // The tour comes first: it also lets the house players move in and fills the graphics driver's cache, as her last visit would have.
        var tour = await program.RunAsync("tour");

        // The two take turns, so that a busy machine slows both alike.
        var (bare, game) = (new List<Run>(), new List<Run>());
        for (var i = 0; i < Runs; i++)
        {
            bare.Add(await program.RunAsync("bare"));
            game.Add(await program.RunAsync("start"));
        }

        var (floorTime, time) = (Median(bare, run => run["ready"].Milliseconds), Median(game, run => run["ready"].Milliseconds));
        report.Note("bare window, to its first frame", floorTime, "ms");
        report.Note("game, to a usable map", time, "ms");
        report.AtMost($"  less the fade of {FadeMilliseconds} ms (limit 4 × bare)", time - FadeMilliseconds, 4 * floorTime, "ms");

        var floorMemory = Median(bare, run => run["settled"].Megabytes);
        report.Note("bare window, resident memory", floorMemory, "MB");
        report.AtMost("game on the map (limit 2 × bare)", Median(game, run => run["settled"].Megabytes), 2 * floorMemory, "MB");
        report.Note("with five scenes seen", tour["warm"].Megabytes, "MB");
        report.AtMost("gained over 200 more scene changes", tour["toured"].Megabytes - tour["warm"].Megabytes, NoiseMegabytes, "MB");
    }

    private static double Median(List<Run> runs, Func<Run, double> figure) => runs.Select(figure).Order().ElementAt(runs.Count / 2);
}
