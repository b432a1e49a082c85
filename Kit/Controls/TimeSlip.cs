using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>A line of a time slip: what both drivers did, and who did it better.</summary>
public sealed record TimeSlipRow(Label Left, Label Right) : ICopiedWithObject
{
    /// <summary>The side whose value is highlighted as better; null for a tie.</summary>
    public Label? Best { get; set; }

    public object CopyFor(Func<object?, object?> translate) =>
        new TimeSlipRow((Label)translate(Left)!, (Label)translate(Right)!) { Best = (Label?)translate(Best) };
}

/// <summary>The printed result of a race. It comes out of its slot row by row, and the better values turn green last.</summary>
public sealed class TimeSlip : UiComponent
{
    private const float RowSeconds = 0.07f;
    private const float GreenDelay = 0.2f;

    private float passed;

    public required RectTransform Paper { get; set; }

    /// <summary>The rows; the last one holds the total.</summary>
    public required List<TimeSlipRow> Rows { get; set; }

    /// <summary>Plays the printing animation again.</summary>
    public void Feed()
    {
        passed = 0f;
        Show();
    }

    protected override void OnEnabled() => Feed();

    protected override void Update()
    {
        if (passed > EndSeconds)
            return;

        passed += Clock.UnscaledDeltaTime;
        Show();
    }

    private float EndSeconds => (Rows.Count * RowSeconds) + GreenDelay;

    private void Show()
    {
        var rows = Math.Min(Rows.Count, MathF.Floor(passed / RowSeconds) + Easing.Out(passed % RowSeconds / RowSeconds));
        Paper.SetShownOffset(new Vector2(0f, Paper.Size.Y * (1f - (rows / Rows.Count))));
        foreach (var row in Rows)
        {
            row.Left.Color = row.Right.Color = Palette.PaperText;
            if (row.Best is { } best && passed > EndSeconds)
                best.Color = Palette.PaperBest;
        }
    }
}
