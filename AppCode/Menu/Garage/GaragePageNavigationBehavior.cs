/*
 * Turns button presses on the garage page into events. Each public method raises one event, and
 * the methods for car selection and part swapping share VehiclePartSectionClicked, told apart by
 * the section they pass. The component registers with the controller in Start and leaves it when
 * destroyed, so a press before Start reaches no relay.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Garage;

/// <summary>The garage page's buttons are bound to these methods; the <see cref="GaragePageNavigationController"/> passes them on.</summary>
public sealed class GaragePageNavigationBehavior : Component, IInjectOnLoad
{
    public event Action<VehiclePartSelectionButton>? VehiclePartClicked;

    public event Action<VehiclePartSelectionButton>? VehiclePartLongPressed;

    public event Action<VehiclePartManagementSection>? VehiclePartSectionClicked;

    public event Action? DismissEditCarClicked;

    public event Action? ManageCrewClicked;

    public event Action? DismissManageCrewClicked;

    [InjectedProperty]
    private GaragePageNavigationController Controller { get; set; } = null!;

    public void OnVehiclePartClicked(VehiclePartSelectionButton button) => VehiclePartClicked?.Invoke(button);

    public void OnVehiclePartLongPressed(VehiclePartSelectionButton button) => VehiclePartLongPressed?.Invoke(button);

    public void OnCarSelectClicked() => VehiclePartSectionClicked?.Invoke(VehiclePartManagementSection.Vehicles);

    public void OnSwapPartsClicked() => VehiclePartSectionClicked?.Invoke(VehiclePartManagementSection.Parts);

    public void DismissEditCar() => DismissEditCarClicked?.Invoke();

    public void OnManageCrewClicked() => ManageCrewClicked?.Invoke();

    public void DismissManageCrew() => DismissManageCrewClicked?.Invoke();

    protected override void Start() => Controller.Register(this);

    /// <summary>
    /// Controller is still null when the object is destroyed before injection took place, which the
    /// null-forgiving initializer hides from the compiler.
    /// </summary>
    protected override void OnDestroyed() => Controller?.UnRegister(this);
}
