/*
 * Renders the embedded SVG once, on construction, into an SDL surface that callers may use until
 * this object is disposed.
 */
using SDL;
using SkiaSharp;
using Svg.Skia;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>The game's icon, as pixels for the system.</summary>
internal sealed unsafe class GameIcon : IDisposable
{
    private const int Side = 128;

    public GameIcon()
    {
        using var source = typeof(GameIcon).Assembly.GetManifestResourceStream("icon.svg")!;
        using var svg = SKSvg.CreateFromStream(source);
        var format = new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        // Wraps the memory of Pixels, whose initialiser has run before this body, so the drawing
        // lands there without a copy.
        using var surface = SKSurface.Create(format, Pixels->pixels, Pixels->pitch);
        surface.Canvas.DrawPicture(svg.Picture);
    }

    public SDL_Surface* Pixels { get; } = SDL_CreateSurface(Side, Side, SDL_PIXELFORMAT_RGBA32);

    public void Dispose() => SDL_DestroySurface(Pixels);
}
