/*
 * Checks the camera's projection and the virtual cameras that steer it. A CameraBrain moves its
 * own scene object to the virtual camera that is active with the highest priority, blending or
 * cutting on a change, while behaviours such as CameraFollow and RotationComposer place and turn
 * the virtual cameras after their tracking target. Changes take effect when the TestWorld runs
 * frames, so each test sets up its scene, advances and then reads the transforms. Shot builds a
 * virtual camera and Near compares positions with a tolerance.
 */
using Engine.Rendering;
using Engine.Rendering.Cameras;

namespace Tests.Engine.Rendering;

public class CameraTests
{
    [Fact]
    public void A_point_keeps_its_place_on_the_way_to_the_picture_and_back()
    {
        using var test = new TestWorld();
        var camera = test.Scene.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(3f, 2f, -5f);
        camera.Transform.LookAt(new Vector3(0f, 1f, 4f));
        var point = new Vector3(1f, 0.5f, 6f);

        var seen = camera.WorldToViewport(point);
        var clip = Vector4.Transform(new Vector4(point, 1f), camera.View * camera.Projection);
        Span<Plane> planes = stackalloc Plane[6];
        camera.GetPlanes(planes);

        Near(point, camera.ViewportToWorld(seen));
        // Clip space runs from -1 to 1 and the viewport from 0 to 1, so 0 becomes 0.5. Depth is
        // set to 0 on both sides because the two measure it differently.
        Near(new Vector3(seen.X, seen.Y, 0f), new Vector3((clip.X / clip.W / 2f) + 0.5f, (clip.Y / clip.W / 2f) + 0.5f, 0f));
        Assert.InRange(clip.Z / clip.W, -1f, 1f);
        Assert.True(new Bounds(point, point).IsInside(planes));
        // This box lies behind the camera, which stands at z = -5 and looks towards positive z.
        Assert.False(new Bounds(new Vector3(0f, 0f, -40f), new Vector3(1f, 1f, -30f)).IsInside(planes));
    }

    [Fact]
    public void The_picture_glides_to_the_best_camera_and_cuts_when_asked()
    {
        using var test = new TestWorld();
        var brain = test.Scene.Create("camera").AddComponent<CameraBrain>();
        brain.DefaultBlend = new CameraBlend(CameraBlendStyle.Linear, 1f);
        var near = Shot(test, "near", new Vector3(0f, 1f, 0f), priority: 1);
        var far = Shot(test, "far", new Vector3(10f, 1f, 0f), priority: 2);
        // Far would win by its priority, so it stays inactive until near has been shown.
        far.SceneObject.IsActive = false;
        var news = new List<string>();
        test.World.Rendering.VirtualCameras.Activated += activation =>
            news.Add($"{activation.Incoming.Name} {(activation.IsCut ? "cut" : "blend")}");
        test.AdvanceFrames(1);

        far.SceneObject.IsActive = true;
        test.Advance(0.5);
        // Half of a linear blend of one second over 10 units is about 5.
        Assert.InRange(brain.Transform.Position.X, 4f, 6f);
        test.Advance(0.6);
        Assert.Equal(10f, brain.Transform.Position.X, 3);
        Assert.False(brain.IsBlending);

        // Switched back in the middle of a blend, the picture turns round where it is.
        far.SceneObject.IsActive = false;
        test.Advance(0.5);
        var before = brain.Transform.Position.X;
        far.SceneObject.IsActive = true;
        test.AdvanceFrames(1);
        // One frame may move the picture only a little; a blend that began at near's own place
        // would jump by about 5.
        Assert.InRange(MathF.Abs(brain.Transform.Position.X - before), 0f, 0.5f);
        test.Advance(2);

        // The entry for leaving "far" goes before DefaultBlend, so a single frame is enough to
        // arrive at x = 0.
        brain.CustomBlends = [new CustomCameraBlend("far", "", CameraBlend.Cut)];
        far.SceneObject.IsActive = false;
        test.AdvanceFrames(1);
        Assert.Equal(0f, brain.Transform.Position.X, 3);
        // The first activation is a cut, as there is no earlier picture to blend from.
        Assert.Equal(["near cut", "far blend", "near blend", "far blend", "near cut"], news);
    }

    [Fact]
    public void A_follower_keeps_its_offset_to_a_fast_target_and_starts_there_after_a_cut()
    {
        using var test = new TestWorld();
        var brain = test.Scene.Create("camera").AddComponent<CameraBrain>();
        var car = test.Scene.Create("car");
        car.Transform.Position = new Vector3(0f, 0f, 50f);
        var shot = Shot(test, "follow", Vector3.Zero, priority: 0);
        shot.TrackingTarget = car.Transform;
        var follow = shot.SceneObject.AddComponent<CameraFollow>();
        (follow.FollowOffset, follow.PositionDamping) = (new Vector3(0f, 2f, -6f), new Vector3(0f, 0f, 0.3f));
        shot.SceneObject.AddComponent<RotationComposer>();

        test.AdvanceFrames(1);
        // The car is at z = 50 and the offset is -6, which gives 44 at once: damping must not act
        // on the first frame.
        Near(new Vector3(0f, 2f, 44f), brain.Transform.Position);
        Assert.Equal(0f, brain.Transform.InverseTransformPoint(car.Transform.Position).X, 3);

        for (var i = 0; i < 60; i++)
        {
            car.Transform.Position += new Vector3(0f, 0f, 1f);
            test.AdvanceFrames(1);
        }

        // The offset accounts for 6 of the distance and the rest is lag from damping, which must
        // exist but stay bounded.
        Assert.InRange(car.Transform.Position.Z - brain.Transform.Position.Z, 6.5f, 12f);
    }

    [Fact]
    public void A_target_beside_the_middle_does_not_tilt_the_picture()
    {
        using var test = new TestWorld();
        var camera = test.Scene.Create("camera").AddComponent<Camera>();
        camera.SceneObject.AddComponent<CameraBrain>();
        var shot = Shot(test, "shot", new Vector3(3f, 4f, -5f), priority: 0);
        shot.TrackingTarget = test.Scene.Create("car").Transform;
        // ScreenPosition counts from the middle of the picture, so 0.25 and -0.1 become 0.75 and
        // 0.4 in the viewport. Without damping one frame is enough to get there.
        shot.SceneObject.AddComponent(new RotationComposer { ScreenPosition = new Vector2(0.25f, -0.1f), Damping = 0f });

        test.AdvanceFrames(1);

        var seen = camera.WorldToViewport(Vector3.Zero);
        // A right axis without any height means that the camera has not rolled.
        Assert.Equal(0f, camera.Transform.Right.Y, 4);
        Near(new Vector3(0.75f, 0.4f, seen.Z), seen);
    }

    [Fact]
    public void Following_cameras_lag_as_far_behind_at_any_frame_rate()
    {
        using var test = new TestWorld();
        test.Scene.Create("camera").AddComponent<CameraBrain>();
        var car = test.Scene.Create("car").Transform;

        CameraBehavior[] kinds =
        [
            new CameraFollow { PositionDamping = new Vector3(0.2f) },
            new PositionComposer { Damping = new Vector3(0.2f) },
            new OrbitalFollow { PositionDamping = 0.2f },
        ];
        foreach (var kind in kinds)
        {
            var shot = Shot(test, kind.GetType().Name, Vector3.Zero, priority: 0);
            shot.TrackingTarget = car;
            shot.SceneObject.AddComponent(kind);
            test.AdvanceFrames(1);
            // The distance kept at rest is taken off later, so that only the lag is compared.
            var rest = car.Position - shot.Transform.Position;

            // The car is not put back between the rates. Each run lasts two seconds, ten times the
            // damping of 0.2, which lets the lag settle whatever it was at the start.
            var lags = Array.ConvertAll((int[])[10, 30, 144], rate => DriveAt(rate, shot));

            Assert.True(lags.Min() > 1f && lags.Max() - lags.Min() < 0.01f, $"{shot.Name} lags by {string.Join(", ", lags)}.");

            float DriveAt(int frameRate, VirtualCamera behind)
            {
                for (var frame = 0; frame < 2 * frameRate; frame++)
                {
                    // The speed is 100 units per second at each rate: 10 per frame at 10 frames
                    // per second, about 0.7 at 144.
                    car.Position += new Vector3(0f, 0f, 100f / frameRate);
                    test.RunFrame(1.0 / frameRate);
                }

                return Vector3.Distance(car.Position - behind.Transform.Position, rest);
            }
        }
    }

    [Fact]
    public void Orbit_axes_glide_back_to_their_centre_the_short_way()
    {
        using var test = new TestWorld();
        test.Scene.Create("camera").AddComponent<CameraBrain>();
        var shot = Shot(test, "orbit", Vector3.Zero, priority: 0);
        shot.TrackingTarget = test.Scene.Create("car").Transform;
        var orbit = shot.SceneObject.AddComponent<OrbitalFollow>();
        orbit.HorizontalAxis.Center = -170f;
        orbit.HorizontalAxis.Value = 170f;

        orbit.HorizontalAxis.Recenter();
        test.AdvanceFrames(3);
        // The short way is 20 degrees, across 180, where the sign flips; hence the absolute value.
        // The long way through 0 would soon fall below 169.
        Assert.True(MathF.Abs(orbit.HorizontalAxis.Value) > 169f);
        test.Advance(2);
        Assert.Equal(-170f, orbit.HorizontalAxis.Value, 0.5f);
    }

    /// <summary>
    /// Without a blend of its own or a target, the camera stays where it is put; a higher priority
    /// wins over a lower one.
    /// </summary>
    private static VirtualCamera Shot(TestWorld test, string name, Vector3 position, int priority)
    {
        var camera = test.Scene.Create(name).AddComponent<VirtualCamera>();
        camera.Transform.Position = position;
        camera.Priority = priority;
        return camera;
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"Expected {expected}, got {actual}.");
}
