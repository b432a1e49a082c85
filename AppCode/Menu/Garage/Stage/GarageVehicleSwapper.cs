/*
 * Steps through the owned cars in a ring and shows the two arrow buttons only when there are at
 * least two. A step disables the camera input, recentres the orbit and equips the neighbour; the
 * displayer then loads that car and its success or failure event enables the input again. The
 * buttons are refreshed at the start, on a change of car and after a car has been earned.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Flips through the owned cars, and holds the camera still until the next one has driven in.</summary>
public sealed class GarageVehicleSwapper : Component, IInjectOnLoad
{
    /// <summary>
    /// Set by the inventory event and handled in Update, so several cars earned between two updates
    /// cost one refresh.
    /// </summary>
    private bool hasEarnedCar;

    public required SceneObject SelectNextVehicleButton { get; init; }

    public required SceneObject SelectPreviousVehicleButton { get; init; }

    public required GarageStage Stage { get; init; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private VehiclePartManagementController Parts { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public void SelectNextVehicle() => SelectAdjacentVehicle(+1);

    public void SelectPreviousVehicle() => SelectAdjacentVehicle(-1);

    public void ForceRefresh() => UpdateVehicleNavigationButtonsVisibility();

    public void UpdateVehicleNavigationButtonsVisibility()
    {
        // Cleared here, so that a refresh from any caller also settles a pending one.
        hasEarnedCar = false;
        SelectNextVehicleButton.IsActive = SelectPreviousVehicleButton.IsActive = Garage.GetOwnedVehicleBodyParts().Count >= 2;
    }

    protected override void Start()
    {
        Stage.Displayer.VehicleDroveIn += ReleaseCamera;
        Stage.Displayer.VehicleLoadFailed += ReleaseCamera;
        Garage.VehicleBodyChanged += OnVehicleBodyChanged;
        Inventory.Earned += OnInventoryEarned;
        UpdateVehicleNavigationButtonsVisibility();
    }

    protected override void Update()
    {
        if (hasEarnedCar)
            UpdateVehicleNavigationButtonsVisibility();
    }

    protected override void OnDestroyed()
    {
        Stage.Displayer.VehicleDroveIn -= ReleaseCamera;
        Stage.Displayer.VehicleLoadFailed -= ReleaseCamera;
        Garage.VehicleBodyChanged -= OnVehicleBodyChanged;
        Inventory.Earned -= OnInventoryEarned;
    }

    private void OnVehicleBodyChanged(VehicleBody body) => UpdateVehicleNavigationButtonsVisibility();

    /// <summary>
    /// Or-assigned, so that an item which is not a car cannot clear the flag set by a car earned
    /// just before it.
    /// </summary>
    private void OnInventoryEarned(string id, int amount) => hasEarnedCar |= Configuration.Inventory.Get(id) is VehicleBody;

    /// <summary>
    /// A load cancelled by a later choice raises neither event, so quick steps keep the camera held
    /// until the last car is in or has failed.
    /// </summary>
    private void ReleaseCamera() => Stage.CameraInput.IsEnabled = true;

    private void SelectAdjacentVehicle(int direction)
    {
        var cars = Garage.GetOwnedVehicleBodyParts();
        var index = cars.FindIndex(car => car.Part == Garage.VehicleSelection.VehicleBody);
        // An index of -1 means the selected car is not among the owned ones, so it has no
        // neighbour to step to.
        if (cars.Count < 2 || index < 0)
            return;

        // Held first, because a load that fails at once releases the camera within EquipPart.
        Stage.CameraInput.IsEnabled = false;
        Stage.Orbit.HorizontalAxis.Recenter();
        Stage.Orbit.VerticalAxis.Recenter();
        Stage.Orbit.RadialAxis.Recenter();
        // Adding the count keeps the remainder from going negative. With three cars, back from
        // index 0 gives (0 - 1 + 3) % 3 = 2, and forward from 2 gives 0.
        Parts.EquipPart(cars[(index + direction + cars.Count) % cars.Count]);
    }
}
