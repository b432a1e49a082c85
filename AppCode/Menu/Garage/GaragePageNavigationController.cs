/*
 * Passes presses from the registered page component on to subscribers that need to know only this
 * controller. Register attaches one relay method to each of the component's events, and each relay
 * raises the event of the same name here. Subscribers can thus keep their subscriptions while page
 * components come and go. UnRegister detaches the same methods, so a new event needs a line in
 * both.
 */
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Garage;

/// <summary>Relays the garage page's buttons to the garage states, which cannot refer to scene objects.</summary>
public sealed class GaragePageNavigationController
{
    private GaragePageNavigationBehavior? registered;

    public event Action<VehiclePartSelectionButton>? VehiclePartClicked;

    public event Action<VehiclePartSelectionButton>? VehiclePartLongPressed;

    public event Action<VehiclePartManagementSection>? VehiclePartSectionClicked;

    public event Action? DismissEditCarClicked;

    public event Action? ManageCrewClicked;

    public event Action? DismissManageCrewClicked;

    public void Register(GaragePageNavigationBehavior behavior)
    {
        registered = behavior;
        behavior.VehiclePartClicked += RelayPartClick;
        behavior.VehiclePartLongPressed += RelayPartLongPress;
        behavior.VehiclePartSectionClicked += RelaySectionClick;
        behavior.DismissEditCarClicked += RelayDismissEditCar;
        behavior.ManageCrewClicked += RelayManageCrew;
        behavior.DismissManageCrewClicked += RelayDismissManageCrew;
    }

    public void UnRegister(GaragePageNavigationBehavior behavior)
    {
        // If page B registers before page A is destroyed, the late call from A does not match and
        // B stays registered. A second call for the same page also ends here, as the field is then
        // null.
        if (behavior != registered)
            return;

        registered = null;
        behavior.VehiclePartClicked -= RelayPartClick;
        behavior.VehiclePartLongPressed -= RelayPartLongPress;
        behavior.VehiclePartSectionClicked -= RelaySectionClick;
        behavior.DismissEditCarClicked -= RelayDismissEditCar;
        behavior.ManageCrewClicked -= RelayManageCrew;
        behavior.DismissManageCrewClicked -= RelayDismissManageCrew;
    }

    /// <summary>
    /// The event is read at the moment of the press; with no subscriber nothing happens.
    /// </summary>
    private void RelayPartClick(VehiclePartSelectionButton button) => VehiclePartClicked?.Invoke(button);

    private void RelayPartLongPress(VehiclePartSelectionButton button) => VehiclePartLongPressed?.Invoke(button);

    private void RelaySectionClick(VehiclePartManagementSection section) => VehiclePartSectionClicked?.Invoke(section);

    private void RelayDismissEditCar() => DismissEditCarClicked?.Invoke();

    private void RelayManageCrew() => ManageCrewClicked?.Invoke();

    private void RelayDismissManageCrew() => DismissManageCrewClicked?.Invoke();
}
