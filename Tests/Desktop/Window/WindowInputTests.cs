using System.Runtime.InteropServices;
using Engine.Input;

namespace Tests.Desktop.Window;

[Collection(WindowFixture.Collection)]
public sealed partial class WindowInputTests(WindowFixture fixture)
{
    // Key numbers of the X server for a US keyboard.
    private const int KeyA = 38;
    private const int KeyEscape = 9;

    [Fact]
    public void A_click_within_one_frame_is_pressed_once_and_then_released() =>
        Play(
            (device, next) =>
            {
                device.MoveTo(300, 200);
                next();
                device.Press(button: 1, isDown: true);
                device.Press(button: 1, isDown: false);

                var pressed = next().Touches.Single();
                Assert.True(pressed.IsPressed);
                Assert.Equal(300f, pressed.Position.X);
                Assert.False(next().Touches.Single().IsPressed);
                Assert.False(next().Touches.Single().IsPressed);
            }
        );

    [Fact]
    public void A_held_button_stays_pressed() =>
        Play(
            (device, next) =>
            {
                device.MoveTo(300, 200);
                device.Press(button: 1, isDown: true);
                Assert.True(next().Touches.Single().IsPressed);
                Assert.True(next().Touches.Single().IsPressed);

                device.Press(button: 1, isDown: false);
                Assert.False(next().Touches.Single().IsPressed);
            }
        );

    [Fact]
    public void A_quick_drag_begins_where_the_button_went_down() =>
        Play(
            (device, next) =>
            {
                device.MoveTo(100, 100);
                next();
                device.MoveTo(300, 200);
                device.Press(button: 1, isDown: true);
                device.MoveTo(340, 320);

                var grabbed = next().Touches.Single();
                var dragged = next().Touches.Single();
                device.Press(button: 1, isDown: false);
                next();

                Assert.Equal((true, 300f), (grabbed.IsPressed, MathF.Round(grabbed.Position.X)));
                Assert.Equal(
                    (40f, -120f),
                    (MathF.Round(dragged.Position.X - grabbed.Position.X), MathF.Round(dragged.Position.Y - grabbed.Position.Y))
                );
            }
        );

    [Fact]
    public void Keys_arrive_as_keys_and_as_text_even_when_short() =>
        Play(
            (device, next) =>
            {
                device.Type(KeyA);
                device.Type(KeyEscape);

                var input = next();
                Assert.Equal([Key.A, Key.Escape], input.KeysPressed);
                Assert.Equal([Key.Escape, Key.A], input.KeysReleased.Order());
                Assert.Equal("a", input.Text.ToString());
                Assert.Empty(next().KeysPressed);
            }
        );

    /// <summary>Hands the test a device to play on, and what brings the next frame's input.</summary>
    private void Play(Action<FakeDevice, Func<InputFrame>> test) =>
        fixture.Run(window =>
        {
            using var device = FakeDevice.Connect();
            Assert.SkipWhen(device is null, "Input can only be faked under X11 with libXtst.");

            test(
                device!,
                () =>
                {
                    device!.Flush();
                    window.BeginPicture();
                    window.EndPicture();
                    var frame = new InputFrame();
                    window.ReadEvents(frame);
                    return frame;
                }
            );
        });

    /// <summary>Moves the mouse and presses keys as if hands did.</summary>
    private sealed partial class FakeDevice(nint display) : IDisposable
    {
        public static FakeDevice? Connect()
        {
            if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libXtst.so.6", out _))
                return null;

            return new FakeDevice(XOpenDisplay(0));
        }

        public void MoveTo(int x, int y) => _ = XTestFakeMotionEvent(display, -1, x, y, 0);

        public void Press(uint button, bool isDown) => _ = XTestFakeButtonEvent(display, button, isDown ? 1 : 0, 0);

        public void Type(uint key)
        {
            _ = XTestFakeKeyEvent(display, key, 1, 0);
            _ = XTestFakeKeyEvent(display, key, 0, 0);
        }

        public void Flush() => _ = XSync(display, 0);

        public void Dispose() => _ = XCloseDisplay(display);

        [LibraryImport("libX11.so.6")]
        private static partial nint XOpenDisplay(nint name);

        [LibraryImport("libX11.so.6")]
        private static partial int XCloseDisplay(nint display);

        [LibraryImport("libX11.so.6")]
        private static partial int XSync(nint display, int discard);

        [LibraryImport("libXtst.so.6")]
        private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

        [LibraryImport("libXtst.so.6")]
        private static partial int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);

        [LibraryImport("libXtst.so.6")]
        private static partial int XTestFakeKeyEvent(nint display, uint key, int isPress, nuint delay);
    }
}
