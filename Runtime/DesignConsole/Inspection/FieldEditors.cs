/*
 * Draws one line of an immediate-mode screen for a member and writes back what the user changes.
 * Draw picks an editor by the member's type: enums first, then types that convert to and from
 * text, then the table, and read-only text for the rest. Simple editors give the current value to
 * a control, compare what the control returns with what was shown, and set the member when the two
 * differ. Enums with many names, dictionaries and assets show a button instead, which pushes a
 * further screen through the displayer. The member's value is read again in each draw, so changes
 * made elsewhere show up by themselves.
 */
using System.Collections;
using System.Globalization;
using Engine.Drawing;
using Engine.Json;
using Engine.Rendering.Materials;
using Lattix.DesignConsole.Assets;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Draws the editor that suits a member's type. An editor writes only when the user has changed something.</summary>
internal static class FieldEditors
{
    private const string NullText = "null";
    private const int MostInlineOptions = 3;

    /// <summary>
    /// Each key serves twice: as an exact type and, when no exact entry exists, as a base type or
    /// interface that EditorFor tests for assignability.
    /// </summary>
    private static readonly Dictionary<Type, FieldEditor> ByType = new()
    {
        [typeof(bool)] = BoolFieldEditor,
        [typeof(Sprite)] = AssetFieldEditor(static member => new DesignConsoleEditSpriteScreen(member)),
        [typeof(Material)] = AssetFieldEditor(static member => new DesignConsoleEditMaterialScreen(member)),
        [typeof(Texture)] = AssetFieldEditor(static member => new DesignConsoleEditTextureScreen(member)),
        [typeof(Shader)] = AssetFieldEditor(PickShader),
        [typeof(Vector2)] = JsonFieldEditor,
        [typeof(Vector3)] = JsonFieldEditor,
        [typeof(Vector4)] = JsonFieldEditor,
        [typeof(Color)] = JsonFieldEditor,
        [typeof(IDictionary<string, object?>)] = DictionaryFieldEditor,
    };

    private delegate void FieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member);

    /// <summary>
    /// A member that cannot be set gets the read-only text whatever its type, so the editors below
    /// may assign to it freely.
    /// </summary>
    public static void Draw(IDesignConsoleDisplayer displayer, FieldOrProperty member) =>
        (member.Settable ? EditorFor(member.Type) : DefaultFieldEditor)(displayer, member);

    private static FieldEditor EditorFor(Type type)
    {
        // This test has to come first: GetTypeCode reports the underlying type of an enum, so an
        // enum stored as int would count as Int32 and get a text field, whose Convert.ChangeType
        // cannot turn text into an enum.
        if (type.IsEnum)
            return EnumFieldEditor;
        // The range covers Char, the integer types, Single, Double and Decimal. Boolean lies just
        // below it and is left to the table.
        if (Type.GetTypeCode(type) is >= TypeCode.Char and <= TypeCode.Decimal or TypeCode.String)
            return PlainTextFieldEditor;

        // A member declared as Dictionary<string, object?> misses the exact lookup but is
        // assignable to the IDictionary key. When nothing matches, FirstOrDefault yields an empty
        // pair whose Value is null, which leads on to the default editor.
        return ByType.GetValueOrDefault(type) ?? ByType.FirstOrDefault(entry => type.IsAssignableTo(entry.Key)).Value ?? DefaultFieldEditor;
    }

    private static void DefaultFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member)
    {
        var value = member.Value;
        // Arrays and lists get a line for each element, and an empty one draws nothing. A null
        // value is no IList, so it prints as the name and a bare equals sign.
        if (value is not IList list)
        {
            DesignConsoleTextControl.DisplayOnce($"{member.Name}={value}");
            return;
        }

        for (var i = 0; i < list.Count; i++)
            DesignConsoleTextControl.DisplayOnce($"{member.Name}[{i}]={list[i]}");
    }

    private static void BoolFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member)
    {
        var isOn = (bool)member.Value!;
        if (DesignConsoleToggleControl.DisplayOnce(member.Name, isOn) != isOn)
            member.Value = !isOn;
    }

    /// <summary>
    /// ChangeType throws on text that does not fit the type, such as "300" for a byte; the shared
    /// method below catches that.
    /// </summary>
    private static void PlainTextFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member) =>
        StringConvertibleTextFieldFieldEditor(
            member,
            static value => $"{value}",
            static (text, type) => Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
        );

    private static void JsonFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member) =>
        StringConvertibleTextFieldFieldEditor(
            member,
            static value => JsonRecord.Write(value),
            static (text, type) => JsonRecord.Read(type, text)
        );

    /// <summary>
    /// Compares text, not values: an int of 5 is shown as "5", and typing "57" differs from it, so
    /// 57 is parsed and stored. Untouched text returns early, which spares the member a write in
    /// every draw.
    /// </summary>
    private static void StringConvertibleTextFieldFieldEditor(
        FieldOrProperty member,
        Func<object, string> format,
        Func<string, Type, object> parse
    )
    {
        var value = member.Value;
        var shown = value is null ? NullText : format(value);
        var typed = DesignConsoleTextFieldControl.DisplayOnce(member.Name, shown);
        // A string that holds the word null looks the same in the text field as a missing one;
        // this line tells them apart.
        if (value is null)
            DesignConsoleTextControl.DisplayOnce("(Value is actually null)");
        if (typed == shown)
            return;

        try
        {
            // Typing null into a string member stores a null reference, not the four letters.
            // Value types cannot hold null, so their text goes to the parser.
            member.Value = typed == NullText && !member.Type.IsValueType ? null : parse(typed, member.Type);
        }
        catch (Exception failure)
        {
            // Half-typed input such as "-" for a number ends here; the member then keeps its old
            // value and the screen goes on drawing.
            EngineLog.Exception(failure);
        }
    }

    private static void EnumFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member)
    {
        var current = member.Value!;
        var (names, values, selected) = SetupEnumSelectionGrid(current);
        // Counts the declared names, not the options, so three names plus an unnamed combination
        // still appear inline as four choices.
        if (Enum.GetNames(member.Type).Length <= MostInlineOptions)
        {
            var chosen = DesignConsoleSelectionGridControl.DisplayOnce(member.Name, selected, names);
            if (chosen != selected)
                member.Value = values[chosen];
        }
        else if (DesignConsoleButtonControl.DisplayOnce($"{member.Name}={current}"))
        {
            var screen = new DesignConsoleScreen($"Edit {member.Name}");
            screen.AddSelectionGrid(null, selected, names, chosen => member.Value = values[chosen], width: 3);
            displayer.PushScreen(screen);
        }
    }

    /// <summary>A value without a name of its own, such as a combination of flags, becomes one more option.</summary>
    private static (List<string> Names, List<object> Values, int Selected) SetupEnumSelectionGrid(object current)
    {
        // Names and values both come sorted by the unsigned value of the constants, so one index
        // fits both lists. With flags A=1, B=2 and C=4, a current value of 3 is absent and is
        // appended at index 3 as "A, B". Where two names share a value, IndexOf selects the first.
        List<string> names = [.. Enum.GetNames(current.GetType())];
        List<object> values = [.. Enum.GetValues(current.GetType()).Cast<object>()];
        if (!values.Contains(current))
        {
            names.Add($"{current}");
            values.Add(current);
        }

        return (names, values, values.IndexOf(current));
    }

    private static void DictionaryFieldEditor(IDesignConsoleDisplayer displayer, FieldOrProperty member)
    {
        if (DesignConsoleButtonControl.DisplayOnce($"{member.Name} (dictionary)"))
            displayer.PushScreen(new DesignConsoleEditObjectScreen((IDictionary<string, object?>?)member.Value, member.Name));
    }

    /// <summary>
    /// Builds an editor around a screen factory. The factory runs on a click, not in each draw, and
    /// gets the member itself so that the screen can write back.
    /// </summary>
    private static FieldEditor AssetFieldEditor(Func<FieldOrProperty, IDesignConsoleScreen> createScreen) =>
        (displayer, member) =>
        {
            var name = ((INamedObject?)member.Value).OrNone()?.Name ?? "(null)";
            if (DesignConsoleButtonControl.DisplayOnce($"{member.Name} : {name}"))
                displayer.PushScreen(createScreen(member));
        };

    private static IDesignConsoleScreen PickShader(FieldOrProperty member) =>
        new DesignConsolePickObjectScreen<Shader>((Shader?)member.Value, SetShader(member), drawer: null, dismissOnChange: false);

    /// <summary>A material cannot be drawn without a shader, so it keeps its own when none is picked.</summary>
    private static Action<Shader?> SetShader(FieldOrProperty member) => shader => member.Value = shader ?? member.Value;
}
