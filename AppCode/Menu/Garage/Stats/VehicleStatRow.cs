using System.Globalization;
using Engine.UI.Graphics;
using Lattix.Actions;

namespace PDLX.Menu.Garage.Stats;

/// <summary>One stat of the selected car. A previewed change adds an arrow, the new value and a coloured part of the bar.</summary>
public sealed class VehicleStatRow : Component
{
    private const float Seconds = 0.25f;
    private const float SmallestChange = 0.9999f;

    /// <summary>The stat's name in formulas.</summary>
    public required string Variable { get; init; }

    public required Label CurrentText { get; init; }

    /// <summary>Holds the arrow and the previewed value.</summary>
    public required SceneObject Preview { get; init; }

    public required Label PreviewText { get; init; }

    public required Image ModifierArrow { get; init; }

    /// <summary>Reaches to the larger of the two values, behind <see cref="ShorterBar"/>.</summary>
    public Image? LongerBar { get; set; }

    public Image? ShorterBar { get; set; }

    public Color PositiveModifierColor { get; init; } = new(0f, 1f, 0.427f);

    public Color NegativeModifierColor { get; init; } = new(1f, 0.11f, 0.42f);

    /// <param name="maximum">The value of a full bar.</param>
    public void DisplayStat(float previewStat, float currentStat, float maximum)
    {
        Preview.IsActive = Math.Abs(currentStat - previewStat) >= SmallestChange;
        if (Preview.IsActive)
            ShowChange(previewStat, isGain: previewStat > currentStat);
        else
            currentStat = previewStat;

        CountTo(CurrentText, currentStat);
        FillTo(LongerBar, Math.Max(previewStat, currentStat) / maximum);
        FillTo(ShorterBar, Math.Min(previewStat, currentStat) / maximum);
        if (!Preview.IsActive)
            PreviewText.Text = $"{(int)currentStat:N0}";
    }

    private static void CountTo(Label text, float value)
    {
        var shown = int.TryParse(text.Text, NumberStyles.Number, CultureInfo.InvariantCulture, out var number) ? number : 0;
        Restart(text, new TextNumberAction(text, Seconds, shown, (int)value) { StringFormat = "N0" });
    }

    private static void FillTo(Image? bar, float amount)
    {
        if (bar is not null)
            Restart(bar, new ImageFillAction(bar, Seconds, amount));
    }

    private static void Restart(Component target, IAction action)
    {
        var runner = target.GetActionRunner();
        runner.RemoveAllActions();
        runner.AddAction(action);
    }

    private void ShowChange(float previewStat, bool isGain)
    {
        var color = isGain ? PositiveModifierColor : NegativeModifierColor;
        LongerBar?.Color = color;
        PreviewText.Color = ModifierArrow.Color = color;
        ModifierArrow.Transform.LocalEulerAngles = new Vector3(0f, 0f, isGain ? 0f : 180f);
        CountTo(PreviewText, previewStat);
    }
}
