/*
 * Edits camera settings in the places where they are held: preferences for the racing style, the
 * configuration object for shakes and speeds, and static members for the free camera, the intro
 * and the replay. Build lays out the controls, and each writes its value back through a delegate
 * or works on the list it was given. AddReplayPhase turns the camera sets declared by a type into
 * a list of choices and stores the chosen index for that phase.
 */
using Engine.Injection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using PDLX.GameData;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;

namespace PDLX.DesignConsole.Picture;

/// <summary>Switches the free camera, and chooses and tunes the cameras of intros, races and replays.</summary>
public sealed class DesignConsoleCameraScreen() : CheatScreen("Camera")
{
    /// <summary>Leaves a replay phase's camera to chance.</summary>
    private const int RandomCamera = -1;

    /// <summary>Far beyond any useful shake, speed or time. Values near the limits of a float would leave the camera nowhere.</summary>
    private const float MaxTuning = 100f;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    protected override void Build()
    {
        AddSelectionGrid(
            "Free Camera",
            static () => FreeCamera.HasCamera() ? 0 : 1,
            ["On", "Off"],
            static index => FreeCamera.SetCamera(index == 0)
        );
        AddScreenButton("Intro Camera", GetIntroCameraScreen);
        AddSpace();
        // The stored integer serves directly as the grid index, and ChooseStyle stores the index
        // as it comes. The two agree only while the enum's values run from 0 without gaps and Free
        // comes after the styles listed here.
        AddSelectionGrid(
            "Racing Camera Style",
            static () =>
                World.Current.Preferences.GetInt(RacingGameCameraManager.RacingGameCameraStyleKey, (int)RacingGameCameraStyleType.Dynamic),
            [.. Enum.GetNames<RacingGameCameraStyleType>().Where(static name => name != nameof(RacingGameCameraStyleType.Free))],
            ChooseStyle,
            1
        );
        AddSpace();
        AddRaceSettings(Configuration.RacingGameCameraConfig);
        AddSpace();
        AddFloatListField("Post Play Camera Schedule", Configuration.PostPlayConfig.CameraScheduleTimes, KeepInRange);
        AddSpace();
        // The number is the phase's slot in the shared list of forced cameras, so two phases must
        // not use the same one.
        AddReplayPhase<ReplayCameraComponents.EstablishingCameras>("Establishing Camera", 0);
        AddReplayPhase<ReplayCameraComponents.PreLaunchCameras>("PreLaunch Camera", 1);
        AddReplayPhase<ReplayCameraComponents.LaunchCameras>("Launch Camera", 2);
        AddReplayPhase<ReplayCameraComponents.RaceCameras>("Race Camera", 3);
        AddReplayPhase<ReplayCameraComponents.FinishCameras>("Finish Camera", 4);
    }

    private static DesignConsoleScreen GetIntroCameraScreen()
    {
        var screen = new DesignConsoleScreen();
        screen.AddToggle(
            "Force Intro Sequence",
            static () => IntroSequenceSelector.ForceIntroSequence,
            static isOn => IntroSequenceSelector.ForceIntroSequence = isOn
        );
        screen.AddIntListField("Selected Sequences", IntroSequenceSelector.SelectedIntroSequences, null);
        return screen;
    }

    /// <summary>
    /// Corrects the list in place. NaN needs its own test because Math.Clamp would hand it back
    /// unchanged. For example, 250 becomes 100, negative infinity becomes -100 and NaN becomes 0.
    /// Negative values are kept, unlike in the fields of AddTuning, whose lower bound is 0.
    /// </summary>
    private static void KeepInRange(List<float> values)
    {
        for (var i = 0; i < values.Count; i++)
            values[i] = float.IsNaN(values[i]) ? 0f : Math.Clamp(values[i], -MaxTuning, MaxTuning);
    }

    private static void ChooseStyle(int style)
    {
        // The style is stored first because UpdateCameraStyle is not given it as an argument. When
        // no camera manager is loaded, storing it is all that happens.
        World.Current.Preferences.Set(RacingGameCameraManager.RacingGameCameraStyleKey, style);
        World.Current.Scenes.Find<RacingGameCameraManager>()?.UpdateCameraStyle();
    }

    private void AddRaceSettings(RacingGameCameraConfiguration race)
    {
        AddTuning(
            "Racing Volume Weight Transition Speed",
            () => race.RacingVolumeWeightTransitionSpeed,
            speed => race.RacingVolumeWeightTransitionSpeed = speed
        );
        AddSpace();
        AddTuning("Shake Decay Rate", () => race.ShakeDecayRate, rate => race.ShakeDecayRate = rate);
        AddTuning(
            "Default Triggered Shake Intensity",
            () => race.DefaultTriggeredShakeIntensity,
            shake => race.DefaultTriggeredShakeIntensity = shake
        );
        AddTuning("Start Race Shake Intensity", () => race.StartRaceShakeIntensity, shake => race.StartRaceShakeIntensity = shake);
        AddFloatListField("Shift Shake Intensity Per Gear", race.ShiftShakeIntensityPerGear, KeepInRange);
        AddTuning("Pre Race Base Shake Intensity", () => race.PreRaceBaseShakeIntensity, shake => race.PreRaceBaseShakeIntensity = shake);
        AddTuning("Race Base Shake Intensity", () => race.RaceBaseShakeIntensity, shake => race.RaceBaseShakeIntensity = shake);
        AddTuning(
            "Post Race Base Shake Intensity",
            () => race.PostRaceBaseShakeIntensity,
            shake => race.PostRaceBaseShakeIntensity = shake
        );
    }

    private void AddTuning(string label, DesignConsoleSliderControl.GetValue get, DesignConsoleSliderControl.OnChanged set) =>
        AddFloatTextField(label, 0f, MaxTuning, get, set);

    /// <typeparam name="TCameras">Declares the phase's camera sets, in the order of its list.</typeparam>
    private void AddReplayPhase<TCameras>(string label, int phase)
    {
        var forced = Constants.ForcedPostPlayReplayCameraIndexes;
        // Fills up missing slots so that forced[phase] can be read and written below. An empty
        // list and phase 2 give three entries of -1; entries already there keep their choice.
        while (forced.Count <= phase)
            forced.Add(RandomCamera);

        // The position of a property becomes the stored camera index, so the order matters.
        // Reflection promises none, hence the sort by metadata token. Properties of another type
        // are left out and take up no index.
        var cameras = typeof(TCameras)
            .GetProperties()
            .Where(static property => property.PropertyType == typeof(ReplayCameraComponents.CameraSet))
            .OrderBy(static property => property.MetadataToken);
        // "Random" takes option 0, so options lie one above the stored index: -1 shows as option
        // 0, and picking the second camera, option 2, stores 1. Math.Max makes any value below -1
        // read as "Random" too.
        AddSelectionGrid(
            label,
            () => Math.Max(forced[phase], RandomCamera) + 1,
            ["Random", .. cameras.Select(static camera => camera.Name)],
            option => forced[phase] = option - 1,
            1
        );
    }
}
