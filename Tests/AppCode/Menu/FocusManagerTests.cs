/*
 * Checks who receives the back key and the focus when several parts of the menu are on the focus
 * stack. Each Part writes its calls to one shared log, so the order of the entries is what the
 * assertions compare. Key presses go through the input queue of the test world and take effect as
 * frames advance.
 */
using Engine.Input;
using PDLX.Gameplay.Sounds;
using PDLX.Menu;
using static PDLX.Menu.IFocusable;

namespace Tests.AppCode.Menu;

public class FocusManagerTests
{
    private readonly List<string> log = [];

    /// <summary>
    /// The page is pushed last, yet the dialog is asked first, so priority decides and not the
    /// order of pushing.
    /// </summary>
    [Fact]
    public void Back_is_offered_from_the_top_down_until_somebody_takes_it()
    {
        using var test = new TestWorld();
        using var focus = new FocusManager(new GeneralAudioManager());
        var page = new Part("page", FocusPriorities.Panel, BackPressedResult.Canceled, log);
        var dialog = new Part("dialog", FocusPriorities.Dialog, BackPressedResult.Skipped, log);
        focus.PushFocus(new Part("flow", FocusPriorities.StateMachine, BackPressedResult.Canceled, log));
        focus.PushFocus(dialog);
        focus.PushFocus(page);
        // Pushing already logs gained and lost focus, so the log is emptied to leave only the
        // answers to the key.
        log.Clear();
        // Removes the page while the key is being handed round. The page is still asked, which
        // shows that a change made during the round does not disturb it, and its Canceled keeps
        // the key from the flow.
        dialog.Answering = () => focus.PopFocus(page);

        PressBack(test);
        Assert.Equal(["dialog", "page"], log);

        log.Clear();
        focus.PopFocus(dialog);
        PressBack(test);
        Assert.Equal(["dialog lost", "flow gained", "flow"], log);
    }

    /// <summary>
    /// The release gets a frame of its own, so that a second call is a new press and not a key
    /// still held down.
    /// </summary>
    private static void PressBack(TestWorld test)
    {
        test.World.Input.Enqueue(new KeyPress(Key.Escape));
        test.AdvanceFrames(1);
        test.World.Input.Enqueue(new KeyRelease(Key.Escape));
        test.AdvanceFrames(1);
    }

    private sealed class Part(string name, int priority, BackPressedResult answer, List<string> log) : IFocusCallbacks
    {
        public Action? Answering { get; set; }

        public int FocusPriority => priority;

        public BackPressedResult BackPressed()
        {
            log.Add(name);
            Answering?.Invoke();
            return answer;
        }

        public void OnFocusGained() => log.Add($"{name} gained");

        public void OnFocusLost() => log.Add($"{name} lost");
    }
}
