namespace Engine.Input;

/// <summary>One thing that the player does with a finger, the mouse or the keyboard.</summary>
public abstract record InputEvent;

/// <summary>A press, a movement or a release.</summary>
/// <param name="Id">0 is the mouse or the first finger.</param>
/// <param name="Position">In window pixels, y up.</param>
public sealed record Touch(int Id, Vector2 Position, bool IsPressed) : InputEvent;

/// <param name="Steps">Above 0 to the right and away from the hand. Touchpads also turn by fractions.</param>
public sealed record WheelTurn(Vector2 Steps) : InputEvent;

/// <param name="IsRepeat">The key is held, and the system repeats it as it does for editing.</param>
public sealed record KeyPress(Key Key, bool IsRepeat = false) : InputEvent;

public sealed record KeyRelease(Key Key) : InputEvent;

/// <summary>Text as the keyboard's language and the system's input methods give it.</summary>
public sealed record TypedText(string Text) : InputEvent;
