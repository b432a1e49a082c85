using System.Globalization;
using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>Counts a number up or down in a label.</summary>
public sealed class TextNumberAction : BezierAction
{
    private readonly Label text;
    private readonly string? format;
    private readonly int end;
    private readonly bool ceil;
    private readonly bool reset;
    private int? shown;

    /// <param name="format">The text around the number, which stands for <c>{0}</c>.</param>
    public TextNumberAction(Label text, float duration, int start, int end, string? format = null)
        : base(
            duration,
            [
                [start, end],
            ]
        )
    {
        this.text = text;
        this.format = format;
        this.end = end;
        ceil = start < end;
    }

    /// <summary>Counts on from the number that the label shows by then.</summary>
    /// <inheritdoc cref="TextNumberAction(Label, float, int, int, string)"/>
    public TextNumberAction(Label text, float duration, int end, string? format = null)
        : this(text, duration, 0, end, format) => reset = true;

    public IFormatProvider NumberFormat { get; set; } = CultureInfo.GetCultureInfo("en-US").NumberFormat;

    /// <summary>How the number itself is written, such as "N0".</summary>
    public string? StringFormat { get; set; }

    protected override void PrepareForFirstUpdate()
    {
        shown = null;
        if (!reset)
            return;

        try
        {
            ControlPoints[0][0] = int.Parse(text.Text, NumberStyles.Integer, NumberFormat);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            Log.D(failure.Message);
        }
    }

    protected override void Update(float[] values)
    {
        // The curve's floats cannot hold large numbers exactly, so the final value is set directly.
        var number = Elapsed >= Duration ? end : (int)(ceil ? MathF.Ceiling(values[0]) : MathF.Floor(values[0]));
        if (number == shown)
            return;

        shown = number;
        var digits = number.ToString(StringFormat, NumberFormat);
        text.Text = format is null ? digits : string.Format(CultureInfo.InvariantCulture, format, digits);
    }
}
