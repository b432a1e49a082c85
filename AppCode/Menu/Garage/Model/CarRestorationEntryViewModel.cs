/*
 * Turns a count of owned project parts into progress text and a fraction, once at construction and
 * again for any count passed to GetProgressText.
 */
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>The progress of one restoration project.</summary>
public sealed class CarRestorationEntryViewModel
{
    private readonly ProjectPart part;

    public CarRestorationEntryViewModel(ProjectPart part, int partsOwned)
    {
        this.part = part;
        (ProgressText, PercentComplete) = GetProgressText(partsOwned);
    }

    /// <summary>From 0 to 1.</summary>
    public float PercentComplete { get; }

    public string ProgressText { get; }

    public VehicleBody? UnlockedVehicleBody => part.UnlockedVehicleBody;

    public (string Text, float Fraction) GetProgressText(int count)
    {
        // The cast avoids integer division: 3 of 12 parts gives 0.25 and "3 / 12 parts - 25%". The
        // count is not clamped here; CarRestorationModel does that before it creates an entry.
        var fraction = (float)count / part.QuantityNeeded;
        return ($"{count} / {part.QuantityNeeded} parts - {fraction * 100f:N0}%", fraction);
    }
}
