using Lattix.Util.Content;
using Lattix.Util.Device;

namespace Tests.Runtime.Util.Content;

public sealed class LoadMainScreenTests
{
    [Fact]
    public void The_game_opens_once_the_device_is_known()
    {
        using var test = new TestWorld();
        var isDeviceKnown = false;
        test.World.Scenes.Register("Garage", _ => isDeviceKnown = DeviceUID.GetDeviceUIDNonBlocking() is not null);
        test.World.Scenes.Register(
            "First",
            static scene => scene.Create("loader").AddComponent(new LoadMainScreen { SceneName = "Garage" })
        );

        var first = test.World.Scenes.Load("First");
        test.AdvanceUntil(() => test.World.Scenes.Active.Name == "Garage", "the game's scene");

        Assert.Equal((true, false), (isDeviceKnown, first.IsLoaded));
    }
}
