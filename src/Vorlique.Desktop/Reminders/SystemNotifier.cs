/*
 * Shows reminders through SDL's native notification functions, declared here by hand, and
 * remembers the id of each one shown. Withdraw uses those ids to remove them and then forgets
 * them.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>The system's notifications. SDL has them, but its bindings do not.</summary>
internal sealed unsafe partial class SystemNotifier : INotifier
{
    private const string Library = "SDL3";

    private readonly List<uint> shown = [];

    public void Show(string title, string text)
    {
        // The native call reads these pixels, so the icon is kept until the method ends.
        using var icon = new GameIcon();
        SDL_RequestNotificationPermission();
        // An id of 0 means failure and is only logged; any other, such as 7, is bound to id and
        // kept for Withdraw.
        if (SDL_ShowNotification(title, text, icon.Pixels, actions: 0, actionCount: 0) is not 0 and var id)
        {
            shown.Add(id);
        }
        else
        {
            Log.Warning($"The system did not show the reminder \"{title}\": {SDL_GetError()}");
        }
    }

    public void Withdraw()
    {
        shown.ForEach(SDL_RemoveNotification);
        shown.Clear();
    }

    [LibraryImport(Library)]
    private static partial void SDL_RequestNotificationPermission();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, SDL_Surface* image, nint actions, int actionCount);

    [LibraryImport(Library)]
    private static partial void SDL_RemoveNotification(uint id);
}
