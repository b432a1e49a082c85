/*
 * Follows a moving car with a virtual camera that carries a PositionComposer and a SpeedLens, then
 * stops the clock. The real camera must not move while no time passes.
 */
using Engine.Rendering;
using Engine.Rendering.Cameras;
using PDLX.Content.Scenes.Tracks;

namespace Tests.Content.Scenes.Tracks;

public class SpeedLensTests
{
    [Fact]
    public void The_picture_stands_still_while_time_does()
    {
        using var test = new TestWorld();
        var camera = test.Scene.Create("camera").AddComponent<Camera>();
        camera.SceneObject.AddComponent<CameraBrain>();
        var car = test.Scene.Create("car").Transform;
        var shot = test.Scene.Create("shot").AddComponent(new VirtualCamera { TrackingTarget = car });
        shot.SceneObject.AddComponent<PositionComposer>();
        shot.SceneObject.AddComponent<SpeedLens>();
        // The car gains one unit a frame, so the camera is in full pursuit when time stops.
        for (var frame = 0; frame < 60; frame++)
        {
            car.Position += new Vector3(0f, 0f, 1f);
            test.AdvanceFrames(1);
        }

        test.World.Clock.TimeScale = 0.0;
        // The place is noted one frame after the stop, so the last step of the pursuit is not
        // mistaken for drift.
        test.AdvanceFrames(1);
        var place = camera.Transform.Position;
        test.Advance(1.0);

        Assert.Equal(place, camera.Transform.Position);
        Assert.True(place.Z < car.Position.Z);
    }
}
