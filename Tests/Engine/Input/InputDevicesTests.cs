/*
 * Checks how queued touches and key presses become touch state, tap counts and action values.
 * xUnit makes a new instance, and so a new TestWorld, for each test. Events only wait in the queue
 * until a frame runs, so each call of Touch, which queues its fingers and runs one frame, is one
 * step in time.
 */
using Engine.Input;

namespace Tests.Engine.Input;

public sealed class InputDevicesTests : IDisposable
{
    private readonly TestWorld test = new();

    private InputDevices Devices => test.World.Devices;

    public void Dispose() => test.Dispose();

    [Fact]
    public void Fingers_are_followed_and_quick_taps_counted()
    {
        var (here, there) = (new Vector2(100f, 100f), new Vector2(500f, 100f));
        Touch((1, here, true));
        Assert.Equal((true, 1), (Devices.FindTouch(1)!.Value.Began, Devices.PressedTouchCount));
        Touch((1, here + Vector2.One, true), (2, there, true));
        Assert.Equal((Vector2.One, 2), (Devices.FindTouch(1)!.Value.Delta, Devices.PressedTouchCount));
        // A lifted finger can still be found in the frame in which it ended and is gone one frame
        // later.
        Touch((1, here, false), (2, there, true));
        Assert.True(Devices.FindTouch(1)!.Value.Ended);
        Touch((2, there, false));
        Assert.Null(Devices.FindTouch(1));

        Touch((0, here, true));
        Touch((0, here, false));
        Touch((0, here, true));
        Assert.Equal(2, Devices.Pointer!.Value.TapCount);
        Touch((0, here, false));
        // The quick second press counted as tap 2; after a second of waiting the count starts at 1
        // again.
        test.Advance(1);
        Touch((0, here, true));
        Assert.Equal(1, Devices.Pointer!.Value.TapCount);
    }

    [Fact]
    public void An_action_joins_keys_and_devices_of_the_games_own_and_rests_while_disabled()
    {
        var pinch = new Pinch();
        var performed = 0;
        using var zoom = Devices.AddAction(
            "Zoom",
            InputBinding.Keys(Key.A, Key.D, Key.S, Key.W),
            InputBinding.Device<Pinch>(device => device.Delta)
        );
        zoom.Performed += () => performed++;
        // W goes down while the action is disabled but is still held at Enable, so it counts from
        // then on.
        test.World.Input.Enqueue(new KeyPress(Key.W));
        test.AdvanceFrames(1);
        Assert.Equal((Vector2.Zero, 0), (zoom.Value, performed));

        zoom.Enable();
        Devices.Add(pinch);
        pinch.Delta.Value = new Vector2(0f, 2f);
        test.AdvanceFrames(2);
        // W gives (0, 1) and the pinch (0, 2), which add up to (0, 3). Performed came once in two
        // frames.
        Assert.Equal((new Vector2(0f, 3f), 1), (zoom.Value, performed));

        test.World.Input.Enqueue(new KeyRelease(Key.W));
        // The pinch keeps its (0, 2), so the value can only fall to zero because a removed device
        // is no longer read.
        Devices.Remove(pinch);
        test.AdvanceFrames(1);
        Assert.Equal(Vector2.Zero, zoom.Value);
    }

    private void Touch(params ReadOnlySpan<(int Id, Vector2 Place, bool IsPressed)> touches)
    {
        foreach (var (id, place, isPressed) in touches)
            test.World.Input.Enqueue(new Touch(id, place, isPressed));
        test.AdvanceFrames(1);
    }

    private sealed class Pinch() : InputDevice("Pinch")
    {
        public InputControl Delta { get; } = new("delta");
    }
}
