/*
 * Checks dialogs from the button press to the answer their callback receives. Tests show a dialog
 * on a scene object, press or type through the world's Gui, and advance frames, because answers
 * arrive only with a later frame. The callbacks write into the answers list, whose exact content
 * also proves that no dialog answers twice.
 */
using Engine.Input;
using Lattix.Util.UI;

namespace Tests.Runtime.Util.UI;

public sealed class PlainDialogTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> answers = [];

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_ui_beneath_rests_until_all_dialogs_are_answered()
    {
        var first = GUIDialog.ShowDialog(test.Scene.Create("first"), "Sure?", ok: "Go", cancel: "Stay", callback: Note);
        GUIDialog.ShowAlert(test.Scene.Create("second"), "Look!", callback: Note);
        test.AdvanceFrames(2);

        // Both presses fall within one frame and both find their button, but the first one
        // decides: the answer is No.
        Assert.True(test.World.Gui.Press("Stay"));
        Assert.True(test.World.Gui.Press("Go"));
        Assert.Empty(answers);
        test.AdvanceFrames(1);
        Assert.Equal(["No"], answers);
        Assert.False(first.IsAlive());
        // The second dialog is still open, so the UI beneath stays disabled until Escape closes
        // that one too.
        Assert.False(test.World.Ui.Events.IsEnabled);

        test.World.Input.Enqueue(new KeyRelease(Key.Escape));
        test.AdvanceFrames(1);
        Assert.Equal(["No", "Escape"], answers);
        Assert.True(test.World.Ui.Events.IsEnabled);
    }

    /// <summary>
    /// Seven letters are typed against a limit of five, so Barbara is cut to Barba.
    /// </summary>
    [Fact]
    public void A_prompt_gives_the_text_and_stops_at_its_limit()
    {
        var prompt = GUIDialog.ShowTextPrompt(test.Scene.Create("prompt"), "Name", "Ann", maxTextLength: 5, callback: Note);
        test.AdvanceFrames(1);

        Assert.True(test.World.Gui.Type("Name", "Barbara"));
        Assert.True(test.World.Gui.Press("OK"));
        test.AdvanceFrames(1);

        Assert.Equal(("Barba", "Yes"), (prompt.InputText, answers.Single()));
    }

    [Fact]
    public void A_dialog_whose_object_goes_away_still_answers_once()
    {
        var (early, late) = (test.Scene.Create("early"), test.Scene.Create("late"));
        GUIDialog.ShowAlert(early, "a", dismiss: "Fine", callback: Note);
        GUIDialog.ShowAlert(late, "b", callback: Note);
        test.AdvanceFrames(1);
        Assert.True(test.World.Gui.Press("Fine"));

        // The button of the first dialog was pressed, but its answer is still due when its object
        // goes. It keeps Yes, while the unanswered one reports Destroyed.
        early.DestroyNow();
        late.DestroyNow();
        test.AdvanceFrames(1);

        Assert.Equal(["Yes", "Destroyed"], answers);
    }

    [Fact]
    public void The_systems_alert_tells_which_button_was_pressed()
    {
        // Show is called from a pool thread, so the alert appears at an unknown frame. The wait
        // below retries the press until the button exists. The callback receives the button's
        // index from zero, 2 for the third.
        Task.Run(() =>
            NativeDialog.Show("Storage", "There is no room left.", ["Free some", "Later", "Never"], index => answers.Add($"{index}"))
        );
        test.AdvanceUntil(() => test.World.Gui.Press("Never"), "the alert");
        test.AdvanceFrames(1);
        // The form with a single button takes a callback without an index, and Escape triggers it
        // as well.
        NativeDialog.Show("", "Back", "OK", () => answers.Add("seen"));
        test.AdvanceFrames(2);
        test.World.Input.Enqueue(new KeyRelease(Key.Escape));
        test.AdvanceFrames(1);

        Assert.Equal(["2", "seen"], answers);
    }

    private void Note(GUIDialog.Result result) => answers.Add($"{result}");
}
