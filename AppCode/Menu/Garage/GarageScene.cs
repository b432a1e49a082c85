/*
 * Keeps the garage page's part slots in step with the selected car and decides when the player may
 * turn the camera. Start subscribes to the garage controller and to the overlay transitions, then
 * fills the slots; afterwards a change of car refills the row, while a changed part redraws just
 * its own slot. The car's body has a fixed button, and the remaining part types get copies of a
 * template, held in one list. OnDestroyed mirrors the subscriptions in Start, so the two must
 * change together.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.StateMachine.GaragePage;

namespace PDLX.Menu.Garage;

/// <summary>The root of the garage page. It shows the selected car's equipped parts, and locks the camera while an overlay is open.</summary>
public sealed class GarageScene : Component, IInjectOnLoad
{
    /// <summary>
    /// Holds the copies for the car's part types other than the body; ShowCopies gets the same list
    /// on each refill. VehicleButton is not in it, so OnPartUpdated does not reach that button.
    /// </summary>
    private readonly List<VehiclePartSelectionButton> selectors = [];

    /// <summary>Hidden; the selectors are copies of it.</summary>
    public required VehiclePartSelectionButton PartSelectionButtonTemplate { get; init; }

    public required VehiclePartSelectionButton VehicleButton { get; init; }

    public required OrbitByHand CameraInput { get; init; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator Instantiator { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private MainGarageState.TransitionToEditCarState ToEditCar { get; set; } = null!;

    [InjectedProperty]
    private EditCarState.TransitionToMainGarageState FromEditCar { get; set; } = null!;

    [InjectedProperty]
    private MainGarageState.TransitionToManageCrewState ToManageCrew { get; set; } = null!;

    [InjectedProperty]
    private ManageCrewState.TransitionToMainGarageState FromManageCrew { get; set; } = null!;

    /// <summary>
    /// Also the first step of the warm-up. The stats update passes no changed parts, so it raises
    /// StatsUpdated without PartUpdated, and the slots have to be filled here directly.
    /// </summary>
    public void ForceRefresh()
    {
        PopulatePartSelectors();
        Garage.UpdateStatsForDisplay();
    }

    public void QuickRepairVehicleBody()
    {
        // TryQuickRepair shows the alert or the failed purchase itself, so just the sound for the
        // result is added here.
        if (Garage.TryQuickRepair())
            GeneralAudio.PlayRepairSound();
        else
            GeneralAudio.PlayErrorTone();
    }

    public void EnableCameraInput() => CameraInput.IsLocked = false;

    public void DisableCameraInput() => CameraInput.IsLocked = true;

    protected override void OnEnabled() => EnableCameraInput();

    protected override void OnDisabled() => DisableCameraInput();

    protected override void Start()
    {
        Garage.PartUpdated += OnPartUpdated;
        Garage.VehicleBodyChanged += OnVehicleBodyChanged;
        ToEditCar.BeginTransition += OnOverlayOpening;
        // The edit-car overlay releases the camera when its closing transition has finished, the
        // crew overlay as soon as closing begins.
        FromEditCar.FinishTransition += OnOverlayClosed;
        ToManageCrew.BeginTransition += OnOverlayOpening;
        FromManageCrew.BeginTransition += OnOverlayClosed;
        ForceRefresh();
    }

    protected override void OnDestroyed()
    {
        Garage.PartUpdated -= OnPartUpdated;
        Garage.VehicleBodyChanged -= OnVehicleBodyChanged;
        ToEditCar.BeginTransition -= OnOverlayOpening;
        FromEditCar.FinishTransition -= OnOverlayClosed;
        ToManageCrew.BeginTransition -= OnOverlayOpening;
        FromManageCrew.BeginTransition -= OnOverlayClosed;
    }

    private void OnOverlayOpening(object? sender, EventArgs e) => DisableCameraInput();

    private void OnOverlayClosed(object? sender, EventArgs e) => EnableCameraInput();

    private void OnVehicleBodyChanged(VehicleBody body) => PopulatePartSelectors();

    private void OnPartUpdated(VehiclePartInstanceData updated)
    {
        if (selectors.Find(selector => selector.PartType == updated.Part.PartType) is { PartType: { } type } selector)
            SetupPartSelector(selector, type);
    }

    private void PopulatePartSelectors()
    {
        var body = Garage.VehicleSelection.VehicleBody!;
        SetupPartSelector(VehicleButton, body.PartType!);

        // The body's own type is left out because VehicleButton shows it. With body, engine and
        // tyres in PartTypes, two types remain, and Zip pairs them by position with two copies.
        var types = body.PartTypes.Where(type => type != body.PartType).ToList();
        Instantiator.ShowCopies(PartSelectionButtonTemplate, selectors, types.Count);
        foreach (var (selector, type) in selectors.Zip(types))
            SetupPartSelector(selector, type);
    }

    private void SetupPartSelector(VehiclePartSelectionButton selector, VehiclePartType type)
    {
        // Find gives null when nothing of this type is fitted; the slot then stays in the row as
        // an empty one for its type.
        if (Garage.GetSelectedParts().Find(fitted => fitted.Part.PartType == type) is { } part)
            selector.Initialize(part, showStatic: true);
        else
            selector.Empty(type);
        selector.SceneObject.Name = $"{type.DisplayName} slot";
    }
}
