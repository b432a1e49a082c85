/*
 * Shows one stat by writing its name, setting the bar's length on StatBar and its colour on
 * StatBarFill, with fillAmount passed on as given.
 */
using Engine.UI.Graphics;

namespace PDLX.Menu.Garage.Parts;

/// <summary>One named stat bar on a <see cref="VehiclePartCard"/>.</summary>
public sealed class VehiclePartCardStatRow : Component
{
    public required Label NameText { get; init; }

    public required Image StatBar { get; init; }

    public required Image StatBarFill { get; init; }

    public void Set(string statName, float fillAmount, Color barColor)
    {
        NameText.Text = statName;
        StatBar.FillAmount = fillAmount;
        StatBarFill.Color = barColor;
    }
}
