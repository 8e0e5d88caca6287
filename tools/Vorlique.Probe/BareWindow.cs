using System.Diagnostics;
using SkiaSharp;
using Vorlique.Desktop;

namespace Vorlique.Probe;

/// <summary>The floor of the start: the game's window with its SVG icon and a line of text, and no engine, backend or game.</summary>
internal static class BareWindow
{
    public static void Show()
    {
        using var display = new Display();
        using var window = new Window(Environment.GetCommandLineArgs().Contains("--no-gpu") ? Renderer.Processor : Renderer.OpenGL);
        using var typeface = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-SemiBold.ttf"));
        using var font = new SKFont(typeface, 32);
        using var ink = new SKPaint { IsAntialias = true };

        window.Surface.Show(window.PixelSize, Draw);
        Figures.Report("ready");
        for (var shown = Stopwatch.StartNew(); shown.Elapsed.TotalSeconds < Figures.SettlingSeconds;)
        {
            Thread.Sleep(window.RefreshInterval);
            window.Surface.Show(window.PixelSize, Draw);
        }

        Figures.Report("settled");

        void Draw(SKCanvas canvas)
        {
            canvas.Clear(SKColors.MistyRose);
            canvas.DrawText("Vorlique", 40, 80, SKTextAlign.Left, font, ink);
        }
    }
}
