using System.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Rendering.Cameras;
using PDLX.Content.Scenes.Tracks;

namespace Tests.Content.Scenes.Tracks;

public class SpeedLensTests
{
    [Fact]
    public void The_camera_stands_still_while_time_does()
    {
        using var test = new TestWorld();
        var target = test.Scene.Create("Car").AddComponent<Runner>().Transform;
        var shot = test.Scene.Create("Shot");
        shot.AddComponent(new VirtualCamera { TrackingTarget = target });
        shot.AddComponent(new CameraFollow());
        shot.AddComponent<SpeedLens>();
        var camera = test.Scene.Create("Camera").AddComponent<Camera>();
        camera.SceneObject.AddComponent<CameraBrain>();
        test.Advance(2.0);

        test.World.Clock.TimeScale = 0.0;
        test.AdvanceFrames(1);
        var place = camera.Transform.Position;
        test.AdvanceFrames(60);
        Assert.Equal(place, camera.Transform.Position);
    }

    private sealed class Runner : Component
    {
        protected override void Update() => Transform.Position += new Vector3(0f, 0f, 80f * Clock.DeltaTime);
    }
}
