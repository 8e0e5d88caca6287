/*
 * Measures how long the real desktop program takes to reach a usable map, and how much memory it
 * holds, beside a bare window. RunAsync first plays a game into a temporary folder, so that the
 * program starts as for a returning player, and then MeasureAsync runs it from that folder, with
 * OpenGL and then on the processor. TakeTurnsAsync repeats the bare and full starts and reduces
 * them to medians. With OpenGL the results are held to limits; on the processor they are noted.
 */
using Run = System.Collections.Generic.Dictionary<string, (double Milliseconds, double Megabytes)>;

namespace Vorlique.Tools;

internal sealed class StartBenchmark : IBenchmark
{
    private const int Runs = 5;

    /// <summary>The fade out of the loading scene and into the map, which is the only wait by design.</summary>
    private const double FadeMilliseconds = 400;

    /// <summary>What the allocators' own slack moves by between two readings.</summary>
    private const double NoiseMegabytes = 10;

    private static readonly string LessTheFade = $"    less the fade of {FadeMilliseconds} ms";

    public string Name => "start";

    public string Description => "The real program's start to a returning player's map, beside a bare window; and 200 scene changes.";

    public async Task RunAsync(BenchReport report)
    {
        // This is null when no virtual display is started, and the programs then get no display
        // name. It is disposed after the finally block, once the programs have ended.
        using var display = VirtualDisplay.StartIfNeeded();
        var data = Directory.CreateTempSubdirectory("vorlique-");
        try
        {
            PlayOnce(data.FullName);
            await MeasureAsync(Program("--gpu"), Program("--no-gpu"), report);
        }
        finally
        {
            data.Delete(recursive: true);
        }

        ProbedProgram Program(string rendererOption) => new(data.FullName, display?.Name, rendererOption);
    }

    /// <summary>
    /// The world's clock starts an hour in the past, so this visit lies before the measured ones.
    /// The player is closed before the world is disposed.
    /// </summary>
    private static void PlayOnce(string folder)
    {
        using var world = new World(folder, DateTimeOffset.UtcNow.AddHours(-1));
        var player = world.Join(new PlayerOptions { DataFolder = Path.Combine(folder, "profiles", "solo") });
        player.StandIn("Chicago", openUpTo: "Chicago");
        player.Close();
    }

    private static async Task MeasureAsync(ProbedProgram openGL, ProbedProgram processor, BenchReport report)
    {
        // The tour comes first: it also lets the house players move in and fills the graphics driver's cache, as her last visit would have.
        var tour = await openGL.RunAsync("tour");

        var (bare, game) = await TakeTurnsAsync(openGL);
        Console.WriteLine("With OpenGL");
        report.Note("  bare window, to its first frame", bare.Milliseconds, "ms");
        report.Note("  game, to a usable map", game.Milliseconds, "ms");
        // The fade is taken off the game's time before comparing: with a bare window at 300 ms, a
        // game at 1,200 ms counts as 800 and stays within 900.
        report.AtMost($"{LessTheFade} (limit 3 × bare)", game.Milliseconds - FadeMilliseconds, 3 * bare.Milliseconds, "ms");
        report.Note("  bare window, resident memory", bare.Megabytes, "MB");
        report.AtMost("  game on the map (limit 2 × bare)", game.Megabytes, 2 * bare.Megabytes, "MB");
        report.Note("  with five scenes seen", tour["warm"].Megabytes, "MB");
        // Both readings come from the one tour, so the difference is growth within a single
        // process.
        report.AtMost("  gained over 200 more scene changes", tour["toured"].Megabytes - tour["warm"].Megabytes, NoiseMegabytes, "MB");

        (bare, game) = await TakeTurnsAsync(processor);
        Console.WriteLine("On the processor");
        report.Note("  bare window, to its first frame", bare.Milliseconds, "ms");
        report.Note("  game, to a usable map", game.Milliseconds, "ms");
        report.Note(LessTheFade, game.Milliseconds - FadeMilliseconds, "ms");
        report.Note("  bare window, resident memory", bare.Megabytes, "MB");
        report.Note("  game on the map", game.Megabytes, "MB");
    }

    /// <summary>The two take turns, so that a busy machine slows both alike.</summary>
    private static async Task<(Start Bare, Start Game)> TakeTurnsAsync(ProbedProgram program)
    {
        var (bare, game) = (new List<Run>(), new List<Run>());
        for (var i = 0; i < Runs; i++)
        {
            bare.Add(await program.RunAsync("bare"));
            game.Add(await program.RunAsync("start"));
        }

        return (Typical(bare), Typical(game));
    }

    /// <summary>
    /// Time is read at the probe's "ready" point and memory at "settled", so a run that lacks
    /// either point throws. The two medians are taken apart and may come from different runs.
    /// </summary>
    private static Start Typical(List<Run> runs) =>
        new(Median(runs, run => run["ready"].Milliseconds), Median(runs, run => run["settled"].Megabytes));

    /// <summary>
    /// With five runs this is index 2 of the sorted figures, the third smallest, so one or two slow
    /// runs do not move it far.
    /// </summary>
    private static double Median(List<Run> runs, Func<Run, double> figure) => runs.Select(figure).Order().ElementAt(runs.Count / 2);

    private sealed record Start(double Milliseconds, double Megabytes);
}
