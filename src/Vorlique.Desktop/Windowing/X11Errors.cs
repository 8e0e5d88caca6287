using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>
/// Left to itself, X11 ends the program on the spot at any error. One comes already when the window manager takes its frame off a window
/// that is being hidden, just as SDL asks where that frame is.
/// </summary>
internal static unsafe partial class X11Errors
{
    private static nuint own;

    /// <summary>Called when others have destroyed the window, or the display is gone. SDL survives neither, so the game ends.</summary>
    public static Action? Lost { get; set; }

    public static void Handle(Window window)
    {
        own = (nuint)SDL_GetNumberProperty(SDL_GetWindowProperties(window.Handle), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        if (own != 0)
        {
            XSetErrorHandler(&OnError);
            XSetIOErrorHandler(&OnDisconnected);
        }
    }

    [UnmanagedCallersOnly]
    private static int OnError(nint display, Report* report)
    {
        Log.Warning($"X11 refused request {report->Request} with error {report->Error}.");
        if (report->Resource == own && Lost is not null)
        {
            Lost();
            Environment.Exit(1);
        }

        return 0;
    }

    /// <summary>X11 ends the program when this returns.</summary>
    [UnmanagedCallersOnly]
    private static int OnDisconnected(nint display)
    {
        Lost?.Invoke();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial void XSetErrorHandler(delegate* unmanaged<nint, Report*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial void XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);

    private readonly record struct Report(int Type, nint Display, nuint Resource, nuint Serial, byte Error, byte Request);
}
