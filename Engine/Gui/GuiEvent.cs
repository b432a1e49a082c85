using Engine.Input;

namespace Engine.Gui;

/// <summary>The purpose of a pass over the developer windows.</summary>
public enum GuiEventKind
{
    /// <summary>Controls report their sizes.</summary>
    Layout,
    Repaint,
    PointerDown,
    PointerDrag,
    PointerUp,
    Wheel,
    KeyDown,
    Text,

    /// <summary>A test or script operates a control by its title.</summary>
    Command,

    /// <summary>A control has consumed the event.</summary>
    Used,
}

/// <param name="Pointer">In pixels of the window, y down.</param>
/// <param name="Change">How far the pointer or the wheel has moved.</param>
/// <param name="Text">What was typed, or the title that a command names.</param>
public readonly record struct GuiEvent(GuiEventKind Kind, Vector2 Pointer, Vector2 Change = default, Key Key = Key.None, string Text = "");
