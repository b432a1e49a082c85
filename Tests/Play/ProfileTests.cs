using Engine.Input;
using PDLX.Menu.Home;
using PDLX.Menu.Profile;
using PDLX.SaveData;

namespace Tests.Play;

public sealed class ProfileTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private PlayerManager Player => game.Resolve<PlayerManager>();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picked_avatar_is_stored_only_when_it_is_confirmed(bool confirms)
    {
        OpenEdit();
        var other = game.Test.World.Scenes.FindAll<CosmeticSelectionButton>().First(static button => !button.Toggle.IsOn);
        game.Player.Press(other);
        if (confirms)
            game.Player.Press("Confirm");
        else
            game.Player.PressKey(Key.Escape);
        game.Test.Advance(1);
        Assert.Equal(confirms, Player.AvatarSelection.AvatarId == other.Item!.ID);
    }

    private void OpenEdit()
    {
        game.Player.Press(game.Test.World.Scenes.FindAll<HomePage>().Single().ProfileButton);
        game.Test.Advance(1);
        game.Player.Press("Edit");
        game.Test.Advance(2);
    }
}
