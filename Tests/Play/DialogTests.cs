/*
 * Checks message dialogs in the "Dialogs" scene: how they are answered, how tags in a title shape
 * a button, and how wait messages end. Some dialogs are opened by the scene's own buttons, others
 * are queued straight on the message queue manager of the DialogRoot. A queued message needs at
 * least a frame to appear, so the tests advance before they look.
 */
using Engine.Input;
using Lattix.MessageQueue;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Dialogs;

namespace Tests.Play;

public class DialogTests
{
    [Fact]
    public void The_player_answers_with_the_mouse_and_the_back_key()
    {
        using var game = HeadlessGame.Start("Dialogs");
        var player = game.Player;

        player.Press("Offer");
        Assert.True(player.Shows("Save your progress?"));
        player.Press("Sign In");
        Assert.True(player.Shows("Yes"));
        game.Test.Advance(0.5);
        Assert.False(player.Shows("Save your progress?"));

        player.Press("Ask twice");
        Assert.True(player.Shows("Hold on"));
        // Two questions were asked, but only one dialog may exist at a time. The press beside the
        // buttons ends the first, and Escape then answers the second.
        Assert.Single(game.Test.World.Scenes.FindAll<AbstractDialog>());
        player.PressAt(new Vector2(1200f, 40f));
        Assert.True(player.Shows("Seen"));
        player.PressKey(Key.Escape);
        Assert.True(player.Shows("Escape"));
    }

    /// <summary>
    /// Expected reads as title:sound for both buttons, with ":off" for a disabled one.
    /// "&lt;silent&gt;&lt;green&gt;Go" loses its tags and becomes "Go:Silent", and "💰20" gets the
    /// Spend sound. The second button defaults to Cancel even with "💵5" in its title, but an
    /// explicit tag wins, as in "No:Silent".
    /// </summary>
    [Theory]
    [InlineData("<silent><green>Go", "Later", "Go:Silent Later:Cancel")]
    [InlineData("<green><disabled>Skip", "Pay 💵5", "Skip:Normal:off Pay 💵5:Cancel")]
    [InlineData("💰20", "<silent>No", "💰20:Spend No:Silent")]
    public void Tags_and_money_signs_choose_the_sound_and_state_of_a_button(string yes, string no, string expected)
    {
        using var game = HeadlessGame.Start("Dialogs");
        game.Test.World.Scenes.Find<DialogRoot>()!.MessageQueueManager!.GameMessages.QueueMessage("Well?", yes: yes, no: no);
        game.Test.AdvanceFrames(3);

        // The expected string relies on the order of the hierarchy, in which the yes button comes
        // before the no button.
        var buttons = game.Test.World.Scenes.Find<PDLXDialog>()!.SceneObject.GetComponentsInChildren<GameButton>();
        var shown = buttons.Select(button =>
            $"{button.Title!.Text}:{button.GetComponent<ButtonClickSound>()!.ClickType}{(button.Button.IsInteractable ? "" : ":off")}"
        );
        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Fact]
    public void A_wait_ends_by_itself_and_only_a_cancelable_one_by_the_player()
    {
        using var game = HeadlessGame.Start("Dialogs");
        var player = game.Player;

        player.Press("Wait");
        // The message is still up after 2.5 seconds and gone after 3.5, so it must have ended by
        // itself in between.
        game.Test.Advance(2.5);
        Assert.True(player.Shows("Please wait"));
        game.Test.Advance(1);
        Assert.True(player.Shows("Dismissed"));
        Assert.False(player.Shows("Please wait"));

        var messages = game.Test.World.Scenes.Find<DialogRoot>()!.MessageQueueManager!;
        var waiting = new WaitMessageHandler();
        var wait = messages.SystemMessages.QueueMessage(waiting.CreateWaitMessage("Saving", "Please wait", cancelable: false));
        game.Test.AdvanceFrames(1);
        // With cancelable set to false, neither Escape nor a press elsewhere may close it; only
        // the handler can, given the message that was queued.
        player.PressKey(Key.Escape);
        player.PressAt(new Vector2(1200f, 40f));
        Assert.True(player.Shows("Saving"));
        waiting.HideWaitMessageWithExtremePrejudice(wait);
        game.Test.AdvanceFrames(1);
        Assert.False(player.Shows("Saving"));
    }
}
