namespace Engine.Input;

/// <summary>Keys that the game knows, by their place on a US keyboard.</summary>
public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Insert,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Space,
    LeftShift,
    RightShift,
    LeftControl,
    RightControl,
    LeftAlt,
    RightAlt,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Backquote,
    Minus,
    Equal,
    Comma,
    Period,
    Slash,
}

/// <param name="Id">0 is the mouse or the first finger.</param>
/// <param name="Position">In window pixels, y up.</param>
public readonly record struct Touch(int Id, Vector2 Position, bool IsPressed);

/// <summary>The raw input since the last frame. The window fills one per frame; tests write their own.</summary>
public sealed class InputFrame
{
    /// <summary>The mouse in every frame, fingers while they touch the screen and once more when they leave it.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>Whether the device has a touch screen; not cleared between frames.</summary>
    public bool HasTouchScreen { get; set; }

    public Vector2 Wheel { get; set; }

    public List<Key> KeysPressed { get; } = [];

    /// <summary>The auto-repeats of held editing keys.</summary>
    public List<Key> KeysRepeated { get; } = [];

    public List<Key> KeysReleased { get; } = [];

    /// <summary>Typed characters, as the keyboard's language gives them.</summary>
    public System.Text.StringBuilder Text { get; } = new();

    public void Clear()
    {
        Touches.Clear();
        Wheel = default;
        KeysPressed.Clear();
        KeysRepeated.Clear();
        KeysReleased.Clear();
        Text.Clear();
    }
}
