/*
 * Times how long each item takes to appear in the dress-up scene and checks that a second pass
 * over the same items adds little memory. TryOn equips the items one by one and returns their
 * times in ascending order, with MillisecondsToShow driving the frames itself for each.
 */
using System.Diagnostics;
using SkiaSharp;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class DressingBenchmark : IBenchmark
{
    private const int FramesAllowed = 3;
    private const double NoiseMegabytes = 20;

    public string Name => "dressing";

    public string Description => "Trying on every item in turn in the dress-up scene: how soon each shows, and what memory it leaves.";

    public Task RunAsync(BenchReport report)
    {
        using var surface = SKSurface.Create(new SKImageInfo(540, 960));
        using var player = Player.Start(new PlayerOptions { FullSpeed = true });
        player.Do(() => Scenes.Load(SceneNames.DRESSUP_SCENE_NAME));
        player.Wait(1);
        var canvas = surface.Canvas;
        // Draws the scene once before timing, so its first drawing is not charged to the first
        // item.
        player.Do(() => Runtime.Current.Draw(canvas));
        var items = player.Get(() => ClothingObjectFilterHelper.CurrentAvailableClothes.Select(item => item.Id).ToArray());

        var times = TryOn(player, canvas, items);
        var settled = Memory.ResidentMegabytes();
        // Only its effect on memory matters, so the times are dropped. The items are the same as
        // before, so whatever the first pass cached is already in the baseline.
        TryOn(player, canvas, items);

        var allowed = FramesAllowed * World.FrameTime.TotalMilliseconds;
        report.Note("items", items.Length, "");
        report.AtMost("until a new item is drawn, median", times[times.Count / 2], allowed, "ms");
        // With 200 items this is entry 190 of the sorted times.
        report.AtMost("until a new item is drawn, 95th percentile", times[times.Count * 95 / 100], allowed, "ms");
        report.Note("until a new item is drawn, slowest", times[^1], "ms");
        report.AtMost("memory gained by a second round", Memory.ResidentMegabytes() - settled, NoiseMegabytes, "MB");
        return Task.CompletedTask;
    }

    private static List<double> TryOn(Player player, SKCanvas canvas, int[] items) =>
    [
        .. items.Select(id =>
        {
            // The pause lies outside the timed part.
            player.Wait(0.1);
            return player.Get(() => MillisecondsToShow(id, canvas));
        }).Order(),
    ];

    private static double MillisecondsToShow(int id, SKCanvas canvas)
    {
        var start = Stopwatch.GetTimestamp();
        EventManager.EquipClothingObject(Catalogue.FindClothing(id));
        // Runs at least one frame and one drawing, then goes on until the screen has caught up, so
        // the time covers any loading that delays the item.
        do
        {
            Runtime.Current.Frame();
            Runtime.Current.Draw(canvas);
        }
        while (Screen.IsCatchingUp);

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
