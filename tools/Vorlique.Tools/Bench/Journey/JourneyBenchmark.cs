/*
 * Plays scripted journeys and looks for frames that take far longer than the floor, a fixed amount
 * of plain Skia drawing. RunAsync plays each journey twice and hands the second play's frames and
 * floors to Judge. Play runs the script line by line, while the callback made by Timing adds each
 * frame that the game runs to a shared list. That list is emptied after each line, which is how a
 * slow frame can be traced to the line that caused it.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Vorlique.Tools;

internal sealed class JourneyBenchmark : IBenchmark
{
    private const int FloorsAllowed = 20;
    private const int FloorsAfterEachStep = 5;
    private const int HitchesNamed = 8;

    private static readonly string[] Journeys = ["first-play", "friends", "chat", "clubs"];

    public string Name => "journey";

    public string Description => "Play the first play and the friends, chat and clubs journeys, drawing every frame, and find the slowest.";

    public Task RunAsync(BenchReport report)
    {
        using var surface = SKSurface.Create(new SKImageInfo(540, 960));
        using var floor = new FloorFrame();
        foreach (var journey in Journeys)
        {
            // The real program is compiled ahead and this one is not, so a rehearsal compiles it. The next game finds its caches empty.
            Play(journey, surface.Canvas, floor);
            SKGraphics.PurgeAllCaches();
            var (frames, floors) = Play(journey, surface.Canvas, floor);
            Console.WriteLine(journey);
            Judge(frames, floors.Order().ElementAt(floors.Count / 2), report);
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// Frames in a fade are reported but not held to the limit. Both kinds must be present, since
    /// Max and the indexes throw on an empty list.
    /// </summary>
    private static void Judge(List<Frame> frames, double floor, BenchReport report)
    {
        var seen = frames.Where(frame => !frame.Hidden).OrderByDescending(frame => frame.Milliseconds).ToList();
        report.Note("  frames", frames.Count, "");
        report.Note("  floor, median", floor, "ms");
        report.Note("  frame, median", seen[seen.Count / 2].Milliseconds, "ms");
        report.Note("  slowest frame in a fade", frames.Where(frame => frame.Hidden).Max(frame => frame.Milliseconds), "ms");
        report.AtMost($"  slowest other frame (limit {FloorsAllowed} × floor)", seen[0].Milliseconds, FloorsAllowed * floor, "ms");
        // The list is sorted slowest first, so TakeWhile can stop at the first frame within the
        // limit: with a floor of 1.5 ms, up to eight frames above 30 ms are named.
        foreach (var hitch in seen.TakeWhile(frame => frame.Milliseconds > FloorsAllowed * floor).Take(HitchesNamed))
        {
            report.Note($"    {hitch.Place}", hitch.Milliseconds, "ms");
        }
    }

    private static (List<Frame> Frames, List<double> Floors) Play(string journey, SKCanvas canvas, FloorFrame floor)
    {
        var timed = new List<(double Milliseconds, bool Hidden)>();
        using var world = World.WithHousePlayers();
        var options = new PlayerOptions { FirstRun = true, FullSpeed = true, WaitsForLoading = false, Frame = Timing(canvas, timed) };
        var cast = new Cast(name => name is null ? world.Join(options) : world.Join(name, options));
        var script = new PlayScript(cast, Console.Out);

        var (frames, floors) = (new List<Frame>(), new List<double>());
        foreach (var (index, line) in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "journeys", $"{journey}.txt")).Index())
        {
            // Each line is run as a script of its own, on the same cast, so that the frames timed
            // by the time it returns belong to that line.
            if (!script.Run(new StringReader(line)))
            {
                throw new PlayException($"The journey \"{journey}\" did not reach its end.");
            }

            // AddRange reads the whole sequence at once, so the list can be cleared straight
            // after. Index counts from 0 and the report's lines from 1.
            frames.AddRange(timed.Select(frame => new Frame(frame.Milliseconds, frame.Hidden, $"line {index + 1}, {line}")));
            timed.Clear();

            // In turns with the game, so that a busy machine slows both alike.
            for (var i = 0; i < FloorsAfterEachStep; i++)
            {
                var start = Stopwatch.GetTimestamp();
                floor.Draw(canvas, scrolled: true);
                floors.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        // The last to leave hands her copy of the game to the next who comes, so each player gets back the one that she rehearsed in.
        cast.Started.Reverse().ToList().ForEach(player => player.Dispose());
        return (frames, floors);
    }

    /// <summary>
    /// The callback writes to the list that Play reads and clears, so both must hold the same
    /// instance.
    /// </summary>
    private static Action Timing(SKCanvas canvas, List<(double, bool)> timed) => () => timed.Add(FrameTimer.Run(canvas));

    private sealed record Frame(double Milliseconds, bool Hidden, string Place);
}
