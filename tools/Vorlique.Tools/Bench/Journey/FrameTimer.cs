using System.Diagnostics;
using SkiaSharp;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;

namespace Vorlique.Tools;

/// <summary>Runs, draws and times the frames of one game, from inside it.</summary>
internal static class FrameTimer
{
    private static Node? sceneShown;

    /// <summary>A frame is hidden when it belongs to a scene's fade, or opens a scene that a script's short cut gave no fade.</summary>
    public static (double Milliseconds, bool Hidden) Run(SKCanvas canvas)
    {
        FileQueue.WaitUntilEmpty();
        var hidden = Transition.InTransition || Scene() != sceneShown;
        var start = Stopwatch.GetTimestamp();
        Runtime.Current.Frame();
        Runtime.Current.Draw(canvas);
        var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        sceneShown = Scene();
        return (milliseconds, hidden || Transition.InTransition);
    }

    private static Node? Scene() => Stage.Root.Children.FirstOrDefault(node => node.Name == Scenes.ActiveName);
}
