/*
 * Counts a label towards a value: setting Value gives the glide a new goal, and Update advances it
 * on unscaled time and rewrites the label only when the rounded number changes. Value holds the
 * goal at once, not the number on screen.
 */
using System.Globalization;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>A number that counts to its next value.</summary>
public sealed class CountingText : UiComponent
{
    private const float CountSeconds = 0.36f;

    private Glide number = new(0f);
    private long shown;

    public required Label Text { get; set; }

    /// <summary>The .NET format string of the number.</summary>
    public string Format { get; set; } = "N0";

    [NotSerialized]
    public long Value
    {
        get;
        set
        {
            field = value;
            number.GoTo(value);
        }
    }

    /// <summary>Shows a value at once, without counting.</summary>
    public void JumpTo(long value)
    {
        Value = value;
        number.JumpTo(value);
        Show(value);
    }

    protected override void Update()
    {
        number.Advance(Clock.UnscaledDeltaTime, CountSeconds);
        // A float holds whole numbers exactly only up to 16,777,216, so at rest the exact long is
        // shown.
        var now = number.IsMoving ? (long)MathF.Round(number.Value) : Value;
        if (now != shown)
            Show(now);
    }

    private void Show(long value)
    {
        shown = value;
        Text.Text = value.ToString(Format, CultureInfo.InvariantCulture);
    }
}
