/*
 * Skia draws straight into the memory of an SDL surface, which is then copied to the window's own
 * surface and presented. Both are kept between frames and rebuilt together when the size changes.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Draws into memory and copies the picture to the window.</summary>
internal sealed unsafe class CpuSurface(SDL_Window* window) : IScreenSurface
{
    private SKSurface? surface;
    private SDL_Surface* pixels;

    public string Description => "the processor";

    public void Show(SKSizeI size, Action<SKCanvas> draw)
    {
        if (surface is null || pixels->w != size.Width || pixels->h != size.Height)
        {
            Dispose();
            pixels = SDL_CreateSurface(size.Width, size.Height, SDL_PIXELFORMAT_BGRX32);
            surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888), pixels->pixels, pixels->pitch);
        }

        draw(surface.Canvas);
        // The window's surface is fetched anew each time because SDL invalidates it when the
        // window is resized.
        SDL_BlitSurface(pixels, null, SDL_GetWindowSurface(window), null);
        SDL_UpdateWindowSurface(window);
    }

    public void Dispose()
    {
        // Skia's surface goes first, since it points into the pixels freed next.
        surface?.Dispose();
        SDL_DestroySurface(pixels);
    }
}
