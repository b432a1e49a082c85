/*
 * Adds sliders and text fields that edit numbers, lists of numbers and vectors. The text fields
 * share one pattern: a parser turns the typed text into a value, and the setter is called only if
 * that succeeds and the value passes the range rule. Fields with a getter show the source again in
 * the next pass, so a refused entry disappears, while fields started from a plain value keep what
 * was typed. The int, ulong and float variants differ mainly in the parser and limits they pass
 * on.
 */
using Lattix.DesignConsole.Controls;
using static Lattix.DesignConsole.Controls.DesignConsoleSliderControl;

namespace Lattix.DesignConsole;

/// <summary>The builders for numbers. Text that does not parse is never applied.</summary>
public partial class DesignConsoleScreen
{
    /// <summary>
    /// Func cannot declare an out parameter. This shape lets int.TryParse and its siblings be
    /// passed directly as method groups.
    /// </summary>
    public delegate bool NumberTryParser<T>(string text, out T value);

    // Sliders

    public DesignConsoleSliderControl AddSlider(string label, float min, float max, float value, OnChanged? changed) =>
        AddControl(new DesignConsoleSliderControl(label, min, max, value, changed));

    public DesignConsoleSliderControl AddSlider(string label, float min, float max, GetValue value, OnChanged? changed) =>
        AddControl(new DesignConsoleSliderControl(label, min, max, value, changed));

    /// <summary>Binds a slider to a variable: <c>use => use(ref settings.Speed)</c>.</summary>
    public DesignConsoleSliderControl AddSlider(string label, float min, float max, FloatReferenceGetter getReference)
    {
        // A lambda cannot capture a ref, so the variable is reached through a callback each time:
        // this one assigns to it, and the one in Read copies it out.
        return AddSlider(label, min, max, Read, value => getReference((ref variable) => variable = value));

        float Read()
        {
            // Stays 0 if getReference does not call its callback.
            var value = 0f;
            getReference((ref variable) => value = variable);
            return value;
        }
    }

    /// <summary>
    /// The bounds and the value widen to float, and the callback receives a float as it does for
    /// the other sliders.
    /// </summary>
    public DesignConsoleSliderControl AddIntSlider(string label, int min, int max, int value, OnChanged? changed) =>
        AddOtherSlider(label, min, max, value, changed, IntDisplayer);

    public DesignConsoleSliderControl AddOtherSlider(
        string label,
        float min,
        float max,
        float value,
        OnChanged? changed,
        Func<float, string> displayFormatter
    ) => AddControl(new DesignConsoleSliderControl(label, min, max, value, changed, displayFormatter));

    /// <summary>Adds a slider from 0 to ten times its starting value.</summary>
    public DesignConsoleSliderControl AddDynamicRangeSlider(string label, float value, OnChanged? changed) =>
        AddSlider(label, 0f, value == 0f ? 0.1f : value * 10f, value, changed);

    // Single values

    public DesignConsoleTextFieldControl AddIntTextField(
        string? label,
        Func<int> getValue,
        Action<int> setValue,
        int min = int.MinValue,
        int max = int.MaxValue
    ) => AddNumericTextField(label, getValue, setValue, min, max, int.TryParse);

    public DesignConsoleTextFieldControl AddULongTextField(
        string? label,
        Func<ulong> getValue,
        Action<ulong> setValue,
        ulong min = 0,
        ulong max = ulong.MaxValue
    ) => AddNumericTextField(label, getValue, setValue, min, max, ulong.TryParse);

    /// <summary>
    /// The full range still refuses some entries: infinity lies above float.MaxValue, and NaN
    /// compares as less than any number.
    /// </summary>
    public DesignConsoleTextFieldControl AddFloatTextField(string? label, GetValue getValue, OnChanged setValue) =>
        AddFloatTextField(label, float.MinValue, float.MaxValue, getValue, setValue);

    /// <summary>
    /// Delegate types with equal signatures do not convert to each other, so Invoke is passed as a
    /// method group to make a Func and an Action.
    /// </summary>
    public DesignConsoleTextFieldControl AddFloatTextField(string? label, float min, float max, GetValue getValue, OnChanged setValue) =>
        AddNumericTextField<float>(label, getValue.Invoke, setValue.Invoke, min, max, float.TryParse);

    /// <summary>Keeps showing what was typed, and applies it clamped to the range.</summary>
    public DesignConsoleTextFieldControl AddFloatTextField(string? label, float min, float max, float value, OnChanged setValue) =>
        AddTextField(
            label,
            $"{value}",
            text =>
            {
                // Math.Clamp would let NaN through, hence the extra test. With a range of 0 to 10,
                // typing 25 applies 10 while the field still shows 25.
                if (float.TryParse(text, out var typed) && !float.IsNaN(typed))
                    setValue(Math.Clamp(typed, min, max));
            }
        );

    /// <summary>Always shows the getter's value; an entry outside the inclusive range is ignored.</summary>
    public DesignConsoleTextFieldControl AddNumericTextField<T>(
        string? label,
        Func<T> getValue,
        Action<T> setValue,
        T min,
        T max,
        NumberTryParser<T> parser
    )
        where T : IComparable<T> =>
        AddTextField(
            label,
            () => $"{getValue()}",
            text =>
            {
                // The whole text is judged after each edit. With a range of 1 to 100, turning 50
                // into 500 is ignored, and the next pass shows 50 again.
                if (parser(text, out var value) && value.CompareTo(min) >= 0 && value.CompareTo(max) <= 0)
                    setValue(value);
            }
        );

    public DesignConsolePlusMinusControl AddPlusMinusControl(string? label, Func<int> getValue, Action<int> onValueChange) =>
        AddControl(new DesignConsolePlusMinusControl(label, getValue, onValueChange));

    // Lists and vectors

    public DesignConsoleTextFieldControl AddIntListField(string? label, List<int> values, Action<List<int>>? valuesChanged) =>
        AddNumericListField(label, values, valuesChanged, int.TryParse);

    public DesignConsoleTextFieldControl AddFloatListField(string? label, List<float> values, Action<List<float>>? valuesChanged) =>
        AddNumericListField(label, values, valuesChanged, float.TryParse);

    /// <summary>Edits the list in place as comma-separated text. A piece that does not parse keeps its old value.</summary>
    public DesignConsoleTextFieldControl AddNumericListField<T>(
        string? label,
        List<T> values,
        Action<List<T>>? valuesChanged,
        NumberTryParser<T> parser
    )
        where T : struct
    {
        // The text is joined from the list in every pass, so changes made to the list elsewhere
        // show up too.
        return AddTextField(label, () => string.Join(", ", values), Apply);

        void Apply(string text)
        {
            // With 1, 2, 3 in the list, "1, x, 3" keeps the 2, and "1, 2, 3, x" appends a 0
            // because there is no old fourth value. Fewer pieces shorten the list. ToList must run
            // before Clear, as the lazy query still reads the old values.
            var typed = text.Split(',').Select((piece, i) => parser(piece, out var value) ? value : values.ElementAtOrDefault(i)).ToList();
            values.Clear();
            values.AddRange(typed);
            valuesChanged?.Invoke(values);
        }
    }

    /// <summary>
    /// The array's length sets how many numbers the text must hold, so this field reports nothing
    /// for "1, 2, 3". The vector is only the starting text; later changes to it are not shown.
    /// </summary>
    public DesignConsoleVectorControl AddVectorField(string? label, Vector2 vector, Action<Vector4>? changed) =>
        AddControl(new DesignConsoleVectorControl(label, [vector.X, vector.Y], changed));

    public DesignConsoleVectorControl AddVectorField(string? label, Vector3 vector, Action<Vector4>? changed) =>
        AddControl(new DesignConsoleVectorControl(label, [vector.X, vector.Y, vector.Z], changed));

    public DesignConsoleVectorControl AddVectorField(string? label, Vector4 vector, Action<Vector4>? changed) =>
        AddControl(new DesignConsoleVectorControl(label, [vector.X, vector.Y, vector.Z, vector.W], changed));
}
