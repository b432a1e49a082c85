/*
 * Checks the text editor on its own, without any field or canvas around it. Keys are pressed
 * straight into a TextEditor, and a headless platform supplies the clipboard for cutting, copying
 * and pasting. The results are read from the text, the caret and the clipboard.
 */
using Engine.Input;
using Engine.Platform;
using Engine.Text;

namespace Tests.Engine.Text;

public class TextEditorTests
{
    /// <summary>
    /// In the keys, a leading + holds Shift and a leading ^ holds Control. The bar in the expected
    /// text marks the caret. For "one two", ^Backspace leaves "one ", ^Left goes to the start and
    /// Delete takes the "o".
    /// </summary>
    [Theory]
    [InlineData("Backspace takes a whole emoji", "a👩‍🚀", "Backspace", "a|")]
    [InlineData("Backspace takes a letter with its accent", "xe\u0301", "Backspace", "x|")]
    [InlineData("Left and right stop at the ends", "ab", "Left Left Left Right Right Right", "ab|")]
    [InlineData("Delete takes the selection", "abcd", "Left +Left +Left Delete", "a|d")]
    [InlineData("an arrow leaves the selection at its side", "abcd", "+Left +Left Left", "ab|cd")]
    [InlineData("whole words go with Control", "one two", "^Backspace ^Left Delete", "|ne ")]
    [InlineData("Home and End keep to their line", "one\ntwo", "Home Left Home Delete End", "ne|\ntwo")]
    [InlineData("cut and paste twice", "ab", "^A ^X ^V ^V", "abab|")]
    [InlineData("Enter breaks the line", "ab", "Left Enter", "a\n|b")]
    public void Keys_edit(string rule, string text, string keys, string expected)
    {
        using var platform = new HeadlessPlatform();
        var editor = new TextEditor(text) { HasLines = true };

        // The caret starts at the end of the text, which is why the cases go left first.
        foreach (var key in keys.Split(' '))
            editor.Press(Enum.Parse<Key>(key.TrimStart('+', '^')), key[0] == '+', key[0] == '^', platform);

        Assert.True(editor.Text.Insert(editor.Caret, "|") == expected, $"{rule}: {editor.Text.Insert(editor.Caret, "|")}");
    }

    [Fact]
    public void A_limit_and_a_single_line_hold_for_pasted_text_too()
    {
        // Without HasLines the line break is dropped, and of the remaining "1234567" three
        // characters fit: 5 - 2 = 3.
        using var platform = new HeadlessPlatform { Clipboard = "1\n234567" };
        var editor = new TextEditor("ab") { MaxLength = 5 };

        editor.Press(Key.V, withShift: false, withControl: true, platform);

        Assert.Equal("ab123", editor.Text);
    }

    /// <summary>
    /// The emoji takes two UTF-16 units. Length 4 holds it whole, while 3 would split it, so the
    /// cut falls back to 2.
    /// </summary>
    [Theory]
    [InlineData(5, "ab👍c")]
    [InlineData(4, "ab👍")]
    [InlineData(3, "ab")]
    [InlineData(0, "")]
    public void A_cut_text_never_ends_in_half_an_emoji(int length, string expected) =>
        Assert.Equal(expected, TextEditor.Cut("ab👍cd", length));

    [Fact]
    public void A_read_only_text_can_be_copied_but_not_changed()
    {
        using var platform = new HeadlessPlatform();
        var editor = new TextEditor("id 42") { IsReadOnly = true };

        editor.SelectAll();
        // With Control held, X copies the selection but leaves the text, and neither V nor a
        // direct Insert may change it.
        foreach (var key in new[] { Key.X, Key.Backspace, Key.V })
            editor.Press(key, withShift: false, withControl: true, platform);
        editor.Insert("x");

        Assert.Equal(("id 42", "id 42"), (editor.Text, platform.Clipboard));
    }
}
