/*
 * Draws a labelled slider and passes movements on through CurrentValue, whose setter stores the
 * value and notifies the callback. The value comes from a getter if there is one, otherwise from
 * the control's own field. The static DisplayOnce overloads do the drawing and keep no state, so
 * screens can call them directly.
 */
namespace Lattix.DesignConsole.Controls;

/// <summary>A slider with its value beside it. It writes only when it is moved, even if the value lies outside its range.</summary>
public class DesignConsoleSliderControl(
    string label,
    float min,
    float max,
    float value,
    DesignConsoleSliderControl.OnChanged? changed,
    Func<float, string>? formatter = null
) : DesignConsoleControl
{
    private readonly GetValue? getValue;
    /// <summary>
    /// Starts with the constructor's value and is read only when there is no getter.
    /// </summary>
    private float storedValue = value;

    /// <summary>
    /// The 0f merely fills the stored value, which the getter hides.
    /// </summary>
    public DesignConsoleSliderControl(
        string label,
        float min,
        float max,
        GetValue getValue,
        OnChanged? changed,
        Func<float, string>? formatter = null
    )
        : this(label, min, max, 0f, changed, formatter) => this.getValue = getValue;

    public delegate float GetValue();

    public delegate void OnChanged(float value);

    public delegate void FloatReferenceCallback(ref float value);

    public delegate void FloatReferenceGetter(FloatReferenceCallback callback);

    public virtual float CurrentValue
    {
        get => getValue?.Invoke() ?? storedValue;
        set
        {
            // Setting the current value again notifies nobody. Equals also treats NaN as equal to
            // itself, where == would report a change each time.
            if (value.Equals(CurrentValue))
                return;

            // With a getter this does not alter what is read back; the callback has to update the
            // source.
            storedValue = value;
            changed?.Invoke(value);
        }
    }

    /// <summary>
    /// Three significant digits: 0.12345 shows as 0.123.
    /// </summary>
    public static string FloatDisplayer(float value) => $"{value:G3}";

    /// <summary>
    /// The cast cuts towards zero, so 2.9 shows as 2 and -2.9 as -2.
    /// </summary>
    public static string IntDisplayer(float value) => $"{(int)value}";

    /// <summary>Draws a slider, and returns its new value.</summary>
    public static float DisplayOnce(string label, float min, float max, float value, Func<float, string>? formatter = null)
    {
        using var row = Gui.BeginHorizontal();
        DisplayLabel(label);
        value = Gui.Slider(value, min, max, Styles.Slider, Styles.SliderThumb);
        // Formats the value after the slider has run, so the number matches the thumb within the
        // same pass.
        Gui.Label((formatter ?? FloatDisplayer)(value), Styles.SliderValue);
        return value;
    }

    /// <summary>Returns whether the value changed.</summary>
    public static bool DisplayOnce(string label, float min, float max, ref float value, Func<float, string>? formatter = null)
    {
        var shown = value;
        value = DisplayOnce(label, min, max, shown, formatter);
        // Compares what went in with what came out; the caller's variable already holds the new
        // value.
        return !value.Equals(shown);
    }

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // A local copy, because a property cannot be passed by ref. Writing it back through the
        // virtual setter lets a subclass decide what a movement does.
        var shown = CurrentValue;
        if (DisplayOnce(label, min, max, ref shown, formatter))
            CurrentValue = shown;
    }

    protected override string GetTitleForMatching() => label;
}
