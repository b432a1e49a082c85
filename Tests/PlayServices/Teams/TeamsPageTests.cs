/*
 * Plays the teams page in a headless game against a test server: finding, joining, founding and
 * editing teams, chat, challenge points and lost connections. Most tests call OpenTeams and then
 * enter a team through FoundTeam or JoinByKey, because chat and member details need one. Events on
 * the server are staged through OwnNetwork, and network trouble through Connection.Intercept or
 * Device.Reachability. Answers arrive as the test clock moves, so tests advance it or wait for a
 * text before they assert. The last test instead lets two devices take turns on one shared
 * network.
 */
using System.Net;
using Engine.Input;
using Engine.Platform;
using Engine.UI.Controls;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Hud;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.SaveData;
using PDLX.Server.Guilds;
using PDLX.Server.Routing;
using PDLX.StateMachine.Game;
using Tests.Play.Network;

namespace Tests.Play.Teams;

public class TeamsPageTests
{
    /// <summary>
    /// The text by which the driver finds the chat input; if the page words it differently, the
    /// chat tests no longer find the field.
    /// </summary>
    private const string ChatField = "Write to your team";

    [Fact]
    public void A_player_browses_filters_finds_a_team_by_its_key_joins_chats_and_reacts()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        Assert.Equal(20, game.ListedTeams().Length);
        game.Player.Scroll("Scroll view", -100f);
        game.Test.Advance(1.0);
        game.Tap("More teams");
        // The first page lists 20 teams and the next brings ten more. Counting distinct ids makes
        // the test fail if the second page repeats teams of the first.
        Assert.Equal(30, game.ListedTeams().DistinctBy(static entry => entry.Guild!.guildID).Count());

        var config = game.Resolve<AppConfiguration>().TeamsConfig;
        Assert.All(
            game.ListedTeams(),
            entry =>
            {
                // The capacity sent by the server must agree with the cap that the game's own
                // configuration gives for the team's experience.
                Assert.Equal(config.GetLevelForExperience(entry.Guild!.stats!.guildExperience).PlayerCap, entry.Guild.capacity);
                Assert.Subset(config.Tags.ToHashSet(), entry.Tags.Text.Split(", ").ToHashSet());
            }
        );

        game.Tap("Spiteful");
        game.Tap("Kind");
        // At least one team must remain for the checks below, and fewer than the full 20 shows
        // that the filter took effect.
        Assert.InRange(game.ListedTeams().Length, 1, 19);
        Assert.All(game.ListedTeams(), static entry => Assert.Contains("Kind", entry.Tags.Text));
        var wanted = game.ListedTeams().Last(static entry => entry.Guild!.isOpen).Guild!;

        // The verbatim string hands over markup and an escape sequence as plain characters, and
        // the message must show them unchanged rather than interpret them.
        game.Enter("Team key", @"<b>\u0041");
        Assert.True(game.Player.Shows(@"No team found with key '<b>\u0041'"));
        game.Tap("OK");
        game.Tap("All teams");
        Assert.Equal(20, game.ListedTeams().Length);
        // The key is entered in lower case to show that the search ignores case.
        game.JoinByKey(wanted.guildKey.ToLowerInvariant());
        Assert.True(game.Player.Shows($"{wanted.name} - {wanted.guildKey}"));
        // The team was read before the player joined, hence one member more than it says.
        Assert.True(game.Player.Shows($"Members ({wanted.memberCount + 1}/{wanted.capacity})"));

        // The blanks at both ends are trimmed, while the markup stays visible as text.
        game.Enter(ChatField, "  <b>Hello</b>  ");
        Assert.Single(game.Player.ShownTexts, "<b>Hello</b>");
        var reaction = game.Player.Find<ChatMessageRow>("<b>Hello</b>").SceneObject.GetComponentInChildren<ChatMessageReactionButton>()!;
        // The first press sets the reaction and the second takes it back.
        foreach (var isReacted in (bool[])[true, false])
        {
            game.Player.Press(reaction);
            game.Test.Advance(0.2);
            Assert.Equal(isReacted, reaction.IsReacted);
        }
    }

    [Fact]
    public void A_win_counts_for_the_challenge_and_pays_once_on_the_day_after_it()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();

        // The challenge that was running when the player joined pays nothing.
        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.SettleAtHome();
        game.WaitForSignIn();
        var garage = game.Resolve<GarageController>();

        // A series would go on to its next race instead of the menu.
        var single = game.OpenRaceChoice().First(card => card.RaceEvent is { RaceSetup.Count: 1 } offer && garage.CanAffordEntryFee(offer));
        game.Player.Press(single.RaceButton.Button);
        game.Drive();
        // The player is still at the results, and the win waits in the save data until it is
        // delivered.
        Assert.Single(game.Data.TeamData.WinPointsToSubmit);
        game.LeaveResults();
        game.SettleDialogs(() => game.State is MainMenuState);
        game.SettleAtHome();
        game.OpenTeams();
        game.WaitForText("1 Points");
        Assert.Empty(game.Data.TeamData.WinPointsToSubmit);
        // Read after the race has been settled, so that race winnings are not mistaken for the
        // challenge reward.
        var cash = game.Cash();

        game.Restart(closedFor: TimeSpan.FromDays(1));
        game.WaitFor<MainMenuState>();
        game.WaitForText("Your level 1 team scored 1 points in the previous challenge.");
        game.SettleAtHome();
        Assert.True(game.Cash() > cash);
        cash = game.Cash();

        // No further day passes, so this start must not pay for the same challenge again.
        game.Restart();
        game.WaitForSignIn();
        game.SettleAtHome();
        // Leaves time for a wrongly repeated payment to arrive before the balance is compared.
        game.Test.Advance(1.0);
        Assert.Equal(cash, game.Cash());
    }

    [Fact]
    public void A_night_of_team_mates_wins_is_fetched_in_a_few_requests()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.JoinByKey(game.ListedTeams().First(static entry => entry.Guild!.isOpen).Guild!.guildKey);
        var (experience, requests) = (game.Team()!.Data.stats!.guildExperience, 0);
        // Returning null lets the request go on to the server, so this interceptor merely counts.
        game.Connection.Intercept = _ =>
        {
            // Requests may be sent from more than one thread, so a plain increment could lose
            // some.
            Interlocked.Increment(ref requests);
            return null;
        };

        game.Test.Skip(TimeSpan.FromHours(10));
        game.Test.AdvanceUntil(() => game.Team()!.Data.stats!.guildExperience > experience, "the team mates' points");
        // Requests that trail behind the first update are to be counted as well.
        game.Test.Advance(2.0);

        // The lower bound proves that the interceptor saw traffic; the upper one fails if the
        // client fetches the night's wins one by one.
        Assert.InRange(requests, 1, 20);
    }

    [Fact]
    public void A_player_leaves_founds_a_team_edits_it_and_changes_their_name()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.JoinByKey(game.ListedTeams().First(static entry => entry.Guild!.isOpen).Guild!.guildKey);
        game.Tap("Leave");
        game.Tap("Yes");
        Assert.Null(game.Team());

        game.FoundTeam();
        // What a newly founded team starts with: a limit of 45 inactive days, open to anyone, and
        // the founder as its owner.
        Assert.Equal(
            (45, true, GuildMemberRank.Owner),
            (game.Team()!.Data.memberMaxInactiveDays, game.Team()!.Data.isOpen, game.Team()!.LocalMember!.MemberRank)
        );
        Assert.True(game.Player.Shows("Members (1/10)"));

        game.Tap("Edit");
        var form = game.Test.World.Scenes.Find<CreateOrEditTeamView>()!;
        Assert.Equal(game.Team()!.Data.name, form.FullName);
        game.Player.Press(form.FirstNameDropdown);
        // The wanted name may lie outside the visible part of the list, so the list is scrolled
        // and given time to come to rest before the tap.
        game.Player.Scroll("Options (open)", 500f);
        game.Test.Advance(1.5);
        game.Tap("Airborne");
        game.Player.Press(form.TagsDropdown);
        game.Test.Advance(0.1);
        game.Tap("Spiteful");
        // Closes the list of tags and leaves the form open, which the next steps still use.
        game.Back();
        game.Player.Press(form.IsOpenToggle);
        game.Player.Type("Team rules", "Be quick.");
        game.Tap("Save changes");

        var team = game.Team()!.Data;
        Assert.True(game.Player.Shows($"Airborne {form.LastName} - {team.guildKey}"));
        // The metadata is compared as JSON text, so the order of its properties and the absence of
        // blanks matter too.
        Assert.Equal((false, """{"tags":["Spiteful"],"rules":"Be quick."}"""), (team.isOpen, $"{team.metadata}"));
        Assert.False(form.SceneObject.IsActive);

        game.OpenMember(isLocalPlayer: true);
        game.Enter("Your name", " Mila Torque ");
        Assert.Equal("Mila Torque", game.Resolve<PlayerManager>().PlayerName);
        // The name was changed a moment ago, so the service refuses another change for now.
        game.Enter("Your name", "Someone Else");
        Assert.True(game.Player.Shows("You can't change your name right now."));
    }

    [Fact]
    public void Back_closes_the_settings_before_the_dialog_beneath_them()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.Tap("Create a team");
        var hud = game.Test.World.Scenes.Find<HudController>()!;
        // The settings are opened last and lie on top, so the first Back must close them and leave
        // the dialog for the second.
        game.Player.Press(hud.SettingsButton);

        game.Back();
        Assert.Equal((HudController.HudState.Closed, true), (hud.State, game.Player.Shows("Found team")));
        game.Back();
        Assert.False(game.Player.Shows("Found team"));
    }

    [Fact]
    public void A_request_to_a_closed_team_can_be_withdrawn()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        // A closed team does not admit the player at once, so joining leaves a pending request.
        game.JoinByKey(game.ListedTeams().First(static entry => !entry.Guild!.isOpen).Guild!.guildKey);

        game.Tap("Withdraw request");

        Assert.Null(game.Resolve<IGuildService>().GuildInstanceManager.PendingGuild);
        Assert.True(game.Player.Shows("Create a team"));
    }

    [Fact]
    public void A_team_that_admits_the_player_while_the_page_is_closed_lives_on_in_the_next_menu()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        var wanted = game.ListedTeams().First(static entry => !entry.Guild!.isOpen).Guild!;
        game.JoinByKey(wanted.guildKey);
        game.Tap("Home");

        // The mate's id is not known until the team has loaded, so it starts empty and is filled
        // in below.
        var (player, mate) = (game.Resolve<IGuildService>().LoggedInUser!.AuthUserId, "");
        RunOnServer(server => server.Admit(wanted.guildID, player));
        // The pattern also fails while there is no team, so the wait goes on until the team has
        // arrived with someone besides the player.
        game.Test.AdvanceUntil(() => game.Team() is { Members.Count: > 1 }, "the team");
        mate = game.Team()!.Members.Keys.First(id => id != player);
        var garage = game.Resolve<GarageController>();
        // Driving a race leaves the menu and comes back to a new one, which has to take over the
        // team gained in the old one.
        game.Player.Press(
            game.OpenRaceChoice()
                .First(card => card.RaceEvent is { RaceSetup.Count: 1 } offer && garage.CanAffordEntryFee(offer))
                .RaceButton
        );
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();

        // Said after the return, so the message can appear only if the chat still works in the new
        // menu.
        RunOnServer(server => server.Say(mate, "Welcome back"));
        game.Test.Advance(1.0);
        game.OpenTeams();
        game.WaitForText("Welcome back");

        // RunAsync expects a function with a result, so an action is wrapped in one that returns
        // true.
        void RunOnServer(Action<ServiceContext> act) =>
            game.Test.Await(
                game.OwnNetwork!.Server.RunAsync(server =>
                {
                    act(server);
                    return true;
                })
            );
    }

    [Fact]
    public void The_echo_of_a_message_leaves_the_keyboard_to_whatever_the_player_uses_by_then()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        game.Player.Type(ChatField, "First");
        game.Player.PressKey(Key.Enter);
        game.Test.Advance(1.0);
        // With a connection the field keeps the keyboard after sending, which is the behaviour
        // that must not steal the focus later.
        Assert.True(game.Player.Find<TextInput>(ChatField).IsFocused);

        game.Player.Type(ChatField, "Second");
        // Cut before the message is sent, so that its echo is held back until the player is typing
        // elsewhere.
        game.Device.Reachability = Reachability.NotReachable;
        game.Player.PressKey(Key.Enter);
        game.OpenMember(isLocalPlayer: true);
        game.Player.Type("Your name", "Mila");
        game.Device.Reachability = Reachability.ViaLocalNetwork;
        // The row is there before the server has numbered its message. A missing message compares
        // as false, so the wait goes on until a positive id arrives.
        game.Test.AdvanceUntil(() => game.Player.Find<ChatMessageRow>("Second").Message?.MessageID > 0, "the echo");

        Assert.True(game.Player.Find<TextInput>("Your name").IsFocused);
    }

    [Fact]
    public void Rivals_of_the_players_team_keep_scoring_and_writing()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.JoinByKey(game.ListedTeams().First(static entry => entry.Guild!.isOpen).Guild!.guildKey);
        var (points, messages) = Standing();

        game.Restart(closedFor: TimeSpan.FromHours(6));
        game.WaitForSignIn();
        game.Test.Advance(1.0);

        // Points above zero rule out a team that has not scored at all; the text shows both
        // standings if the check fails.
        Assert.True(
            points > 0 && Standing().Points > points && Standing().Messages > messages,
            $"{(points, messages)} became {Standing()}"
        );

        (int Points, int Messages) Standing() =>
            (game.Team()!.CurrentChallengePoints, game.Resolve<IGuildService>().GuildChatService.MessageHistory!.Count);
    }

    [Fact]
    public void Of_many_lines_at_once_the_latest_hundred_are_listed_down_to_the_last()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        var player = game.Resolve<IGuildService>().LoggedInUser!.AuthUserId;

        game.Test.Await(
            game.OwnNetwork!.Server.RunAsync(server =>
            {
                // Written in one run on the server, so that the game receives the lines in bulk.
                for (var line = 1; line <= 150; line++)
                    server.Say(player, $"Line {line}");
                return true;
            })
        );
        game.WaitForText("Line 150");

        Assert.Equal(100, game.Test.World.Scenes.FindAll<ChatMessageRow>().Count(static row => row.IsActiveAndEnabled));
    }

    /// <summary>Laying out a name of a million letters takes seconds.</summary>
    [Fact]
    public void Endless_texts_of_another_server_are_cut_to_what_can_be_shown()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        var guild = game.Team()!.Data.guildID;
        var endless = new string('W', 50_000);
        game.Test.Await(
            game.OwnNetwork!.Server.RunAsync(server =>
            {
                server.AddProfile("odd", endless);
                server.Admit(guild, "odd");
                server.Say("odd", endless);
                // The statement has no condition, so it changes each team in the table, the
                // player's included.
                return server.Db.Execute(
                    $"UPDATE guilds SET name = {endless}, metadata = {new { tags = new[] { endless }, rules = endless }}"
                );
            })
        );

        // A restart makes the game load the changed texts from the server.
        game.Restart();
        game.SettleAtHome();
        game.OpenTeams();
        game.OpenMember(isLocalPlayer: false);
        // Proves that a long text is on display, without which the length check below could pass
        // on a page that lacks it.
        Assert.Contains(game.Player.ShownTexts, static text => text.StartsWith("WWW", StringComparison.Ordinal));
        Assert.All(game.Player.ShownTexts, static text => Assert.InRange(text.Length, 0, 300));

        game.Back();
        // The form shows the name and the rules in fields of its own, so the limit is checked
        // there as well.
        game.Tap("Edit");
        Assert.All(game.Player.ShownTexts, static text => Assert.InRange(text.Length, 0, 300));
    }

    [Fact]
    public void A_message_that_cannot_be_sent_comes_back_into_a_usable_field()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        // Stops the chat alone. The device still counts as connected, so the message fails instead
        // of waiting for a connection.
        game.Resolve<IGuildService>().GuildChatService.Shutdown();
        // Announced before the message is sent, since the failure reports an error with this text.
        game.Test.ExpectError("Code:");

        game.Enter(ChatField, "Anyone there?");
        game.Tap("OK");

        var input = game.Player.Find<TextInput>(ChatField);
        Assert.Equal(("Anyone there?", true), (input.Text, input.CanInteract));
    }

    [Fact]
    public void A_message_typed_without_a_connection_appears_once_when_it_is_back()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        game.Device.Reachability = Reachability.NotReachable;

        game.Enter(ChatField, "Anyone there?");
        // The row must have a real height while the message is still waiting, not merely exist.
        Assert.True(game.Player.Find<ChatMessageRow>("Anyone there?").SceneObject.Rect.Rect.Height > 30f);
        game.Test.AdvanceUntil(() => game.Player.Shows("No connection."), "the toast");
        Assert.True(game.Player.Find<TextInput>(ChatField).CanInteract);
        game.Device.Reachability = Reachability.ViaLocalNetwork;

        game.Test.AdvanceUntil(() => game.Player.Shows("Anyone there?"), "the echo");
        // A second copy would have time to appear before the texts are counted.
        game.Test.Advance(1.0);
        Assert.Single(game.Player.ShownTexts, "Anyone there?");
    }

    [Fact]
    public void A_selection_is_copied_and_pasted_into_the_message()
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenTeams();
        game.FoundTeam();
        var input = game.Player.Find<TextInput>(ChatField);

        game.Player.Type(ChatField, "go ");
        game.Player.PressKey(Key.LeftControl, Key.A);
        game.Tap("Copy");
        // Typing replaces the selected text, so "go " now exists only on the clipboard. Pasting it
        // behind the new text gives "Ready, set, go " with its blank.
        game.Player.Type(ChatField, "Ready, set, ");
        game.Tap("Paste");

        Assert.Equal("Ready, set, go ", input.Text);
    }

    [Fact]
    public void A_failed_login_can_be_tried_again_from_the_page()
    {
        // The interceptor is set up inside Create, before the launch, because the login that has
        // to fail happens during the launch.
        using var game = HeadlessGame.Create(static game =>
        {
            game.Connection.Intercept = static request =>
                request.RequestUri!.AbsolutePath.EndsWith("/login", StringComparison.Ordinal)
                    ? new HttpResponseMessage(HttpStatusCode.BadGateway)
                    : null;
            game.LaunchLicensed(static game => game.Test.ExpectError("/login"));
        });
        game.Test.ExpectError("login");
        game.UnlockTeams();
        game.Tap("Teams");
        // Lifted before the retry, so that the next login reaches the server.
        game.Connection.Intercept = null;

        game.Tap("Try again");

        Assert.NotEmpty(game.ListedTeams());
    }

    [Fact]
    public void A_player_without_an_account_is_told_how_to_unlock_teams()
    {
        using var game = HeadlessGame.Start();
        game.SettleAtHome();
        // Unlocking the page is not enough here: the game was started without a license, so the
        // page shows its hint instead of the list.
        game.UnlockTeams();

        game.Tap("Teams");

        Assert.True(game.Player.Shows("Win a race to unlock teams."));
    }

    [Fact]
    public void A_name_chosen_in_the_game_replaces_only_a_generated_one()
    {
        using var game = HeadlessGame.StartLicensed();
        game.WaitForSignIn();

        // The first name replaces the generated one. The second changes the name in the game while
        // the service keeps the first, hence the same expectation in both rounds.
        foreach (var name in (string[])["Mila Torque", "Someone Else"])
        {
            game.Resolve<PlayerManager>().PlayerName = name;
            game.Test.Advance(0.5);
            Assert.Equal("Mila Torque", game.Resolve<IGuildService>().LoggedInUser!.Name);
        }
    }

    [Fact]
    public void Two_players_see_each_other_join_write_and_score_until_one_is_kicked()
    {
        // Both devices share one server and clock. A later Play goes on where that device's game
        // was left, including any details still open.
        using var network = new TestNetwork();
        var (owner, member) = (network.AddDevice(), network.AddDevice());
        var key = owner.Play(static game =>
        {
            game.LaunchLicensed();
            game.OpenTeams();
            return game.FoundTeam();
        });
        member.Play(game =>
        {
            game.LaunchLicensed();
            game.OpenTeams();
            game.JoinByKey(key);
            game.Enter(ChatField, "Count me in");
            game.Tap("+5");
            game.OpenMember(isLocalPlayer: false);
            Assert.False(game.Player.Shows("Kick"));
            game.Back();
            // Calls the service directly, past the page that hides such buttons from a member, to
            // show that the server refuses as well.
            var refusal = Assert.Throws<CohortisGuildAPIException>(() =>
                game.Test.Await(game.Team()!.Owner!.ChangeRankAsync(GuildMemberRank.Member))
            );
            Assert.Equal(CohortisReasonCodes.NoPermission, refusal.Code);
            game.Tap("Details");
            Assert.False(game.Player.Shows("Save changes"));
            game.Back();
        });

        owner.Play(static game =>
        {
            // These changes come from the other device, so the owner waits for them to arrive
            // instead of checking at once.
            game.WaitForText("Members (2/10)");
            game.WaitForText("Count me in");
            game.WaitForText("5 Points");
            game.Enter(ChatField, "Welcome");
            game.OpenMember(isLocalPlayer: false);
            game.Tap("Promote");
        });
        member.Play(static game =>
        {
            game.WaitForText("Welcome");
            game.Player.WaitUntil(() => game.Player.ShownTexts.Contains("MVP"), "the new rank");
            // Left open on purpose: the kick comes while this member is looking at the details.
            game.OpenMember(isLocalPlayer: false);
        });

        owner.Play(static game =>
        {
            // The member's details are still open from the promotion, so no new visit is needed.
            game.Tap("Demote");
            // One step down reaches the lowest rank again, where there is nothing left to demote
            // to.
            Assert.False(game.Player.Find<Button>("Demote").CanInteract);
            game.Tap("Kick");
            Assert.True(game.Player.Shows("Members (1/10)"));
            Assert.False(game.Player.Shows("Promote"));
        });
        member.Play(static game =>
        {
            game.WaitForText("Create a team");
            Assert.False(game.Player.Shows("Welcome"));

            // The details that were open during the kick do not come back with the next team.
            game.FoundTeam();
            Assert.False(game.Player.Shows("First played"));
            Assert.False(game.Player.Shows("Welcome"));
        });
    }
}
