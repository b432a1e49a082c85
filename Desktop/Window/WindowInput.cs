using Engine.Input;
using SDL;

namespace PDLX.Desktop.Window;

/// <summary>Brings mouse and keyboard into the frame's input. The mouse is the first finger.</summary>
internal sealed class WindowInput
{
    private static readonly Dictionary<SDL_Scancode, Key> Keys = MatchKeys();

    /// <summary>Where the button was pressed or released, in order. Each of them gets a frame of its own.</summary>
    private readonly Queue<(Vector2 Place, bool IsPressed)> clicks = [];
    private readonly List<Key> pressed = [];
    private readonly List<Key> repeated = [];
    private readonly List<Key> released = [];
    private readonly System.Text.StringBuilder text = new();
    private Vector2 place;
    private Vector2 wheel;
    private bool isPressed;

    public unsafe void Add(in SDL_Event next)
    {
        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                place = new Vector2(next.motion.x, next.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN
            or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                place = new Vector2(next.button.x, next.button.y);
                clicks.Enqueue((place, next.button.down));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                wheel += new Vector2(next.wheel.x, next.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when Keys.TryGetValue(next.key.scancode, out var key):
                (next.key.repeat ? repeated : pressed).Add(key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when Keys.TryGetValue(next.key.scancode, out var key):
                released.Add(key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                text.Append(next.text.GetText());
                break;
        }
    }

    public void Fill(InputFrame input, float density, int height)
    {
        var now = place;
        if (clicks.TryDequeue(out var click))
            (now, isPressed) = click;
        input.Touches.Add(new Touch(0, new Vector2(now.X * density, height - (now.Y * density)), isPressed));
        input.Wheel = wheel;
        input.KeysPressed.AddRange(pressed);
        input.KeysRepeated.AddRange(repeated);
        input.KeysReleased.AddRange(released);
        input.Text.Append(text);
        wheel = default;
        pressed.Clear();
        repeated.Clear();
        released.Clear();
        text.Clear();
    }

    private static Dictionary<SDL_Scancode, Key> MatchKeys()
    {
        var keys = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_Scancode.SDL_SCANCODE_RETURN] = Key.Enter,
            [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = Key.Enter,
            [SDL_Scancode.SDL_SCANCODE_LSHIFT] = Key.LeftShift,
            [SDL_Scancode.SDL_SCANCODE_RSHIFT] = Key.RightShift,
            [SDL_Scancode.SDL_SCANCODE_LCTRL] = Key.LeftControl,
            [SDL_Scancode.SDL_SCANCODE_RCTRL] = Key.RightControl,
            [SDL_Scancode.SDL_SCANCODE_LALT] = Key.LeftAlt,
            [SDL_Scancode.SDL_SCANCODE_RALT] = Key.RightAlt,
            [SDL_Scancode.SDL_SCANCODE_GRAVE] = Key.Backquote,
            [SDL_Scancode.SDL_SCANCODE_EQUALS] = Key.Equal,
        };

        // On a Mac, Command does what Control does elsewhere, such as copying and pasting.
        if (OperatingSystem.IsMacOS())
            keys[SDL_Scancode.SDL_SCANCODE_LGUI] = keys[SDL_Scancode.SDL_SCANCODE_RGUI] = Key.LeftControl;

        // The others have the same name on both sides.
        foreach (var key in Enum.GetValues<Key>())
        {
            if (Enum.TryParse<SDL_Scancode>($"SDL_SCANCODE_{key.ToString().Replace("Digit", "")}", ignoreCase: true, out var code))
                keys.TryAdd(code, key);
        }

        return keys;
    }
}
