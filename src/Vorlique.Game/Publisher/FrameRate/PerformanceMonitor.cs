using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>A developer's overlay: the frame rate, and a scrolling graph of frame times that a tap at the top left switches.</summary>
public sealed class PerformanceMonitor : Graphic
{
    /// <summary>The frame time at the graph's full height, in seconds.</summary>
    public const float maxDeltaTime = 0.1f;

    public const int maxMsCount = 300;

    private const float AveragedSeconds = 1;
    private const float GraphHeight = 90;

    private readonly Queue<float> bars = new();
    private Label label = null!;
    private FrameCount averaged;
    private bool showsGraph = true;

    /// <summary>The heights of the graph's bars from 0 to 1, oldest first.</summary>
    public IReadOnlyCollection<float> Bars => bars;

    /// <summary>Puts a monitor over the game for the rest of the run, unless there is one.</summary>
    public static PerformanceMonitor Show()
    {
        if (Stage.Find<PerformanceMonitor>() is { } running)
        {
            return running;
        }

        var monitor = new PerformanceMonitor();
        var text = Kit.Heading(out monitor.label).AlignedLeft().AlongTop();
        Stage.Keep(Kit.Layers(text).Named("PerformanceMonitorCanvas").With(monitor), order: int.MaxValue);
        return monitor;
    }

    public override void Draw(Painter painter)
    {
        if (!showsGraph)
        {
            return;
        }

        var corner = Node.Rect.Min + Node.Size * 0.025f;
        painter.FillRect(new Rect(corner.X, corner.Y, maxMsCount, GraphHeight), Theme.Ink.WithAlpha(0.2f));
        foreach (var (index, height) in bars.Index())
        {
            painter.FillRect(new Rect(corner.X + maxMsCount - bars.Count + index, corner.Y, 1, height * GraphHeight), Theme.Mint);
        }
    }

    protected override void OnFrame()
    {
        averaged = averaged.Plus(TimeUtils.capped_unscaled_delta_time);
        if (averaged.Seconds > AveragedSeconds)
        {
            label.Text = string.Create(CultureInfo.InvariantCulture, $"{averaged.Rate:0.0} fps");
            averaged = default;
        }

        bars.Enqueue(Maths.Clamp01(Clock.UnscaledDelta / maxDeltaTime));
        if (bars.Count > maxMsCount)
        {
            bars.Dequeue();
        }

        showsGraph ^= Pointer.WentDown && Node.WorldToLocal(Pointer.Position) / Node.Size + Node.Pivot is { X: <= 0.12f, Y: >= 0.935f };
    }
}
