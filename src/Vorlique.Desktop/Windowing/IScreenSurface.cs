using SkiaSharp;

namespace Vorlique.Desktop;

/// <summary>A way to get Skia's drawing into the window.</summary>
internal interface IScreenSurface : IDisposable
{
    string Description { get; }

    /// <summary>Draws one frame at the window's size in pixels and shows it.</summary>
    void Show(SKSizeI size, Action<SKCanvas> draw);
}
