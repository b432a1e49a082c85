/*
 * Checks the console screen that tunes the post-processing of volumes and keeps profiles in
 * numbered slot files. The tests add volumes to a TestWorld, press buttons and move sliders
 * through the ConsoleDriver that Tune returns, and then look at the volume's own Profile, its
 * SharedProfile or the slot's file.
 */
using Engine.Rendering.PostProcessing;
using PDLX.DesignConsole.Volumes;
using Tests.Play.DesignConsole;
using static PDLX.DesignConsole.Volumes.DesignConsoleVolumeProfilePersistence;

namespace Tests.AppCode.DesignConsole;

public sealed class VolumeTunerTests : IDisposable
{
    private readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_control_overrides_only_its_own_parameter_of_the_shown_volume()
    {
        var (day, night) = (AddVolume("Day"), AddVolume("Night"));

        // The screen opens on Day, the first of two volumes, so this button moves on to Night
        // before anything is added.
        Tune().Press("Next Volume (1/2)", "Add Bloom", "Add Split Toning").Slide("Shadows G", 1f);

        var toning = night.Profile!.Get<SplitToning>()!;
        // The slider moves green alone; red and blue keep the 0.5 they had.
        Assert.Equal(new Color(0.5f, 1f, 0.5f), toning.Shadows.Value);
        Assert.Equal(
            [toning.Shadows],
            night.Profile.Effects.SelectMany(effect => effect.Parameters).Where(parameter => parameter.IsOverridden)
        );
        Assert.Empty(day.Profile!.Effects);
        // The edits go to the volume's own profile. The shared one must stay empty, since other
        // volumes could use it too.
        Assert.Empty(night.SharedProfile!.Effects);
    }

    [Theory]
    [InlineData("Day", 4f)]
    [InlineData("Night", null)]
    public void The_active_slot_is_written_on_leaving_and_loaded_into_a_volume_of_the_same_name(string nextName, float? intensity)
    {
        var first = AddVolume("Day");
        var console = Tune().Press("Save / load volume profile...", "Slot 3...", "Use slot (autosave when leaving Volume Profile)");
        // Two steps back lead from the slot to the volume screen, and the last Back leaves that
        // screen, which writes slot 3.
        console.Press("Back", "Back", "Add Bloom").Slide("Intensity", 4f).Press("Back");
        first.SceneObject.DestroyNow();
        // Both names get a profile called Look, so it is the volume's name that decides whether
        // the slot is loaded: Night gets no Bloom.
        var next = AddVolume(nextName);

        console.Push(new DesignConsoleVolumeProfileScreen());

        Assert.Equal(intensity, next.Profile!.Get<Bloom>()?.Intensity.Value);
    }

    [Fact]
    public void The_file_holds_every_field_in_its_fixed_order()
    {
        var volume = AddVolume("Day");
        volume.Profile!.With<Tonemapping>(effect => effect.Mode.Override(TonemappingMode.ACES)).Add<LensDistortion>();

        Assert.True(SaveFile(0, volume, volume.Profile));

        var text = File.ReadAllText(PathForSlot(0));
        // An effect the profile lacks is still written, with present set to false. The Replace
        // makes whole numbers such as 1.0 and 1 compare as equal.
        Assert.StartsWith(
            """{"formatVersion":1,"volumeName":"Day","profileName":"Look","volumeWeight":1,"tonemapping":{"present":true,"active":true,"mode":2},"bloom":{"present":false,""",
            text.Replace(".0,", ","),
            StringComparison.Ordinal
        );
        Assert.Contains("\"center\":{\"x\":0.5,\"y\":0.5}", text, StringComparison.Ordinal);
    }

    /// <summary>
    /// Leading white space, a higher version and a null effect are accepted; version 0, an array
    /// and text that breaks off are not.
    /// </summary>
    [Theory]
    [InlineData("\n {\"formatVersion\":2,\"bloom\":null}", true)]
    [InlineData("{\"formatVersion\":0}", false)]
    [InlineData("[1]", false)]
    [InlineData("{\"formatVersion\":", false)]
    public void Only_a_readable_snapshot_is_loaded(string text, bool loads)
    {
        test.ExpectError("FormatException");
        AddVolume("Day");
        File.WriteAllText(PathForSlot(1), text);

        var console = Tune().Press("Save / load volume profile...", "Slot 1...", "Load profile from slot");

        Assert.True(console.Shows(loads ? "Loaded. Last written" : "Nothing to load or read error. Last written"));
    }

    private Volume AddVolume(string name) => test.Scene.Create(name).AddComponent(new Volume { SharedProfile = new VolumeProfile("Look") });

    private ConsoleDriver Tune() => ConsoleDriver.Show(test, new DesignConsoleVolumeProfileScreen());
}
