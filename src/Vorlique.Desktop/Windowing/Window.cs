/*
 * Opens the portrait window and gives it a surface to draw on. The constructor tries an OpenGL
 * window with a GpuSurface unless the processor was asked for; if either cannot be had, it opens a
 * plain window with a CpuSurface instead. The window stays hidden until its surface, smallest size
 * and icon are set. Dispose releases the surface before the window it was built on.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>The game's portrait window, on an open <see cref="Display"/>.</summary>
internal sealed unsafe class Window : IDisposable
{
    private const int TallestFirstHeight = 1200;
    private const SDL_WindowFlags Flags =
        SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    /// <exception cref="StartupException">No window can be opened.</exception>
    public Window(Renderer renderer)
    {
        // SDL reads OpenGL attributes when it creates a window, so this comes before Create.
        GpuSurface.RequestFormat();
        Handle = renderer != Renderer.Processor ? Create(Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL) : null;
        if (Handle is not null && GpuSurface.TryCreate(Handle, evenInSoftware: renderer == Renderer.OpenGL) is { } gpu)
        {
            Surface = gpu;
        }
        else
        {
            // Handle is null here if no OpenGL window was asked for or none opened.
            SDL_DestroyWindow(Handle);
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, SDL_GetCurrentVideoDriver() is "x11" or "windows" ? "0" : "1");
            Handle = Create(Flags);
            Surface = Handle is not null
                ? new CpuSurface(Handle)
                : throw new StartupException($"no window could be opened ({SDL_GetError()}).");
        }

        SDL_SetWindowMinimumSize(Handle, 270, 480);
        using var icon = new GameIcon();
        SDL_SetWindowIcon(Handle, icon.Pixels);
        SDL_ShowWindow(Handle);
    }

    public SDL_Window* Handle { get; }

    public IScreenSurface Surface { get; }

    public SKSizeI PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return new SKSizeI(Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>Pixels for each unit of the coordinates in which the system reports the pointer.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(Handle);

    public bool IsMinimised => (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    public TimeSpan RefreshInterval
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
            // A missing mode or a rate under 24, such as 0 for unknown, counts as 60 Hz, about
            // 16.7 ms.
            return TimeSpan.FromSeconds(1 / (mode is not null && mode->refresh_rate >= 24 ? mode->refresh_rate : 60));
        }
    }

    public void BringForward()
    {
        SDL_RestoreWindow(Handle);
        SDL_RaiseWindow(Handle);
    }

    public void Hide() => SDL_HideWindow(Handle);

    public void Dispose()
    {
        Surface.Dispose();
        SDL_DestroyWindow(Handle);
    }

    private static SDL_Window* Create(SDL_WindowFlags flags)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        var tallest = TallestFirstHeight * Math.Max(1, SDL_GetDisplayContentScale(display));
        // Rounding down to a multiple of 16 makes the width exactly 9/16 of the height. With 1040
        // usable units at scale 1, 936 becomes 928 and the width 522.
        var height = (int)(SDL_GetDisplayUsableBounds(display, &room) ? Math.Min(room.h * 0.9f, tallest) : 960) / 16 * 16;
        return SDL_CreateWindow("Vorlique", height * 9 / 16, height, flags);
    }
}
