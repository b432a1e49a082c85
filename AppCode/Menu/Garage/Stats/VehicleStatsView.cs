/*
 * Copies the selected car from the garage model into the labels, bars and rows. `Start` does this
 * once and each `StatsUpdated` repeats it in full, so no state is kept here between two updates.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Stats;

/// <summary>The selected car's name, level, durability and stats, compared with what a dragged part would make of them.</summary>
public sealed class VehicleStatsView : Component, IInjectOnLoad
{
    public required Label VehicleName { get; init; }

    public required Label VehicleLevel { get; init; }

    public required Label DurabilityText { get; init; }

    public required Image DurabilityBar { get; init; }

    /// <summary>The four stats that have bars.</summary>
    public required VehicleStatRow[] Rows { get; init; }

    /// <summary>Hidden for a car without shine.</summary>
    public required VehicleStatRow ShineRow { get; init; }

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    public void UpdateUIFromModel()
    {
        var (car, durability) = Garage.GetSelectedVehicleSnapshot();
        VehicleName.Text = car.Vehicle.Name ?? "";
        VehicleLevel.Text = $"{car.PartInstance.Level}";
        DurabilityText.Text = $"{durability:N0}/{car.MaxDurability:N0}";
        // The cast keeps the fraction when both numbers are whole: 45 of 60 gives .75, not 0.
        DurabilityBar.FillAmount = (float)durability / car.MaxDurability;
        // Without both sets of stats there is nothing to compare, and the rows keep what they
        // showed.
        if (Garage.StatsContext is not { } current || Garage.PreviewStatsContext is not { } preview)
            return;

        // One maximum serves all rows, so their bars can be compared. It grows with the largest
        // value, previewed ones included: if the default is 1000 and a stat reaches 1200, 1200 is
        // a full bar and 900 fills .75.
        var maximum = Math.Max(Configuration.VehiclePartsConfig.DefaultVehicleDisplayStatMaximum, Rows.Max(GetLarger));
        // Either value is enough, so the row also appears for a part that would bring the first
        // shine.
        ShineRow.SceneObject.IsActive = GetLarger(ShineRow) > 0f;
        foreach (var row in Rows.Append(ShineRow))
            row.DisplayStat((float)preview[row.Variable], (float)current[row.Variable], maximum);

        float GetLarger(VehicleStatRow row) => (float)Math.Max(current[row.Variable], preview[row.Variable]);
    }

    protected override void Start()
    {
        Garage.StatsUpdated += UpdateUIFromModel;
        UpdateUIFromModel();
    }

    protected override void OnDestroyed() => Garage.StatsUpdated -= UpdateUIFromModel;
}
