using System.Text.RegularExpressions;
using SDL;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>The connection to the system's windows. SDL runs for as long as this object lives.</summary>
internal sealed class Display : IDisposable
{
    /// <exception cref="StartupException">There is no display.</exception>
    public Display()
    {
        SDL_SetAppMetadata("Vorlique", null, "vorlique");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");

        // Through XInput2 a very short click arrives twice when the window manager grabs the button to raise the window.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");

        // Without a display SDL falls back to a driver that shows nothing.
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) || SDL_GetCurrentVideoDriver() is "offscreen" or "dummy" or "evdev")
        {
            throw new StartupException("there is no display to open a window on.");
        }
    }

    /// <summary>Shows a message box until the player closes it. Without a screen it does nothing.</summary>
    public static unsafe void ShowError(string text)
    {
        // The box does not wrap its text.
        var lines = Regex.Replace(text, @"(.{1,70})(?: |$)", "$1\n");
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Vorlique cannot start", lines, null);
    }

    public void Dispose() => SDL_Quit();
}
