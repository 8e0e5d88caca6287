/*
 * Times game frames beside a fixed amount of plain Skia drawing, the floor. RunAsync takes the
 * scenes of the IFrameScenes types that Discovery finds and hands them one by one to Measure,
 * which starts a player, brings it to the scene and samples floor and game in turn. Limits on time
 * are multiples of the floor measured in the same run, so a slower machine raises them as well.
 * The scenes share one surface and one FloorFrame.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Vorlique.Tools;

internal sealed class FramesBenchmark : IBenchmark
{
    private const int WarmUpFrames = 400;
    private const int TimedFrames = 600;

    public string Name => "frames";

    public string Description => "Time whole frames, drawn on the processor, beside the same amount of drawing done straight with Skia.";

    public Task RunAsync(BenchReport report)
    {
        using var surface = SKSurface.Create(new SKImageInfo(540, 960));
        using var floor = new FloorFrame();
        foreach (var scene in Discovery.All<IFrameScenes>().SelectMany(feature => feature.Scenes))
        {
            Measure(scene, floor, surface.Canvas, report);
        }

        return Task.CompletedTask;
    }

    private static void Measure(FrameScene scene, FloorFrame floor, SKCanvas canvas, BenchReport report)
    {
        // Usings are disposed in reverse order, so the player is gone before the content folder
        // that it plays from. A scene without content of its own gets the shipped folder.
        using var content = scene.Content?.Invoke();
        using var player = Player.Start(new PlayerOptions { FullSpeed = true, ContentFolder = content?.Folder ?? ContentCopy.Shipped });
        scene.Reach(player);
        player.Wait(1);

        // The two take turns, so that a busy machine slows both alike.
        var eachFrame = scene.EachFrame;
        // ToList runs the samples before the slice drops the first 400, which leaves the 600 that
        // Percentile counts on.
        var samples = Enumerable.Range(0, WarmUpFrames + TimedFrames).Select(_ =>
        {
            // Advancing the world's clock outside Cost.Of keeps the timers that it fires out of
            // the figures.
            player.World.Time.Advance(World.FrameTime);
            return (
                Copies: Cost.Of(() => floor.Draw(canvas, scrolled: false)),
                Floor: Cost.Of(() => floor.Draw(canvas, scrolled: true)),
                Game: player.Get(() => GameFrame(canvas, eachFrame)));
        }).ToList()[WarmUpFrames..];

        var floorMedian = Percentile(samples.Select(sample => sample.Floor), 0.5);
        var frames = samples.ConvertAll(sample => sample.Game);
        Console.WriteLine(scene.Name);
        report.Note("  floor, median", floorMedian, "ms");
        report.Note("  the floor's tiles as plain copies", Percentile(samples.Select(sample => sample.Copies), 0.5), "ms");
        report.AtMost($"  frame, median (limit {scene.Floors} × floor)", Percentile(frames, 0.5), scene.Floors * floorMedian, "ms");
        if (scene.SlowFloors is { } slowFloors)
        {
            var limit = slowFloors * Percentile(samples.Select(sample => sample.Floor), 0.99);
            report.AtMost($"  frame, 99th percentile (limit {slowFloors} × the floor's)", Percentile(frames, 0.99), limit, "ms");
        }
        else
        {
            report.Note("  frame, 99th percentile", Percentile(frames, 0.99), "ms");
        }

        report.AtMost("  allocated a frame", frames.Average(frame => frame.Bytes), scene.Bytes, "bytes");
    }

    /// <summary>
    /// The cost is taken inside the delegate given to player.Get, so what Get itself does is not
    /// counted, while the scene's own EachFrame step is.
    /// </summary>
    private static Cost GameFrame(SKCanvas canvas, Action? eachFrame) => Cost.Of(() =>
    {
        eachFrame?.Invoke();
        Runtime.Current.Frame();
        Runtime.Current.Draw(canvas);
    });

    /// <summary>
    /// The index comes from TimedFrames and not from the sequence, which must therefore hold 600
    /// costs. A share of 0.5 takes index 300 and 0.99 takes 594; a share of 1 would run past the
    /// end.
    /// </summary>
    private static double Percentile(IEnumerable<Cost> costs, double share) =>
        costs.Select(cost => cost.Milliseconds).Order().ElementAt((int)(TimedFrames * share));

    private readonly record struct Cost(double Milliseconds, long Bytes)
    {
        public static Cost Of(Action work)
        {
            var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            work();
            return new Cost(Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }
    }
}
