/*
 * Lets a test act as a player on the teams page, through the presses, typing and keys of UiDriver,
 * and read the guild state behind it. OpenTeams is the way in: it waits for the guild sign-in,
 * unlocks the page and presses its button. The other presses need their controls on the screen
 * already, or UiDriver fails the test.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Saving;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Teams.Browsing;
using PDLX.Menu.Teams.Members;

namespace Tests.Play.Teams;

/// <summary>The presses of a player on the teams page.</summary>
public static class TeamPlay
{
    /// <summary>
    /// Game time that follows a tap, an entry or a key. For an answer that may take longer, use
    /// WaitForText, which polls for up to 600 frames.
    /// </summary>
    private const double MotionSeconds = 0.6;

    public static Guild? Team(this HeadlessGame game) => game.Resolve<IGuildService>().GuildInstanceManager.CurrentGuild;

    public static void WaitForSignIn(this HeadlessGame game) =>
        game.Test.AdvanceUntil(() => game.Resolve<IGuildService>().GuildLoader.Loaded, "the sign-in to the guild service");

    public static int Cash(this HeadlessGame game) => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash).Balance;

    /// <summary>Lets the server tell this player's game the status of the guild service.</summary>
    public static void AnnounceGuildStatus(this HeadlessGame game, string serviceEnabled)
    {
        // The push is addressed to the guild user, so the sign-in must be complete before this is
        // read.
        var player = game.Resolve<IGuildService>().LoggedInUser!.AuthUserId;
        game.Test.Await(
            game.OwnNetwork!.Server.RunAsync(server =>
            {
                // The parameter's name becomes the property name in the message, so renaming it
                // changes what the game receives.
                server.PushConfig(player, GuildWebSocketMessenger.ModuleID, new { status = new { serviceEnabled } });
                return true;
            })
        );
    }

    public static void OpenTeams(this HeadlessGame game)
    {
        game.WaitForSignIn();
        game.UnlockTeams();
        game.Tap("Teams");
    }

    public static void UnlockTeams(this HeadlessGame game) =>
        ((GameplayConfigurationConstants)game.Resolve<GameplayConfigurationConstantsManager>().Constants).AccessLockedMenuPages = true;

    /// <summary>Presses a control, and lets the server answer and the screen come to rest.</summary>
    public static void Tap(this HeadlessGame game, string title)
    {
        game.Player.Press(title);
        game.Test.Advance(MotionSeconds);
    }

    public static void Enter(this HeadlessGame game, string field, string text)
    {
        game.Player.Type(field, text);
        game.Player.PressKey(Key.Enter);
        game.Test.Advance(MotionSeconds);
    }

    public static void WaitForText(this HeadlessGame game, string text) =>
        game.Player.WaitUntil(() => game.Player.Shows(text), $"'{text}'");

    public static TeamsListEntry[] ListedTeams(this HeadlessGame game) =>
        [.. game.Test.World.Scenes.FindAll<TeamsListEntry>().Where(static entry => entry.IsActiveAndEnabled)];

    public static void JoinByKey(this HeadlessGame game, string key)
    {
        game.Enter("Team key", key);
        game.Tap("Join");
    }

    /// <returns>The key of the new team.</returns>
    public static string FoundTeam(this HeadlessGame game)
    {
        game.Tap("Create a team");
        game.Tap("Found team");
        // Read 0.6 seconds after the last tap; if the game has no current guild by then, this
        // throws.
        return game.Team()!.Data.guildKey;
    }

    public static void OpenMember(this HeadlessGame game, bool isLocalPlayer)
    {
        // The active check comes first, so Member is not read on inactive tiles. With false, the
        // first other member found is opened; without a match, First throws.
        var tile = game
            .Test.World.Scenes.FindAll<TeamMemberTile>()
            .First(tile => tile.IsActiveAndEnabled && tile.Member!.IsLocalPlayer == isLocalPlayer);
        game.Player.Press(tile.GetComponent<Button>()!);
        game.Test.Advance(MotionSeconds);
    }

    public static void Back(this HeadlessGame game)
    {
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(MotionSeconds);
    }
}
