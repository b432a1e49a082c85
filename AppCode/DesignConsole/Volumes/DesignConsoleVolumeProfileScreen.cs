/*
 * Lets the user step through the scene's volumes and tune the profile of the one shown. Each push,
 * appearance or change of volume rebuilds all the controls through InitializeUI, which finds the
 * volumes anew. The first build for a volume may load the active slot, and leaving the screen
 * saves to that slot.
 */
using Engine.Rendering.PostProcessing;
using Lattix.DesignConsole;
using static PDLX.DesignConsole.Volumes.DesignConsoleVolumeProfilePersistence;

namespace PDLX.DesignConsole.Volumes;

/// <summary>Tunes the picture effects of the volumes in the running scene.</summary>
public sealed class DesignConsoleVolumeProfileScreen() : DesignConsoleScreen("Volume Profile")
{
    private Volume? volume;
    private int volumeIndex;
    /// <summary>
    /// The index for which loading was last tried, or null after a push. Without it, each rebuild
    /// would load the file again and overwrite tuning that is not yet saved.
    /// </summary>
    private int? autoLoadedForVolumeIndex;

    public override void OnPush()
    {
        autoLoadedForVolumeIndex = null;
        InitializeUI();
    }

    public override void OnAppear() => InitializeUI();

    public override void OnShow() => InitializeUI();

    public override void OnPop()
    {
        // The volume may have been destroyed with its scene, or may have no profile, and in both
        // cases nothing is written.
        if (volume.IsAlive() && volume.Profile.OrNone() is { } profile)
            SaveActiveSlotIfAny(volume, profile);
    }

    private static void TryAutoLoadFromActiveSaveSlot(Volume target, VolumeProfile profile)
    {
        // Both names must match, so that a file saved from one volume is not applied unasked to
        // another.
        if (
            AutosaveSlot.Number is { } slot
            && LoadFile(slot) is { } saved
            && saved.volumeName == target.Name
            && saved.profileName == profile.Name
        )
            Apply(target, profile, saved);
    }

    private void InitializeUI()
    {
        // The old controls go first, since this method runs many times and would otherwise add a
        // second set.
        RemoveAllControls();
        var volumes = World.Current.Scenes.FindAll<Volume>().ToArray();
        if (volumes.Length == 0)
        {
            AddText("No active Volume found in scene");
            return;
        }

        // The scene may now hold fewer volumes than when the index was chosen, which would put it
        // outside the array.
        if (volumeIndex >= volumes.Length)
            volumeIndex = 0;
        // The label counts from 1 and the index from 0. With three volumes, index 2 shows 3/3 and
        // the button wraps to (2 + 1) % 3 = 0.
        if (volumes.Length > 1)
            AddButton($"Next Volume ({volumeIndex + 1}/{volumes.Length})", () => ShowVolume((volumeIndex + 1) % volumes.Length));

        volume = volumes[volumeIndex];
        AddText($"<b>Volume:</b> {volume.Name}");
        if (volume.Profile is { } profile)
            AddProfileControls(volume, profile);
        else
            AddText("Volume has no profile assigned");
    }

    private void ShowVolume(int index)
    {
        volumeIndex = index;
        InitializeUI();
    }

    private void AddProfileControls(Volume tuned, VolumeProfile profile)
    {
        // Loads before the controls are added, so that those which read their value only once show
        // the loaded one.
        if (autoLoadedForVolumeIndex != volumeIndex)
            TryAutoLoadFromActiveSaveSlot(tuned, profile);
        autoLoadedForVolumeIndex = volumeIndex;

        AddText($"<b>Profile:</b> {profile.Name}");
        AddSlider("Weight", 0f, 1f, () => tuned.Weight, weight => tuned.Weight = weight);
        AddScreenButton("Save / load volume profile...", () => new DesignConsoleVolumeProfileSaveScreen(tuned, profile));
        AddSpace();
        if (World.Current.Rendering.Quality.Current is { IsPlain: true } quality)
            AddText($"<color=yellow>The quality level '{quality.Name}' draws no bloom, depth of field or motion blur.</color>");
        new EffectSections(this, profile, InitializeUI).AddAll();
    }
}
