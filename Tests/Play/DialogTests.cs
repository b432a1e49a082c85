using Engine.Input;
using Lattix.MessageQueue;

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
        Assert.Single(game.Test.World.Scenes.FindAll<AbstractDialog>());
        player.PressAt(new Vector2(1200f, 40f));
        Assert.True(player.Shows("Seen"));
        player.PressKey(Key.Escape);
        Assert.True(player.Shows("Escape"));
    }
}
