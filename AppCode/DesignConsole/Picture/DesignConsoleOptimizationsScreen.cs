/*
 * Switches effects and objects of a race scene through flags in Constants, and applies each change
 * to whatever is loaded now. The switch methods store the flag first and then look up the scene
 * objects, so without a loaded race only the flag changes. Render scale and track conditions have
 * no such flag: they act directly on the current quality level and on the scene's objects.
 */
using Engine.Rendering;
using PDLX.Gameplay.Cars;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;

namespace PDLX.DesignConsole.Picture;

/// <summary>Switches the costly parts of a race scene off and on, in the running race and for the next ones.</summary>
public sealed class DesignConsoleOptimizationsScreen() : CheatScreen("Game Scene Optimizations")
{
    private static SceneManager Scenes => World.Current.Scenes;

    private static QualityLevel Quality => World.Current.Rendering.Quality.Current;

    /// <summary>
    /// The toggles are given their starting state as plain values, and the weather list comes from
    /// the loaded scene, so both would be out of date without a rebuild on each visit.
    /// </summary>
    public override void OnAppear() => Rebuild();

    protected override void Build()
    {
        AddText("==== Render Pipeline ====");
        AddSlider("Render Scale", 0.5f, 2f, static () => Quality.RenderScale, static scale => Quality.RenderScale = scale);
        AddTrackConditions();

        AddText("==== Effects ====");
        AddCarEffect("Boost", Constants.EnableBoostEffects, isOn => Constants.EnableBoostEffects = isOn);
        AddCarEffect("Heatwave", Constants.EnableHeatwave, isOn => Constants.EnableHeatwave = isOn);
        AddCarEffect("Exhaust", Constants.EnableExhaust, isOn => Constants.EnableExhaust = isOn);
        AddToggle("Motion Blur/Lens Distortion", Constants.EnableMotionBlur, SwitchMotionBlur);

        AddText("==== Objects ====");
        AddToggle("Terrain", Constants.EnableTerrain, SwitchTerrain);
        AddToggle("World", Constants.EnableWorld, SwitchWorld);
    }

    private void UpdateActiveVehicles()
    {
        foreach (var car in Scenes.FindAll<AbstractCarController>())
        {
            car.EnableBoostEffect = Constants.EnableBoostEffects;
            car.VFXController?.UpdateEffects();
        }
    }

    private void AddTrackConditions()
    {
        AddText("==== Track Condition Components ====");
        if (Scenes.Find<TrackConditionContainer>() is not { } container)
        {
            AddText("No Track Condition Container Found");
            return;
        }

        // Several conditions may sit on the same scene object, which Distinct reduces to one
        // toggle. Switching it therefore affects all the conditions on that object.
        var effects = container.SceneObject.GetComponentsInChildren<IWeightedTrackCondition>().Cast<Component>();
        foreach (var weather in effects.Select(static effect => effect.SceneObject).Distinct())
            AddToggle(weather.Name, weather.IsActive, isOn => weather.OrNone()?.IsActive = isOn);
    }

    /// <summary>
    /// The flag has to be stored before the cars are updated, because UpdateActiveVehicles reads
    /// Constants and is not given the new value.
    /// </summary>
    private void AddCarEffect(string label, bool isOn, Action<bool> store) =>
        AddToggle(
            label,
            isOn,
            value =>
            {
                store(value);
                UpdateActiveVehicles();
            }
        );

    private void SwitchMotionBlur(bool isOn)
    {
        Constants.EnableMotionBlur = isOn;
        Scenes.Find<RacingGameComponents>()?.PostProcessingVolume.IsEnabled = isOn;
    }

    private void SwitchTerrain(bool isOn)
    {
        Constants.EnableTerrain = isOn;
        // Inactive terrains must be included, or those switched off here could not be found to be
        // switched on again. ToArray finishes the search before any active state changes.
        foreach (var terrain in Scenes.FindAll<Terrain>(includeInactive: true).ToArray())
            terrain.SceneObject.IsActive = isOn;
    }

    private void SwitchWorld(bool isOn)
    {
        Constants.EnableWorld = isOn;
        Scenes.Find<RacingGameComponents>()?.WorldRoot.SceneObject.IsActive = isOn;
    }
}
