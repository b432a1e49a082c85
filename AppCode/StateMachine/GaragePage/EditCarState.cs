/*
 * Handles input for the part list while that view is current, by subscribing to the navigation
 * controller in Enter and unsubscribing in Exit. A click either switches the tab or asks for
 * details, and closing goes through a transition state back to MainGarageState. The list lends its
 * drag registry so that the end of a drag is not taken for a click.
 */
using PDLX.Menu;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartList;
using PDLX.Menu.Garage.Parts;

namespace PDLX.StateMachine.GaragePage;

/// <summary>The list of the parts that the car can be given.</summary>
public sealed class EditCarState(GaragePageNavigationController navigation, VehiclePartManagementController parts)
    : BaseState,
        IPageChildState
{
    private GaragePartListDragRegistry? dragRegistry;

    public Type ExitToParentState => typeof(TransitionToMainGarageState);

    public override void Enter()
    {
        base.Enter();
        navigation.VehiclePartClicked += OnPartClicked;
        navigation.VehiclePartLongPressed += parts.RequestPartInfo;
        navigation.DismissEditCarClicked += Dismiss;
    }

    public override void Exit()
    {
        base.Exit();
        navigation.VehiclePartClicked -= OnPartClicked;
        navigation.VehiclePartLongPressed -= parts.RequestPartInfo;
        navigation.DismissEditCarClicked -= Dismiss;
    }

    public void RegisterDragRegistry(GaragePartListDragRegistry registry) => dragRegistry = registry;

    public void UnregisterDragRegistry(GaragePartListDragRegistry registry)
    {
        // A list that unregisters after another has registered must not remove the newer registry.
        if (dragRegistry == registry)
            dragRegistry = null;
    }

    public override IFocusable.BackPressedResult BackButtonPressed()
    {
        Dismiss();
        return IFocusable.BackPressedResult.Handled;
    }

    /// <summary>
    /// Shared by the dismiss click and the back button, so both play the same transition.
    /// </summary>
    private void Dismiss() => StateMachine.TransitionTo(ExitToParentState);

    /// <summary>An equipped part of another tab opens that tab; any other part opens its details.</summary>
    private void OnPartClicked(VehiclePartSelectionButton button)
    {
        // Without a registry the comparison is null == true, which is false, so the click counts.
        if (button.PartInstance is not { } part || dragRegistry?.WasRecentlyDragged(part) == true)
            return;

        // With the tab on one part type, clicking an equipped part of a second type selects that
        // part; clicking it again, now that its type is displayed, asks for its details.
        if (parts.IsEquippedPart(part) && part.Part.PartType != parts.CurrentlyDisplayedPartType)
            parts.SelectPart(part);
        else
            parts.RequestPartInfo(button);
    }

    public sealed class TransitionToMainGarageState : TransitionState<MainGarageState>;
}
