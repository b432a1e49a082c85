namespace PDLX.DesignConsole.Cars;

/// <summary>Leads to the race history of each owned car, and clears all of them.</summary>
public sealed class DesignConsoleVehicleHistoryScreen() : SaveGameCheatScreen("Vehicle History")
{
    public override void OnAppear() => Rebuild();

    protected override void Build()
    {
        AddAction("Clear All History", () => Data.OwnedVehicles.ForEach(static car => car.ClearHistory()));
        AddSpace();
        foreach (var car in Data.OwnedVehicles)
            AddScreenButton(car.Vehicle.Name ?? "", () => new VehicleHistoryDetailScreen(car));
    }
}
