using System.Runtime.CompilerServices;
using Microsoft.Extensions.Logging;
using SkiaSharp;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Setup;

namespace Vorlique.Tools;

/// <summary>Hosts the game without a window. Like everything in this folder, it runs inside a player's own copy of the game.</summary>
internal static class HeadlessGame
{
    private static SKSizeI size = new(540, 960);

    public static void Create(
        string contentFolder, string dataFolder, TimeProvider time, int seed, ILogger log, StrongBox<string> clipboard, bool usesWorkers)
    {
        _ = new Runtime(new RuntimeSettings
        {
            ContentFolder = contentFolder,
            DataFolder = dataFolder,
            Time = time,
            Seed = seed,
            Logger = log,
            UsesWorkers = usesWorkers,
            ReadClipboard = () => clipboard.Value!,
            WriteClipboard = text => clipboard.Value = text,
        });
    }

    public static bool HasLoaded() => Stage.Find<InitialGameLoader>() is not { Finished: false } && !Transition.InTransition;

    public static void Invoke(Action action) => Runtime.Current.Invoke(action);

    public static void Frame()
    {
        // The disk takes no time on the fake clock; otherwise a run would depend on how busy the machine is.
        FileQueue.WaitUntilEmpty();
        Runtime.Current.Frame();
    }

    public static void Resize(int width, int height)
    {
        size = new SKSizeI(width, height);
        Runtime.Current.Resize(width, height);
    }

    public static byte[] Photograph()
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        Runtime.Current.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        return png.ToArray();
    }
}
