using System.Globalization;
using Engine.Input;
using Engine.Platform;

namespace Engine.Text;

/// <summary>The state of a text being edited: caret, selection and editing keys. It does no drawing.</summary>
public sealed class TextEditor(string text = "")
{
    public string Text { get; private set; } = text;

    /// <summary>The index at which the next character is inserted.</summary>
    public int Caret { get; private set; } = text.Length;

    /// <summary>The other end of the selection; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; } = text.Length;

    /// <summary>The longest text; null for no limit.</summary>
    public int? MaxLength { get; set; }

    public bool HasLines { get; set; }

    /// <summary>The text can be selected and copied, but not changed.</summary>
    public bool IsReadOnly { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string SelectedText => Text[SelectionStart..SelectionEnd];

    /// <summary>The beginning of a text, at most so long. It never ends in half an emoji.</summary>
    public static string Cut(string text, int length)
    {
        if (length >= text.Length)
            return text;

        return length <= 0 ? "" : text[..(char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];
    }

    /// <summary>Replaces the text, keeping the caret where possible.</summary>
    public void Replace(string newText)
    {
        Text = newText;
        Select(Math.Min(Anchor, newText.Length), Math.Min(Caret, newText.Length));
    }

    public void Select(int anchor, int caret) => (Anchor, Caret) = (anchor, caret);

    public void SelectAll() => Select(0, Text.Length);

    public void MoveTo(int index, bool extendsSelection) => Select(extendsSelection ? Anchor : index, index);

    /// <summary>Whether a character can stand in the text.</summary>
    public bool Takes(char character) => !char.IsControl(character) || (HasLines && character == '\n');

    /// <summary>Replaces the selection, cutting the new text to the length limit.</summary>
    public void Insert(string typed)
    {
        if (IsReadOnly)
            return;

        typed = string.Concat(typed.Where(Takes));
        var start = SelectionStart;
        var rest = Text.Remove(start, SelectionEnd - start);
        if (MaxLength is { } limit)
            typed = Cut(typed, limit - rest.Length);
        Text = rest.Insert(start, typed);
        MoveTo(start + typed.Length, extendsSelection: false);
    }

    /// <summary>Applies an editing key; returns false for any other key.</summary>
    public bool Press(Key key, bool withShift, bool withControl, IPlatform platform)
    {
        switch (key)
        {
            case Key.Left when !withShift && Caret != Anchor:
                MoveTo(SelectionStart, extendsSelection: false);
                return true;
            case Key.Right when !withShift && Caret != Anchor:
                MoveTo(SelectionEnd, extendsSelection: false);
                return true;
            case Key.Left:
                MoveTo(withControl ? WordBefore(Caret) : Before(Caret), withShift);
                return true;
            case Key.Right:
                MoveTo(withControl ? WordAfter(Caret) : After(Caret), withShift);
                return true;
            case Key.Home:
                MoveTo(Caret == 0 ? 0 : Text.LastIndexOf('\n', Caret - 1) + 1, withShift);
                return true;
            case Key.End:
                MoveTo(Text.IndexOf('\n', Caret) is var end and >= 0 ? end : Text.Length, withShift);
                return true;
            case Key.Backspace:
                Erase(withControl ? WordBefore(Caret) : Before(Caret));
                return true;
            case Key.Delete:
                Erase(withControl ? WordAfter(Caret) : After(Caret));
                return true;
            case Key.Enter when HasLines:
                Insert("\n");
                return true;
            case Key.A when withControl:
                SelectAll();
                return true;
            case Key.C when withControl:
                Copy(platform);
                return true;
            case Key.X when withControl:
                Copy(platform);
                Insert("");
                return true;
            case Key.V when withControl:
                Insert(platform.Clipboard.ReplaceLineEndings("\n"));
                return true;
            default:
                return false;
        }
    }

    private void Copy(IPlatform platform)
    {
        if (Caret != Anchor)
            platform.Clipboard = SelectedText;
    }

    /// <summary>Removes the selection, or what lies between the caret and another place.</summary>
    private void Erase(int upTo)
    {
        if (IsReadOnly)
            return;
        if (Caret == Anchor)
            Anchor = upTo;
        Insert("");
    }

    // What a reader sees as one character may be several in memory.

    private int After(int index) => index >= Text.Length ? Text.Length : index + StringInfo.GetNextTextElementLength(Text, index);

    private int Before(int index) => Array.FindLast(StringInfo.ParseCombiningCharacters(Text), start => start < index);

    private int WordAfter(int index)
    {
        while (index < Text.Length && !char.IsWhiteSpace(Text[index]))
            index++;
        while (index < Text.Length && char.IsWhiteSpace(Text[index]))
            index++;
        return index;
    }

    private int WordBefore(int index)
    {
        while (index > 0 && char.IsWhiteSpace(Text[index - 1]))
            index--;
        while (index > 0 && !char.IsWhiteSpace(Text[index - 1]))
            index--;
        return index;
    }
}
