/*
 * Checks four small components by setting up a scene, letting them act and comparing the outcome
 * with worked values. They are the sun's light by its altitude, a camera clamped around a
 * baseline, a mirrored transform and a view pushed by two fingers. Three of them act when a frame
 * advances, so input and transforms must be set before it; the mirror is called directly.
 */
using Engine.Input;
using Engine.Rendering;
using Engine.Rendering.Cameras;
using PDLX.Shared;

namespace Tests.Shared;

/// <summary>The small behaviours that shape what the cameras of a race see.</summary>
public class RaceViewTests
{
    [Theory]
    [InlineData("noon", 90f, 5f, 0f, 1f)]
    [InlineData("the sun on the horizon", 0f, 2.991f, 1f, 1.614f)]
    [InlineData("a low sun", 5.8f, 5f, 1f, 1f)]
    [InlineData("midnight", -90f, 0.1f, 0f, 2.5f)]
    public void The_sun_tells_the_light(string rule, float altitude, float intensity, float eveningShare, float ambient)
    {
        using var test = new TestWorld();
        var sun = test.Scene.Create("Sun").AddComponent<Light>();
        // White by day and black in the evening turn the red channel into a gauge: one minus red
        // is the share of the evening colour.
        sun.SceneObject.AddComponent(new FastSkySunColor { DayColor = Color.White, EveningColor = Color.Black });
        // The altitude is the pitch of the light, so 90 shines straight down and -90 straight up.
        sun.Transform.EulerAngles = new Vector3(altitude, 70f, 0f);

        test.AdvanceFrames(1);

        Assert.True(MathF.Abs(sun.Intensity - intensity) < 0.01f, $"{rule}: {sun.Intensity}");
        Assert.True(MathF.Abs(1f - sun.Color.R - eveningShare) < 0.01f, $"{rule}: {sun.Color}");
        Assert.True(
            MathF.Abs(test.World.Rendering.Look.AmbientIntensity - ambient) < 0.01f,
            $"{rule}: {test.World.Rendering.Look.AmbientIntensity}"
        );
    }

    /// <summary>
    /// Yaw is given relative to a baseline of 90 degrees. A yaw of 60 thus starts at 150 and is
    /// held at 135, which is 45 from the baseline; -30 stays as it is. The pitch passes through
    /// untouched.
    /// </summary>
    [Theory]
    [InlineData("too far to the right", 20f, 60f, 45f)]
    [InlineData("too far to the left", 20f, -170f, -45f)]
    [InlineData("within the limit", 20f, -30f, -30f)]
    public void A_clamped_camera_turns_only_so_far_from_its_baseline(string rule, float pitch, float yaw, float expected)
    {
        using var test = new TestWorld();
        var camera = test.Scene.Create("Camera").AddComponent<VirtualCamera>();
        camera.Transform.EulerAngles = new Vector3(pitch, yaw + 90f, 0f);
        camera.SceneObject.AddComponent<ClampLookAtAngle>();
        var brain = test.Scene.Create("Brain").AddComponent<CameraBrain>();

        test.AdvanceFrames(1);

        var angles = brain.State.Orientation.ToEulerDegrees();
        // DeltaAngle compares around the circle, so 315 and -45 count as the same angle.
        Assert.True(
            MathF.Abs(Smoothing.DeltaAngle(angles.Y - 90f, expected)) < 0.01f && MathF.Abs(angles.X - pitch) < 0.01f,
            $"{rule}: {angles}"
        );
    }

    [Fact]
    public void A_mirror_image_looks_the_other_way_from_the_other_side()
    {
        using var test = new TestWorld();
        var (source, image, middle) = (test.Scene.Create("Source"), test.Scene.Create("Image"), test.Scene.Create("Middle"));
        middle.Transform.LocalPosition = new Vector3(4f, 0f, 0f);
        source.Transform.LocalPosition = new Vector3(1f, 2f, 3f);
        // The roll of 20 degrees matters: Forward alone would not show whether it is mirrored too,
        // which is why Up is compared as well.
        source.Transform.EulerAngles = new Vector3(10f, 30f, 20f);
        var mirror = new TransformMirror
        {
            SourceTransform = source.Transform,
            DestinationTransform = image.Transform,
            MirrorCenter = middle.Transform,
        };

        mirror.MirrorTransform();

        var flip = new Vector3(-1f, 1f, 1f);
        // Only x is mirrored at the middle: 2 * 4 - 1 = 7.
        Assert.Equal(new Vector3(7f, 2f, 3f), image.Transform.LocalPosition);
        Assert.True(Vector3.Distance(source.Transform.Forward * flip, image.Transform.Forward) < 0.001f);
        Assert.True(Vector3.Distance(source.Transform.Up * flip, image.Transform.Up) < 0.001f);
    }

    [Fact]
    public void Two_fingers_push_the_view_over_the_ground_and_one_does_not()
    {
        using var test = new TestWorld();
        var orbit = test.Scene.Create("Camera").AddComponent<OrbitalFollow>();
        orbit.Transform.EulerAngles = new Vector3(40f, 90f, 0f);
        orbit.SceneObject.AddComponent<FreeLookPositionOffset>();
        var width = test.World.Platform.Screen.Width;

        // One finger moving by a tenth of the screen does nothing, and neither does the second one
        // landing, since a push needs two fingers down in both frames.
        Touch(0f, fingers: 1);
        Touch(0.1f, fingers: 1);
        Touch(0.1f, fingers: 2);
        Assert.Equal(Vector3.Zero, orbit.TargetOffset);

        // To the right of a camera that looks along x lies -z.
        Touch(0.3f, fingers: 2);
        // The fingers move from 0.1 to 0.3 of the width, and that fifth of the screen pushes the
        // view by 1.
        Assert.Equal(-1f, orbit.TargetOffset.Z, 3);
        // The camera looks down by 40 degrees, yet the push stays level with the ground.
        Assert.Equal(0f, orbit.TargetOffset.Y);

        void Touch(float way, int fingers)
        {
            // Both fingers are reported each time, so one that is no longer wanted is lifted
            // rather than left down from the call before.
            for (var id = 0; id < 2; id++)
                test.World.Input.Enqueue(new Touch(id, new Vector2((way * width) + (id * 50f), 100f), id < fingers));
            test.AdvanceFrames(1);
        }
    }
}
