/*
 * Plays finger positions into the input, one frame for each, and reads the zoom that the device
 * shared by the managers reports.
 */
using Engine.Input;
using PDLX.Gameplay.Cameras;

namespace Tests.AppCode.Gameplay.Cameras;

public class PinchZoomDeviceTests
{
    [Fact]
    public void Spreading_two_fingers_counts_and_landing_or_lifting_them_does_not()
    {
        using var test = new TestWorld();
        var manager = test.Scene.Create("Zoom").AddComponent<PinchZoomManager>();
        (float Distance, int Fingers)[] hands = [(100f, 1), (300f, 2), (400f, 2), (400f, 3), (700f, 3), (700f, 2), (650f, 2)];

        // A hundred units of spread count as 1, so 300 to 400 gives 1 and 700 to 650 gives -0.5. A
        // frame in which the number of fingers changes gives 0, and so does one with three fingers
        // down.
        Assert.Equal([0f, 0f, 1f, 0f, 0f, 0f, -0.5f], hands.Select(Touch));

        manager.InvertZoom = true;
        Assert.Equal(-1f, Touch((750f, 2)), 3);

        // The next scene is there before this one goes.
        var next = test.Scene.Create("Next zoom").AddComponent<PinchZoomManager>();
        manager.IsEnabled = false;
        // The second manager has its own InvertZoom, so the same spread counts upwards again.
        Assert.Equal([0f, 1f], new[] { (750f, 2), (850f, 2) }.Select(Touch));

        next.IsEnabled = false;
        Assert.True(PinchZoomDevice.Current is null && test.World.Devices.Find<PinchZoomDevice>() is null);

        float Touch((float Distance, int Fingers) hand)
        {
            for (var id = 0; id < 3; id++)
                test.World.Input.Enqueue(new Touch(id, new Vector2(id == 1 ? 100f + hand.Distance : 100f, 100f), id < hand.Fingers));
            test.AdvanceFrames(1);
            return MathF.Round(PinchZoomDevice.Current!.Delta.Value.Y, 3);
        }
    }
}
