using System.Text;
using Engine.Input;
using Engine.Text;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>A field to type into.</summary>
public sealed class TextInput : Selectable, IPotentialDragHandler, IDragHandler, IKeyboardHandler
{
    private const double BlinkSeconds = 0.5;

    [Serialized]
    private string text = "";

    private TextEditor? editor;
    private TextCaret? caret;
    private string textAtStart = "";
    private double caretMovedAt;
    private Vector2 scrolledIn;

    [Serialized]
    public UiEvent<string> Changed { get; } = new();

    /// <summary>Raised when Enter is pressed, before the edit ends.</summary>
    [Serialized]
    public UiEvent<string> Submitted { get; } = new();

    [Serialized]
    public UiEvent<string> EditEnded { get; } = new();

    /// <summary>Shows the text. A mask around it hides what a long text has scrolled away.</summary>
    public Label? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    public Graphic? Placeholder { get; set; }

    public ContentType ContentType
    {
        get;
        set => SetOption(ref field, value);
    }

    public char MaskCharacter
    {
        get;
        set => SetOption(ref field, value);
    } = '•';

    /// <summary>The longest text; 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    public bool IsMultiLine { get; set; }

    public bool IsReadOnly { get; set; }

    /// <summary>Receives the text, the position and the typed character; returns the character to insert, or '\0' for none.</summary>
    public Func<string, int, char, char>? Filter { get; set; }

    public Color CaretColor { get; set; } = Color.White;

    public Color SelectionColor { get; set; } = Color.FromHex(0xFFB21A, 0.35f);

    public string Text
    {
        get => text;
        set => SetText(value, tellsListeners: true);
    }

    public bool IsFocused { get; private set; }

    /// <summary>Where the selection began, as an index into the text.</summary>
    public int SelectionAnchor
    {
        get => Editor.Anchor;
        set => MoveCaret(value, Editor.Caret);
    }

    /// <summary>Where the caret stands; the text between both ends is selected.</summary>
    public int CaretPosition
    {
        get => Editor.Caret;
        set => MoveCaret(value, value);
    }

    internal bool IsCaretVisible => (World.Clock.UnscaledTime - caretMovedAt) % (2 * BlinkSeconds) < BlinkSeconds;

    protected override bool ShowsSelection => IsFocused;

    private TextEditor Editor => editor ??= new TextEditor(text);

    /// <summary>Sets the text without telling the listeners.</summary>
    public void SetSilently(string newText) => SetText(newText, tellsListeners: false);

    /// <summary>Begins the edit, as a click into the field does.</summary>
    public void Activate()
    {
        if (CanInteract)
            Select();
    }

    /// <summary>Ends the edit.</summary>
    public void Deactivate()
    {
        if (HasKeyboard)
            World.Ui.Events.Select(null);
    }

    /// <summary>Shows the text anew, after the label was changed from outside.</summary>
    public void RefreshLabel()
    {
        if (Placeholder is { } placeholder)
            placeholder.SceneObject.IsActive = text.Length == 0;
        if (Label is not { } label)
            return;

        // What players type is never read as tags.
        label.Style = label.Style with
        {
            IsRich = false,
            Wraps = IsMultiLine,
        };
        label.Text = ContentType.IsHidden() ? new string(MaskCharacter, text.Length) : text;
        if (IsFocused)
            ScrollToCaret(label);
        else
            label.Margins = label.Margins with { Top = 0f, Bottom = 0f };
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        var (wasFocused, seen) = (IsFocused, Label?.Margins ?? default);
        base.OnPointerDown(pointer);
        if (!IsFocused || Label is not { } label)
            return;

        // Selecting the text has scrolled to its end, away from what was clicked.
        label.Margins = seen;
        var place = label.CharacterAt(pointer.Position, pointer.PressCamera);
        if (pointer.ClickCount == 2 && wasFocused)
            SelectWord(place);
        else if (pointer.ClickCount > 2)
            MoveCaret(0, text.Length);
        else
            CaretPosition = place;
    }

    public void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused && Label is { } label)
            MoveCaret(SelectionAnchor, label.CharacterAt(pointer.Position, pointer.PressCamera));
    }

    public override void OnSelected()
    {
        IsFocused = true;
        textAtStart = text;
        MoveCaret(0, text.Length);
    }

    public override void OnDeselected()
    {
        IsFocused = false;
        if (Label is { } label)
            label.Margins = label.Margins with { Left = 0f };
        caret?.MarkDirty();
        EditEnded.Invoke(text);
    }

    public bool OnKeyboard(InputEvent typed)
    {
        if (!IsFocused)
            return false;

        if (typed is KeyPress press)
            Press(press.Key);
        else if (typed is TypedText { Text: var characters })
            Type(characters);
        return true;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (Label is { } label)
            caret = label.GetComponent<TextCaret>() ?? label.SceneObject.AddComponent(new TextCaret { Input = this });
        RefreshLabel();
    }

    protected internal override void OnDisabled()
    {
        if (IsFocused)
            OnDeselected();
        base.OnDisabled();
    }

    protected internal override void Update()
    {
        base.Update();
        if (!IsFocused)
            return;

        caret?.Blink();
        if (IsMultiLine && Label is { } label && label.Area.Size != scrolledIn)
            ScrollToCaret(label);
        if (!CanInteract)
            Deactivate();
    }

    private void Press(Key key)
    {
        var devices = World.Devices;
        var withControl = devices.IsHeld(Key.LeftControl) || devices.IsHeld(Key.RightControl);
        var withShift = devices.IsHeld(Key.LeftShift) || devices.IsHeld(Key.RightShift);
        switch (key)
        {
            case Key.Escape:
                Text = textAtStart;
                Deactivate();
                return;
            case Key.Enter when !IsMultiLine:
                // The edit ends first, so that a handler can give the keyboard to a field, this one included.
                Deactivate();
                Submitted.Invoke(text);
                return;
            case Key.V when withControl:
                Type(World.Platform.Clipboard);
                return;
            case Key.C or Key.X when withControl && ContentType.IsHidden():
                return;
            case Key.Up or Key.Down when IsMultiLine && Label is { } label:
                MoveCaret(withShift ? SelectionAnchor : null, LineBeside(label.Layout, key == Key.Up ? -1 : 1));
                return;
        }

        Editor.IsReadOnly = IsReadOnly;
        Editor.HasLines = IsMultiLine;
        Editor.MaxLength = CharacterLimit > 0 ? CharacterLimit : null;
        if (Editor.Press(key, withShift, withControl, World.Platform))
            TakeOver();
    }

    /// <summary>Writes what may stand in the field, as one change. Both halves of an emoji go in together or not at all.</summary>
    private void Type(string typed)
    {
        if (typed.Length == 0 || IsReadOnly)
            return;

        Editor.HasLines = IsMultiLine;
        Editor.MaxLength = CharacterLimit > 0 ? CharacterLimit : null;
        var start = Editor.SelectionStart;
        var rest = Editor.Text.Remove(start, Editor.SelectionEnd - start);
        var inserted = new StringBuilder();
        foreach (var rune in typed.ReplaceLineEndings("\n").EnumerateRunes())
        {
            var admitted = string.Concat(rune.ToString().Select(character => Admit(character, TextSoFar, start + inserted.Length)));
            if (admitted.All(Editor.Takes) && rest.Length + inserted.Length + admitted.Length <= (Editor.MaxLength ?? int.MaxValue))
                inserted.Append(admitted);
        }

        if (inserted.Length > 0)
            Editor.Insert(inserted.ToString());
        TakeOver();

        string TextSoFar() => rest.Insert(start, inserted.ToString());
    }

    /// <param name="text">Called only where the text matters, because a long one is costly to put together for each character.</param>
    /// <returns>The character to insert, or '\0' for none.</returns>
    private char Admit(char character, Func<string> text, int place)
    {
        if (!ContentType.Allows(character, text, place))
            return '\0';

        return Filter?.Invoke(text(), place, character) ?? character;
    }

    private void TakeOver()
    {
        caretMovedAt = World.Clock.UnscaledTime;
        if (text == Editor.Text)
        {
            RefreshLabel();
            return;
        }

        text = Editor.Text;
        RefreshLabel();
        Changed.Invoke(text);
    }

    private void SetText(string newText, bool tellsListeners)
    {
        newText ??= "";
        if (CharacterLimit > 0)
            newText = TextEditor.Cut(newText, CharacterLimit);
        if (text == newText)
            return;

        text = newText;
        editor?.Replace(newText);
        RefreshLabel();
        if (tellsListeners)
            Changed.Invoke(text);
    }

    private void SetOption<T>(ref T setting, T value)
    {
        setting = value;
        RefreshLabel();
    }

    private void MoveCaret(int? anchor, int place)
    {
        place = Math.Clamp(place, 0, text.Length);
        Editor.Select(Math.Clamp(anchor ?? place, 0, text.Length), place);
        if (IsFocused)
            TakeOver();
    }

    private void SelectWord(int place)
    {
        var (start, end) = (place, place);
        while (start > 0 && char.IsLetterOrDigit(text[start - 1]))
            start--;
        while (end < text.Length && char.IsLetterOrDigit(text[end]))
            end++;
        MoveCaret(start, end);
    }

    private int LineBeside(TextLayout layout, int step)
    {
        var line = layout.LineOf(CaretPosition) + step;
        if (line < 0 || line >= layout.Lines.Count)
            return line < 0 ? 0 : text.Length;

        return layout.IndexAt(new Vector2(layout.CaretX(CaretPosition), (layout.Lines[line].Top + layout.Lines[line].Bottom) / 2f));
    }

    /// <summary>A line longer than the field moves to the left, so that the caret stays in sight.</summary>
    private void ScrollToCaret(Label label)
    {
        caret?.MarkDirty();
        if (IsMultiLine)
        {
            ScrollToLineOfCaret(label);
            return;
        }

        var (room, scrolled) = (label.Area.Width, -label.Margins.Left);
        var place = label.Layout.CaretX(CaretPosition);
        var wanted = label.Layout.Size.X <= room ? 0f : Math.Clamp(scrolled, place - room + TextCaret.Width, Math.Max(place, 0f));
        label.Margins = label.Margins with { Left = -wanted };
    }

    private void ScrollToLineOfCaret(Label label)
    {
        scrolledIn = label.Area.Size;
        var (layout, room) = (label.Layout, scrolledIn.Y);
        var line = layout.Lines[layout.LineOf(CaretPosition)];
        var wanted = Math.Clamp(-label.Margins.Top, 0f, Math.Max(0f, layout.Size.Y - room));
        wanted = Math.Min(Math.Max(wanted, -line.Bottom - room), -line.Top);
        label.Margins = label.Margins with { Top = -wanted, Bottom = wanted };
    }
}
