using Engine.Input;
using SDL;
using static SDL.SDL3;

namespace PDLX.Desktop.Window;

/// <summary>Translates what happens to mouse and keyboard. The mouse is the first finger.</summary>
internal sealed unsafe class WindowInput
{
    private static readonly Vector2 Outside = new(-1f);
    private static readonly Dictionary<SDL_Keycode, Key> Keys = MatchKeys();

    /// <summary>The left button, as the game has been told.</summary>
    private bool isPressed;

    /// <param name="density">Pixels for each of the units in which the system places the mouse.</param>
    /// <param name="height">Of the window, in pixels.</param>
    public void Translate(in SDL_Event happened, float density, int height, Queue<InputEvent> input)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when !IsMovedOn():
                TouchAt(happened.motion.x, happened.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN
            or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // After a release that the system has missed, it leaves out the next press.
                if (!happened.button.down && !isPressed)
                    Press(happened.button, isDown: true);
                Press(happened.button, happened.button.down);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                isPressed = (SDL_GetGlobalMouseState(null, null) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                input.Enqueue(new Touch(0, Outside, IsPressed: false));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Enqueue(new WheelTurn(new Vector2(happened.wheel.x, happened.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when Keys.TryGetValue(happened.key.key, out var key):
                input.Enqueue(new KeyPress(key, happened.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when Keys.TryGetValue(happened.key.key, out var key):
                input.Enqueue(new KeyRelease(key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Enqueue(new TypedText(happened.text.GetText() ?? ""));
                break;
        }

        void Press(in SDL_MouseButtonEvent button, bool isDown)
        {
            isPressed = isDown;
            TouchAt(button.x, button.y);
        }

        void TouchAt(float x, float y) => input.Enqueue(new Touch(0, new Vector2(x * density, height - (y * density)), isPressed));
    }

    /// <summary>Of several movements in a row only the last one counts.</summary>
    private static bool IsMovedOn()
    {
        SDL_Event next;
        var count = SDL_PeepEvents(
            &next,
            1,
            SDL_EventAction.SDL_PEEKEVENT,
            (uint)SDL_EventType.SDL_EVENT_FIRST,
            (uint)SDL_EventType.SDL_EVENT_LAST
        );
        return count > 0 && next.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION;
    }

    private static Dictionary<SDL_Keycode, Key> MatchKeys()
    {
        var keys = new Dictionary<SDL_Keycode, Key>
        {
            [SDL_Keycode.SDLK_RETURN] = Key.Enter,
            [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
            [SDL_Keycode.SDLK_LSHIFT] = Key.LeftShift,
            [SDL_Keycode.SDLK_RSHIFT] = Key.RightShift,
            [SDL_Keycode.SDLK_LCTRL] = Key.LeftControl,
            [SDL_Keycode.SDLK_RCTRL] = Key.RightControl,
            [SDL_Keycode.SDLK_LALT] = Key.LeftAlt,
            [SDL_Keycode.SDLK_RALT] = Key.RightAlt,
            [SDL_Keycode.SDLK_GRAVE] = Key.Backquote,
            [SDL_Keycode.SDLK_EQUALS] = Key.Equal,
        };

        // On a Mac, Command does what Control does elsewhere, such as copying and pasting.
        if (OperatingSystem.IsMacOS())
            keys[SDL_Keycode.SDLK_LGUI] = keys[SDL_Keycode.SDLK_RGUI] = Key.LeftControl;

        // The others have the same name on both sides.
        foreach (var key in Enum.GetValues<Key>())
        {
            if (Enum.TryParse<SDL_Keycode>($"SDLK_{key}".Replace("Digit", "", StringComparison.Ordinal), ignoreCase: true, out var code))
                keys.TryAdd(code, key);
        }

        return keys;
    }
}
