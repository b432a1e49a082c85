/*
 * Checks the profile and its editor: picked cosmetics, renaming, the team line and the shortening
 * of long names. Tests reach the screens through OpenProfile or OpenEdit, which start from the
 * home page and wait for each screen to appear. Results are compared in the saved player as well
 * as on the screen, and for cosmetics also in the data kept for the guild service.
 */
using Lattix.Kelvra.Guilds;
using PDLX.Menu.Home;
using PDLX.Menu.Profile;
using PDLX.SaveData;
using PDLX.Teams;
using Tests.Play.Shopping;
using Tests.Play.Teams;

namespace Tests.Play;

public sealed class ProfileTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private PlayerManager Player => game.Resolve<PlayerManager>();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Picked_cosmetics_outlast_a_change_of_tab_and_are_stored_only_when_confirmed(bool confirms)
    {
        OpenEdit();
        // The first button that is not switched on is a choice that differs from the current one.
        // Otherwise the cancelled case would find the picked item stored.
        var avatar = game.Test.World.Scenes.FindAll<AvatarSelectionButton>().First(static button => !button.Toggle.IsOn);
        game.Player.Press(avatar);
        game.Player.Press("Banner");
        game.Test.Advance(0.2);
        var banner = game.Test.World.Scenes.FindAll<BannerSelectionButton>().First(static button => !button.Toggle.IsOn);
        game.Player.Press(banner);
        // Going back to the first tab makes both picks live through a change of tab before they
        // are confirmed or cancelled.
        game.Player.Press("Avatar");

        game.Player.Press(confirms ? "Confirm" : "Cancel");
        game.Test.Advance(1);

        var sent = TeamMemberData.FromSummaryPlayerData(game.Resolve<IGuildService>().LoggedInUser!.SummaryPlayerData).AvatarSelection;
        // Both copies must agree: after "Confirm" each holds the two picked ids, after "Cancel"
        // neither of them.
        Assert.All(
            [Player.AvatarSelection, sent],
            stored => Assert.Equal((confirms, confirms), (stored.AvatarId == avatar.Item!.ID, stored.BannerId == banner.Item!.ID))
        );
    }

    [Fact]
    public void A_new_name_is_trimmed_and_kept_and_locks_the_field_for_a_week()
    {
        OpenEdit();
        // Only the outer spaces may go. The tags belong to the name and must appear as typed.
        Rename("  <b>Mila</b> ");
        game.Restart();
        game.SettleAtHome();
        Assert.Equal("<b>Mila</b>", Player.PlayerName);
        Assert.True(game.Player.Shows("<b>Mila</b>"));

        OpenEdit();
        var field = game.Test.World.Scenes.Find<PlayerEditor>()!.NewNameField;
        // A little time has passed since the renaming, so less than seven full days remain and the
        // text counts 6 days and 23 hours.
        Assert.True(game.Player.Shows("Wait 6d 23h to change name") && !field.IsInteractable);

        // The editor stays open during the skip, so the field has to unlock without being opened
        // again.
        game.Test.Skip(TimeSpan.FromDays(7));
        game.Test.Advance(0.2);
        Assert.True(game.Player.Shows(PlayerEditor.DefaultHint) && field.IsInteractable);
    }

    [Theory]
    [InlineData("admin", true, "Please enter a different name")]
    [InlineData("   ", true, "Please enter a different name")]
    [InlineData("Mila", false, "Your profile could not be updated")]
    public void A_refused_name_says_why_and_the_old_one_returns(string name, bool isOnline, string reason)
    {
        OpenEdit();
        var old = Player.PlayerName;
        // Set only after the editor is open, so that the offline case fails at the update and not
        // on the way there.
        game.Connection.IsOnline = isOnline;

        Rename(name);

        game.Player.WaitUntil(() => game.Player.Shows(reason), "the reason");
        // Both the saved name and the text in the field must be back, or the player would see a
        // name that was not accepted.
        Assert.Equal((old, old), (Player.PlayerName, game.Test.World.Scenes.Find<PlayerEditor>()!.NewNameField.Text));
        game.Connection.IsOnline = true;
    }

    [Fact]
    public void The_profile_names_the_players_team_and_its_level()
    {
        game.OpenTeams();
        game.FoundTeam();
        game.Tap("Home");

        OpenProfile();

        Assert.True(game.Player.Shows(game.Team()!.Data.name) && game.Player.Shows("Level 1 Team"));
    }

    [Fact]
    public void A_long_name_is_never_cut_inside_an_emoji()
    {
        // The flag takes two UTF-16 units, so the whole name is one unit too long. Cutting at the
        // limit would leave half of it, and the emoji has to go entirely.
        var fitting = new string('a', PlayerManager.MaxPlayerNameLength - 1);
        OpenProfile();
        var view = game.Test.World.Scenes.Find<PlayerProfileView>()!;

        view.SetPlayerName($"{fitting}\U0001F3C1");

        Assert.Equal(fitting, view.PlayerNameText!.Text);
    }

    private void Rename(string name)
    {
        game.Player.Type("Name", name);
        game.Player.Press("Confirm");
        // A name of spaces only is refused without a question, so there is no dialog to answer.
        // Any other name has to be confirmed first.
        if (name.Trim().Length > 0)
            game.AnswerWith("Yes");
        game.Test.Advance(1);
    }

    private void OpenProfile()
    {
        game.Player.Press(game.Test.World.Scenes.FindAll<HomePage>().Single().ProfileButton);
        game.Test.Advance(1);
    }

    /// <summary>
    /// Needs the home page in front, because the way to the editor leads through the profile.
    /// </summary>
    private void OpenEdit()
    {
        OpenProfile();
        game.Player.Press("Edit");
        game.Test.Advance(2);
    }
}
