using PDLX.Menu.Garage.Stage;

namespace PDLX.DesignConsole.Cars;

/// <summary>A screen that works on the car model in the main menu. It looks for the model whenever it comes into view.</summary>
public abstract class GarageCarScreen(string windowTitle) : CheatScreen(windowTitle)
{
    protected static GarageVehicleDisplayer? Displayer => World.Current.Scenes.Find<GarageVehicleDisplayer>(includeInactive: true);

    public override void OnAppear() => Rebuild();

    public override void OnShow() => Rebuild();

    protected sealed override void Build()
    {
        switch (Displayer)
        {
            case null:
                AddText("No vehicle displayer found");
                break;
            case { ShownCar: null }:
                AddText("No vehicle loaded in garage");
                break;
            case { ShownCar.IsDestroyed: true }:
                AddText("Vehicle transform not found");
                break;
            case { ShownCar: { } car }:
                AddText($"<b>Vehicle:</b> {car.Name}");
                AddSpace();
                Build(car);
                break;
        }
    }

    protected abstract void Build(SceneObject car);
}
