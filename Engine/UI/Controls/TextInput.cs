using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>What may be typed, and how it is shown.</summary>
public enum ContentType
{
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,
    Password,
    Pin,

    /// <summary>Only the filter decides.</summary>
    Custom,
}

/// <summary>A field to type into.</summary>
public sealed class TextInput : Selectable, IBeginDragHandler, IDragHandler, IEndDragHandler, ISubmitHandler, IKeyboardHandler
{
    [Serialized]
    public UiEvent<string> Changed { get; } = new();

    /// <summary>Enter was pressed; comes before the end of the edit.</summary>
    [Serialized]
    public UiEvent<string> Submitted { get; } = new();

    [Serialized]
    public UiEvent<string> EditEnded { get; } = new();

    /// <summary>Shows the text.</summary>
    public Label? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    public Graphic? Placeholder { get; set; }

    public ContentType ContentType { get; set; }

    public char MaskCharacter { get; set; } = '*';

    /// <summary>0 sets no limit.</summary>
    public int CharacterLimit { get; set; }

    public bool IsMultiLine { get; set; }

    public bool IsReadOnly { get; set; }

    /// <summary>Sees the text, the place and the typed character; answers the character to insert, or '\0' for none.</summary>
    public Func<string, int, char, char>? Filter { get; set; }

    public string Text { get; set; } = "";

    public bool IsFocused { get; private set; }

    /// <summary>Where the selection began, as an index into the text.</summary>
    public int SelectionAnchor { get; set; }

    /// <summary>Where the caret stands; the text between both ends is selected.</summary>
    public int CaretPosition { get; set; }

    /// <summary>Sets the text without telling the listeners.</summary>
    public void SetSilently(string text) => Text = text;

    /// <summary>Begins the edit, as a click into the field does.</summary>
    public void Activate() { }

    /// <summary>Ends the edit.</summary>
    public void Deactivate() { }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer) { }

    public void OnSubmit() { }

    public bool OnKeyboard(Input.InputFrame keyboard) => false;
}
