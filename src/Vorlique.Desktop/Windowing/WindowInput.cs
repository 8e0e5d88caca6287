/*
 * Carries input one way and the engine's wishes the other. Handle turns each SDL event it knows
 * into a call on the runtime's InputRouter, and Reflect compares the router's cursor and focus
 * with the last ones seen and tells SDL only about changes. SDL reports positions in window
 * coordinates while the engine takes pixels, so positions are multiplied by the window's pixel
 * density on the way in and divided by it on the way out.
 */
using SDL;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Passes the window's mouse and keyboard to the engine, and shows the cursor and text entry that the engine asks for.</summary>
internal sealed unsafe class WindowInput(Window window, Runtime runtime)
{
    /// <summary>
    /// Created once and looked up by Reflect, so a Cursor value without an entry here would throw
    /// there. Stored as nint because a pointer type cannot be a type argument.
    /// </summary>
    private readonly Dictionary<Cursor, nint> cursors = new()
    {
        [Cursor.Arrow] = (nint)SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT),
        [Cursor.Hand] = (nint)SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER),
        [Cursor.Text] = (nint)SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT),
    };

    private Cursor cursor;
    private TextField? focus;
    /// <summary>
    /// True from a press passed to the engine until its release or until the window is minimised.
    /// Release uses it to see whether a press must be supplied first.
    /// </summary>
    private bool isHeld;

    private static SDL_Keymod WordKey => OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_ALT : SDL_Keymod.SDL_KMOD_CTRL;

    private InputRouter Input => runtime.Input;

    public void Handle(SDL_Event message)
    {
        switch (message.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.PointerMove(ToPixel(message.motion.x, message.motion.y));
                break;
            // Moves the pointer to (-1, -1), outside the window, so that nothing stays under it.
            // With the button down it keeps its last place, so a drag over the edge goes on.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !Pointer.IsDown:
                Input.PointerMove(-Vector2.One);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when message.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Press(ToPixel(message.button.x, message.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when message.button.Button == SDLButton.SDL_BUTTON_LEFT && !window.IsMinimised:
                Release(ToPixel(message.button.x, message.button.y));
                break;
            // Forgets the press, so that the next release handled after the window returns brings
            // its own PointerDown, at the place of that release.
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                isHeld = false;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Wheel(new Vector2(message.wheel.x, message.wheel.y));
                break;
            // Keys that KeyOf does not know are dropped. Held keys repeat, so Backspace goes on
            // deleting, but Escape acts once for each press.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(message.key) is { } key && !(key == Key.Escape && message.key.repeat):
                Input.KeyDown(key, shift: (message.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, byWord: (message.key.mod & WordKey) != 0);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Type(message.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Compose(message.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>Follows what the last frame changed.</summary>
    public void Reflect()
    {
        if (cursor != Input.Cursor)
        {
            cursor = Input.Cursor;
            SDL_SetCursor((SDL_Cursor*)cursors[cursor]);
        }

        if (focus != Input.Focus)
        {
            focus = Input.Focus;
            // Stopping first ends entry in the old field even when another takes the focus at
            // once. With no focus it stays stopped.
            SDL_StopTextInput(window.Handle);
            if (focus is not null)
            {
                StartTextInput(focus.Node.WorldRect);
            }
        }
    }

    private void Press(Vector2 pixel)
    {
        isHeld = true;
        Input.PointerDown(pixel);
    }

    // A button let go while the window was minimised counts as held until its next release, so of the next click only that is reported.
    private void Release(Vector2 pixel)
    {
        if (!isHeld)
        {
            Input.PointerDown(pixel);
        }

        isHeld = false;
        Input.PointerUp(pixel);
    }

    private static Key? KeyOf(SDL_KeyboardEvent stroke)
    {
        // Ctrl with Alt is how some keyboards type their extra letters.
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        // Ctrl+C, or Cmd+C on macOS, gives Copy. A plain C gives null here and reaches the engine
        // through the text input event instead.
        var shortcut = (stroke.mod & command) != 0 && (stroke.mod & SDL_Keymod.SDL_KMOD_ALT) == 0;
        return stroke.key switch
        {
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_TAB => Key.Tab,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_ESCAPE => Key.Escape,
            SDL_Keycode.SDLK_A when shortcut => Key.SelectAll,
            SDL_Keycode.SDLK_X when shortcut => Key.Cut,
            SDL_Keycode.SDLK_C when shortcut => Key.Copy,
            SDL_Keycode.SDLK_V when shortcut => Key.Paste,
            _ => null,
        };
    }

    /// <summary>Tells the input method where the field is, so that its candidates appear beside it.</summary>
    private void StartTextInput(Rect field)
    {
        // SDL wants the area in window coordinates, the reverse of ToPixel: at a density of 2, a
        // corner at pixel (200, 600) becomes (100, 300).
        var corner = runtime.ToWindow(new Vector2(field.Left, field.Top)) / window.PixelDensity;
        var size = field.Size * Screen.PixelsPerUnit / window.PixelDensity;
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window.Handle, &area, 0);
        SDL_StartTextInput(window.Handle);
    }

    private Vector2 ToPixel(float x, float y) => new Vector2(x, y) * window.PixelDensity;
}
