/*
 * Checks how volumes mix into the world's effects and how they treat a profile they share. The
 * Volume helper makes a scene object per profile. The effects are read after a frame has been run,
 * because that is when the mix is renewed.
 */
using Engine.Rendering.PostProcessing;

namespace Tests.Engine.Rendering;

public class VolumeTests
{
    [Fact]
    public void Only_overridden_parameters_blend_by_weight_and_priority()
    {
        using var test = new TestWorld();
        var race = Volume(
            test,
            0f,
            new VolumeProfile("Race")
                .With<Bloom>(bloom =>
                {
                    bloom.Intensity.Override(4f);
                    // Setting Value without Override leaves the parameter out of the mix, so the
                    // effect keeps its 0.7 below.
                    bloom.Scatter.Value = 0.1f;
                })
                .With<MotionBlur>(blur => blur.Mode.Override(MotionBlurMode.CameraAndObjects))
        );
        var slow = Volume(test, 1f, new VolumeProfile("BulletTime").With<Bloom>(bloom => bloom.Intensity.Override(2f)));
        // Half the weight goes half the way from the lower priority's 4 to this volume's 2: 4 + (2
        // - 4) * 0.5 = 3.
        slow.Weight = 0.5f;

        test.AdvanceFrames(1);
        var effects = test.World.Rendering.Effects;
        Assert.Equal(3f, effects.Bloom.Intensity.Value, 4);
        Assert.Equal(0.7f, effects.Bloom.Scatter.Value, 4);
        Assert.Equal(MotionBlurMode.CameraAndObjects, effects.MotionBlur.Mode.Value);

        // With one Bloom inactive and the other volume disabled nothing overrides the intensity,
        // and it falls back to 0.
        race.Profile!.Get<Bloom>()!.IsActive = false;
        slow.IsEnabled = false;
        test.AdvanceFrames(1);
        Assert.Equal(0f, effects.Bloom.Intensity.Value, 4);
    }

    [Fact]
    public void A_volume_changes_its_own_copy_of_a_shared_profile()
    {
        using var test = new TestWorld();
        var shared = new VolumeProfile("Race").With<Vignette>(vignette => vignette.Intensity.Override(0.2f));
        var (first, second) = (Volume(test, 0f, shared), Volume(test, 0f, shared));

        // Changing a value through Profile must not reach the shared profile, or the second volume
        // would read 0.9 too.
        first.Profile!.Get<Vignette>()!.Intensity.Value = 0.9f;

        Assert.Equal("Race", first.Profile.Name);
        Assert.Equal(0.2f, second.Profile!.Get<Vignette>()!.Intensity.Value);
        // Adding an effect the profile already holds returns the existing one.
        Assert.Same(first.Profile.Get<Vignette>(), first.Profile.Add<Vignette>());
    }

    private static Volume Volume(TestWorld test, float priority, VolumeProfile profile)
    {
        var volume = test.Scene.Create(profile.Name).AddComponent<Volume>();
        (volume.Priority, volume.SharedProfile) = (priority, profile);
        return volume;
    }
}
