using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using PDLX.StateMachine.GaragePage;

namespace PDLX.Menu.Garage;

/// <summary>The root of the garage page. It shows the selected car's equipped parts, and locks the camera while an overlay is open.</summary>
public sealed class GarageScene : Component, IInjectOnLoad
{
    /// <summary>The first selector of the row; further ones are copies of it.</summary>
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

    private SceneObject SelectorRow => PartSelectionButtonTemplate.SceneObject.Parent!;

    private List<VehiclePartSelectionButton> Selectors =>
        [.. SelectorRow.GetComponentsInChildren<VehiclePartSelectionButton>(includeInactive: true)];

    public void ForceRefresh()
    {
        PopulatePartSelectors();
        Garage.UpdateStatsForDisplay();
    }

    public void QuickRepairVehicleBody()
    {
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
        if (Selectors.Find(selector => selector.PartType == updated.Part.PartType) is { PartType: { } type } selector)
            SetupPartSelector(selector, type);
    }

    private void PopulatePartSelectors()
    {
        var body = Garage.VehicleSelection.VehicleBody!;
        SetupPartSelector(VehicleButton, body.PartType!);

        var types = body.PartTypes.Where(type => type != body.PartType).ToList();
        var selectors = Selectors;
        while (selectors.Count < types.Count)
            selectors.Add(Instantiator.Instantiate(PartSelectionButtonTemplate, SelectorRow)!);
        for (var i = 0; i < selectors.Count; i++)
        {
            selectors[i].SceneObject.IsActive = i < types.Count;
            if (i < types.Count)
                SetupPartSelector(selectors[i], types[i]);
        }
    }

    private void SetupPartSelector(VehiclePartSelectionButton selector, VehiclePartType type)
    {
        if (Garage.GetSelectedParts().Find(fitted => fitted.Part.PartType == type) is { } part)
            selector.Initialize(part, showStatic: true);
        else
            selector.Empty(type);
        selector.SceneObject.Name = $"{type.DisplayName} slot";
    }
}
