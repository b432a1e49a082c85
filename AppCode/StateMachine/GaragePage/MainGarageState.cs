/*
 * Turns clicks on the car's main view into a selection and a move to another view. Parts and
 * sections lead to the edit view, the crew button to the crew view, each through a nested
 * transition state. The handlers are attached only between Enter and Exit, so the same navigation
 * events can mean something else in EditCarState.
 */
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.StateMachine.GaragePage;

/// <summary>The car with its equipped parts and its crew.</summary>
public sealed class MainGarageState(GaragePageNavigationController navigation, VehiclePartManagementController parts) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        navigation.VehiclePartClicked += OnPartClicked;
        navigation.VehiclePartLongPressed += parts.RequestPartInfo;
        navigation.VehiclePartSectionClicked += OnSectionClicked;
        navigation.ManageCrewClicked += OnManageCrewClicked;
    }

    public override void Exit()
    {
        base.Exit();
        navigation.VehiclePartClicked -= OnPartClicked;
        navigation.VehiclePartLongPressed -= parts.RequestPartInfo;
        navigation.VehiclePartSectionClicked -= OnSectionClicked;
        navigation.ManageCrewClicked -= OnManageCrewClicked;
    }

    private void OnPartClicked(VehiclePartSelectionButton button)
    {
        // A button without a part selects nothing, but the edit view opens all the same.
        if (button.PartInstance is { } part)
            parts.SelectPart(part);
        StateMachine.TransitionTo(typeof(TransitionToEditCarState));
    }

    private void OnSectionClicked(VehiclePartManagementSection section)
    {
        // Selected before the transition starts, so the edit view already finds the section
        // chosen.
        parts.SelectPartSection(section);
        StateMachine.TransitionTo(typeof(TransitionToEditCarState));
    }

    private void OnManageCrewClicked() => StateMachine.TransitionTo(typeof(TransitionToManageCrewState));

    public sealed class TransitionToEditCarState : TransitionState<EditCarState>;

    public sealed class TransitionToManageCrewState : TransitionState<ManageCrewState>;
}
