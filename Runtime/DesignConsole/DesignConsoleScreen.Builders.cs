/*
 * Gives screens short methods for filling themselves with buttons, texts, fields, choices and
 * containers. A builder creates the control, passes it to AddControl and returns it, so the caller
 * can go on to adjust it. The shorter overloads forward to fuller ones with a null label, and the
 * enum grids translate between enum values and the indexes that a selection grid works with. The
 * order of the calls is the order in which the controls are appended.
 */
using Lattix.DesignConsole.Controls;
using static Lattix.DesignConsole.Controls.DesignConsoleButtonControl;

namespace Lattix.DesignConsole;

/// <summary>Each builder appends a control and returns it. Getters are read in every pass; plain values only start the control.</summary>
public partial class DesignConsoleScreen
{
    // Buttons

    public DesignConsoleButtonControl AddButton(string title, ClickWithNoParameters click) =>
        AddControl(new DesignConsoleButtonControl(title, click));

    /// <summary>
    /// The number of lambda parameters selects the overload: one parameter binds here, none binds
    /// to the simpler click above.
    /// </summary>
    public DesignConsoleButtonControl AddButton(string title, ClickWithParameters click, object? context = null) =>
        AddControl(new DesignConsoleButtonControl(title, click, context));

    public DesignConsoleButtonControl AddButton(Func<string> titleGetter, ClickWithParameters click, object? context = null) =>
        AddControl(new DesignConsoleButtonControl(titleGetter, click, context));

    /// <summary>Adds a button that pushes a new screen on every click.</summary>
    public DesignConsoleButtonControl AddScreenButton(string title, Func<IDesignConsoleScreen> createScreen) =>
        AddControl(new DesignConsoleScreenButtonControl(title, createScreen));

    /// <summary>
    /// The text is fetched on the click and not when the button is added, so it is current. Null is
    /// copied as empty text.
    /// </summary>
    public DesignConsoleButtonControl AddCopyButton(Func<string?> copyText) =>
        AddButton("Copy To Clipboard", () => World.Current.Platform.Clipboard = copyText() ?? "");

    /// <summary>
    /// The clipboard is likewise read on the click, and its text goes to the callback unchecked by
    /// this method.
    /// </summary>
    public DesignConsoleButtonControl AddPasteButton(Action<string> pasteText) =>
        AddButton("Paste From Clipboard", () => pasteText(World.Current.Platform.Clipboard));

    /// <summary>
    /// Tuple elements are evaluated from left to right, so the copy button is appended before the
    /// paste button.
    /// </summary>
    public (DesignConsoleButtonControl Copy, DesignConsoleButtonControl Paste) AddCopyPaste(
        Func<string?> copyText,
        Action<string> pasteText
    ) => (AddCopyButton(copyText), AddPasteButton(pasteText));

    // Texts

    public DesignConsoleTextControl AddText(string? text, bool selectable = false) => AddText(null, text, selectable);

    public DesignConsoleTextControl AddText(string? label, string? text, bool selectable = false) =>
        AddControl(new DesignConsoleTextControl(label, text, selectable));

    public DesignConsoleTextControl AddText(Func<string?> text, bool selectable = false) => AddText(null, text, selectable);

    public DesignConsoleTextControl AddText(string? label, Func<string?> text, bool selectable = false) =>
        AddControl(new DesignConsoleTextControl(label, text, selectable));

    /// <summary>
    /// The gap is a text control like any other, so the returned object can later be given a text.
    /// </summary>
    public DesignConsoleTextControl AddSpace() => AddText("");

    // Text entry

    public DesignConsoleTextFieldControl AddTextField(string? text, Action<string>? changed) => AddTextField(null, text, changed);

    public DesignConsoleTextFieldControl AddTextField(Func<string?> value, Action<string>? changed) => AddTextField(null, value, changed);

    /// <summary>
    /// The field keeps its own copy of the text, so later changes to the caller's variable do not
    /// show. Use the getter overload for a value that changes elsewhere.
    /// </summary>
    public DesignConsoleTextFieldControl AddTextField(string? label, string? text, Action<string>? changed) =>
        AddControl(new DesignConsoleTextFieldControl(label, text, changed));

    /// <summary>
    /// The getter is read to draw the field and once more when an edit is stored, so it should be
    /// cheap and free of side effects.
    /// </summary>
    public DesignConsoleTextFieldControl AddTextField(string? label, Func<string?> value, Action<string>? changed) =>
        AddControl(new DesignConsoleTextFieldControl(label, value, changed));

    public DesignConsoleTextAreaControl AddTextArea(string? text, Action<string>? changed) => AddTextArea(null, text, changed);

    public DesignConsoleTextAreaControl AddTextArea(Func<string?> value, Action<string>? changed) => AddTextArea(null, value, changed);

    public DesignConsoleTextAreaControl AddTextArea(string? label, string? text, Action<string>? changed) =>
        AddControl(new DesignConsoleTextAreaControl(label, text, changed));

    /// <summary>
    /// The area inherits the field's handling of edits: with a getter, the callback must write to
    /// the source or the typing is lost in the next pass.
    /// </summary>
    public DesignConsoleTextAreaControl AddTextArea(string? label, Func<string?> value, Action<string>? changed) =>
        AddControl(new DesignConsoleTextAreaControl(label, value, changed));

    public DesignConsoleDateTimeControl AddDateTimeField(string? label, string date, Action<DateTime>? changed) =>
        AddControl(new DesignConsoleDateTimeControl(label, date, changed));

    public DesignConsoleDateTimeControl AddDateTimeField(string? label, DateTime date, Action<DateTime>? changed) =>
        AddControl(new DesignConsoleDateTimeControl(label, date, changed));

    // Choices

    public DesignConsoleToggleControl AddToggle(string label, bool value, DesignConsoleToggleControl.OnChanged? changed) =>
        AddControl(new DesignConsoleToggleControl(label, value, changed));

    /// <summary>
    /// The callback must change what the getter reads, or the switch falls back to its old state in
    /// the next pass.
    /// </summary>
    public DesignConsoleToggleControl AddToggle(
        string label,
        DesignConsoleToggleControl.GetValue value,
        DesignConsoleToggleControl.OnChanged? changed
    ) => AddControl(new DesignConsoleToggleControl(label, value, changed));

    /// <param name="width">The number of columns; -1 puts all options in one row.</param>
    public DesignConsoleSelectionGridControl AddSelectionGrid(
        string? label,
        int selected,
        IReadOnlyList<string> options,
        Action<int> changed,
        int width = -1
    ) => AddControl(new DesignConsoleSelectionGridControl(label, selected, options, changed, width));

    /// <inheritdoc cref="AddSelectionGrid(string, int, IReadOnlyList{string}, Action{int}, int)"/>
    public DesignConsoleSelectionGridControl AddSelectionGrid(
        string? label,
        Func<int> selected,
        IReadOnlyList<string> options,
        Action<int> changed,
        int width = -1
    ) => AddControl(new DesignConsoleSelectionGridControl(label, selected, options, changed, width));

    /// <summary>
    /// GetValues and GetNames list the members in the same order, so an index into the names also
    /// fits the values. For an enum with Low = 1 and High = 5, High starts at index 1, and choosing
    /// index 0 reports Low. The grid works with positions, never with the numeric values.
    /// </summary>
    public DesignConsoleSelectionGridControl AddEnumSelectionGrid<T>(string? label, T selected, Action<T> changed, int width = -1)
        where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        return AddSelectionGrid(label, Array.IndexOf(values, selected), Enum.GetNames<T>(), index => changed(values[index]), width);
    }

    /// <summary>Offers "[Unset]" before the values.</summary>
    public DesignConsoleSelectionGridControl AddEnumSelectionGrid<T>(
        string? label,
        T? selected,
        Action<T> changed,
        Action changedToNull,
        int width = -1
    )
        where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        // "[Unset]" takes index 0 and moves the values up by one. With Low and High, null starts
        // at 0 and High at 2. A value that the enum does not declare gives -1 + 1 = 0 and so also
        // starts at "[Unset]".
        var start = selected is { } value ? Array.IndexOf(values, value) + 1 : 0;
        return AddSelectionGrid(label, start, ["[Unset]", .. Enum.GetNames<T>()], Choose, width);

        // Undoes the shift: index 2 reports values[1], which is High, while index 0 has no value
        // and goes to its own callback.
        void Choose(int index)
        {
            if (index == 0)
                changedToNull();
            else
                changed(values[index - 1]);
        }
    }

    // Containers. Create their children with "new": a builder would also append them to the screen.

    public DesignConsoleControlRow AddRow(params IEnumerable<DesignConsoleControl?> rowControls) =>
        AddControl(new DesignConsoleControlRow(rowControls));

    /// <summary>
    /// As in AddRow, entries may be null, so an optional child can be written inline as a
    /// condition; AddGroup's signature does not allow that.
    /// </summary>
    public DesignConsoleControlColumn AddColumn(params IEnumerable<DesignConsoleControl?> columnControls) =>
        AddControl(new DesignConsoleControlColumn(columnControls));

    public DesignConsoleControlGroup AddGroup(
        DesignConsoleControlGroup.ShouldBeVisibleChecker? shouldBeVisible,
        params IEnumerable<DesignConsoleControl> controlsInGroup
    ) => AddControl(new DesignConsoleControlGroup(shouldBeVisible, controlsInGroup));

    /// <summary>
    /// The search strings of an object may include null. The rule for containers holds for
    /// getControls too: a builder called in it would also append its control to this screen.
    /// </summary>
    public DesignConsoleFilteredListControl<T> AddFilteredList<T>(
        IEnumerable<T> objects,
        Func<T, IEnumerable<string?>> getFilterStrings,
        Func<T, IEnumerable<DesignConsoleControl>> getControls
    ) => AddControl(new DesignConsoleFilteredListControl<T>(objects, getFilterStrings, getControls));
}
