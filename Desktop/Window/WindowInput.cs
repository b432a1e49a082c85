using System.Text;
using Engine.Input;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>Brings mouse and keyboard into the frame's input. The mouse is the first finger.</summary>
public sealed class WindowInput : IDisposable
{
    private static readonly (KeyboardKey Device, Key Key)[] Keys = MatchKeys();

    private readonly bool[] isHeld = new bool[Keys.Length];
    private readonly RawMouse? rawMouse = RawMouse.Watch();
    private bool isPointerDown;

    public void Read(InputFrame input, int windowHeight)
    {
        ReadPointer(input, windowHeight);
        ReadPressedKeys(input);
        ReadHeldKeys(input);
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            if (Rune.TryCreate(character, out var rune))
                input.Text.Append(rune);
        }
    }

    public void Dispose() => rawMouse?.Dispose();

    private void ReadPointer(InputFrame input, int windowHeight)
    {
        var (hasClick, wheelSteps) = rawMouse?.Take() ?? default;

        // A click that began and ended since the last frame shows as pressed for this frame, and ends in the next.
        var wasClicked = hasClick && Raylib.IsCursorOnScreen();
        var wasDown = isPointerDown;
        isPointerDown = Raylib.IsMouseButtonDown(MouseButton.Left) || (wasClicked && !wasDown);

        // What is grabbed lies where the button went down, even if the mouse has moved on since.
        var place = Raylib.GetMousePosition();
        if (isPointerDown && !wasDown)
            place -= Raylib.GetGestureDragVector() * new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        input.Touches.Add(new Touch(0, new Vector2(place.X, windowHeight - place.Y), isPointerDown));

        // The library's step proves that the wheel turned over this window; the count tells how far.
        var wheel = Raylib.GetMouseWheelMoveV();
        input.Wheel = wheel.Y != 0f && Math.Abs(wheelSteps) > Math.Abs(wheel.Y) ? wheel with { Y = wheelSteps } : wheel;
    }

    /// <summary>The queue also holds keys that are up again already.</summary>
    private void ReadPressedKeys(InputFrame input)
    {
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            var index = Array.FindIndex(Keys, pair => (int)pair.Device == pressed);
            if (index < 0)
                continue;

            input.KeysPressed.Add(Keys[index].Key);
            isHeld[index] = true;
        }
    }

    private void ReadHeldKeys(InputFrame input)
    {
        for (var i = 0; i < Keys.Length; i++)
        {
            if (!isHeld[i])
                continue;

            if (Raylib.IsKeyPressedRepeat(Keys[i].Device))
                input.KeysRepeated.Add(Keys[i].Key);
            if (Raylib.IsKeyDown(Keys[i].Device))
                continue;

            isHeld[i] = false;
            input.KeysReleased.Add(Keys[i].Key);
        }
    }

    /// <summary>Most keys have the same name on both sides.</summary>
    private static (KeyboardKey, Key)[] MatchKeys()
    {
        var pairs = new List<(KeyboardKey, Key)> { (KeyboardKey.Grave, Key.Backquote), (KeyboardKey.KpEnter, Key.Enter) };
        // On a Mac, Command does what Control does elsewhere, such as copying and pasting.
        if (OperatingSystem.IsMacOS())
            pairs.AddRange([(KeyboardKey.LeftSuper, Key.LeftControl), (KeyboardKey.RightSuper, Key.RightControl)]);

        foreach (var key in Enum.GetValues<Key>())
        {
            if (key is >= Key.Digit0 and <= Key.Digit9)
                pairs.Add((KeyboardKey.Zero + (key - Key.Digit0), key));
            else if (key != Key.None && Enum.TryParse<KeyboardKey>(key.ToString(), out var device))
                pairs.Add((device, key));
        }

        return [.. pairs];
    }
}
