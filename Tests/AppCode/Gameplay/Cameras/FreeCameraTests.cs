/*
 * Drives the free camera through its text fields and a held button, from the pose of the scene's
 * own camera to a second switch-on that must still know the typed speed.
 */
using Engine.Rendering;
using PDLX.Content;
using PDLX.Gameplay.Cameras;
using Tests.Play;

namespace Tests.AppCode.Gameplay.Cameras;

public class FreeCameraTests
{
    [Fact]
    public void Developers_fly_from_where_they_look_and_the_device_remembers_how_fast()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);
        test.Scene.Create("Camera")
            .AddComponent<Camera>()
            .Transform.SetPositionAndRotation(new Vector3(1f, 2f, 3f), Rotations.FromEulerDegrees(350f, 90f, 0f));
        var player = new UiDriver(test);

        var camera = TurnOn(test);
        // A pitch of 350 degrees is shown as its equal, -10.
        Assert.Equal("-10.0000", camera.AngleInput.Text);
        player.Press("Y");
        Assert.Equal("90.0000", camera.AngleInput.Text);
        player.Type("Angle", "270");
        player.Press("X");
        player.Type("Angle", "0");
        player.Type("Speed", "12.5");
        // Neither text may change anything: the flight below still runs at 12.5 and at a yaw of
        // 270 degrees, towards -X, so one second leads from X = 1 to about -11.5.
        camera.SpeedInputChange("NaN");
        camera.AngleInputChange("1e99");
        player.PressLong("Ahead", seconds: 1.0);

        Assert.Equal(-1f, camera.Camera.Forward.X, 3);
        Assert.InRange(camera.Camera.Position.X, 1f - 13.5f, 1f - 12.3f);

        FreeCamera.SetCamera(false);
        test.AdvanceFrames(2);
        Assert.False(FreeCamera.HasCamera());
        Assert.Equal((12.5f, "12.5"), (TurnOn(test).MoveSpeed, TurnOn(test).SpeedInput.Text));
    }

    private static FreeCamera TurnOn(TestWorld test)
    {
        // Asking twice must still give one camera, because Single throws on two.
        FreeCamera.SetCamera(true);
        FreeCamera.SetCamera(true);
        test.AdvanceFrames(2);
        return test.World.Scenes.FindAll<FreeCamera>().Single();
    }
}
