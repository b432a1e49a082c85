/*
 * Plays mouse and keyboard events on the virtual screen and compares what the game window reports
 * for them. Each test goes through Play, which makes a hand on the window's thread and clears old
 * events, and then through Read, which collects what has arrived since the last call. The window
 * is shared with other tests, so a test has to leave it as it found it.
 */
using Engine.Input;
using Engine.UI;
using PDLX.Desktop.Window;

namespace Tests.Desktop.Window;

[Collection(WindowFixture.Collection)]
public sealed class WindowInputTests(WindowFixture fixture)
{
    private const int WheelUp = 4;

    // Key numbers of the virtual screen, for a US keyboard.
    private const int KeyA = 38;
    private const int KeyEscape = 9;

    [Fact]
    public void All_that_happens_between_two_frames_arrives_in_its_order_and_place() =>
        Play(
            (window, hand) =>
            {
                // The hand counts y from the upper edge and the window from the lower one: in a
                // height of 720, 200 becomes 520.
                hand.MoveTo(300, 200);
                hand.Press();
                // This place is missing from the expected list: of moves that follow each other,
                // only the last before the release is reported, as 340, 500.
                hand.MoveTo(320, 210);
                hand.MoveTo(340, 220);
                hand.Release();
                hand.MoveTo(10, 20);
                // A wheel step is a press and a release of button 4, and the pair counts as one
                // turn.
                hand.Press(WheelUp);
                hand.Release(WheelUp);
                hand.Press(WheelUp);
                hand.Release(WheelUp);
                hand.Type(KeyEscape);

                Assert.Equal(
                    [
                        new Touch(0, new Vector2(300f, 520f), IsPressed: false),
                        new Touch(0, new Vector2(300f, 520f), IsPressed: true),
                        new Touch(0, new Vector2(340f, 500f), IsPressed: true),
                        new Touch(0, new Vector2(340f, 500f), IsPressed: false),
                        new Touch(0, new Vector2(10f, 700f), IsPressed: false),
                        new WheelTurn(Vector2.UnitY),
                        new WheelTurn(Vector2.UnitY),
                        new KeyPress(Key.Escape),
                        new KeyRelease(Key.Escape),
                    ],
                    Read(window, hand)
                );
            }
        );

    [Fact]
    public void Keys_become_text_only_while_a_field_takes_it() =>
        Play(
            (window, hand) =>
            {
                hand.Type(KeyA);
                Assert.Equal([new KeyPress(Key.A), new KeyRelease(Key.A)], Read(window, hand));

                window.TypingArea = new Rect(100f, 100f, 200f, 30f);
                hand.Type(KeyA);
                // The text comes between the press and the release of its key.
                Assert.Equal([new KeyPress(Key.A), new TypedText("a"), new KeyRelease(Key.A)], Read(window, hand));

                window.TypingArea = null;
                hand.Type(KeyA);
                // Two events are the press and the release, so the text has stopped.
                Assert.Equal(2, Read(window, hand).Count);
            }
        );

    [Fact]
    public void The_first_press_counts_after_the_window_was_minimised_with_a_button_held() =>
        Play(
            (window, hand) =>
            {
                hand.Press();
                Read(window, hand);
                hand.ShowWindow(false);
                Read(window, hand);
                // The button goes up while the window is off the screen. If the window still took
                // it for held, the move below would arrive as pressed.
                hand.Release();
                hand.ShowWindow(true);
                Read(window, hand);

                hand.MoveTo(300, 200);
                hand.Press();
                hand.Release();

                Assert.Equal(
                    [
                        new Touch(0, new Vector2(300f, 520f), IsPressed: false),
                        new Touch(0, new Vector2(300f, 520f), IsPressed: true),
                        new Touch(0, new Vector2(300f, 520f), IsPressed: false),
                    ],
                    Read(window, hand)
                );
            }
        );

    private void Play(Action<GameWindow, ScreenHand> test) =>
        fixture.Run(window =>
        {
            Assert.SkipUnless(ScreenHand.IsAvailable, "The virtual screen has no mouse: install libXtst to run this test.");
            using var hand = new ScreenHand();
            // The first move also makes the hand look up the window under the mouse, before the
            // mouse has left it.
            hand.MoveTo(640, 360);
            // Drops the move to the middle and whatever an earlier test left.
            Read(window, hand);
            test(window, hand);
        });

    private static Queue<InputEvent> Read(GameWindow window, ScreenHand hand)
    {
        // Without this wait, events still on their way would turn up in a later read.
        hand.Finish();
        var input = new Queue<InputEvent>();
        window.ReadEvents(input);
        return input;
    }
}
