/*
 * Builds a table of named account journeys, each made of one step that prepares the network and
 * the game and one step that changes the account on this device. The second step relies on what
 * the first left behind, such as an account that already exists on the server or a save that
 * differs from the uploaded one. Other devices come from the same test network, so what they
 * upload is what this game meets when it signs in or synchronizes.
 */
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>The ways on which a player chooses between two games, or comes to another account.</summary>
public static class AccountJourneys
{
    private const string Email = "ada@example.org";
    private const string OtherEmail = "bo@example.org";
    private const string GameService = "Sign in with Google Play";

    public static IReadOnlyDictionary<string, AccountJourney> All { get; } =
        new Dictionary<string, AccountJourney>
        {
            ["keeping the local game"] = new(PlayOnTwoDevices, static game => ResolveConflict(game, "Local"), "Local"),
            ["keeping the remote game"] = new(PlayOnTwoDevices, static game => ResolveConflict(game, "Remote"), "Remote"),
            ["creating an account"] = new(
                static (_, _) => { },
                static game =>
                {
                    game.OpenEmailForm();
                    game.SubmitNewAccount(Email);
                    game.WaitForText($"You are signed in as {Email}");
                }
            ),
            ["signing out and in"] = new(
                static (_, game) => game.CreateAccount(Email),
                static game =>
                {
                    game.OpenAccountSettings();
                    game.Click("My account", "Sign Out", "Yes");
                    game.SettleAtHome();
                    game.OpenReturningUserForm();
                    game.SubmitSignIn(Email);
                    game.SettleAtHome();
                }
            ),
            ["signing in on a second device"] = new(
                static (network, _) => PlayElsewhere(network, static game => game.CreateAccount(Email)),
                static game =>
                {
                    game.OpenEmailForm();
                    game.Click("I have an account", "OK");
                    game.SubmitSignIn(Email);
                    game.SettleAtHome();
                }
            ),
            ["linking the game service"] = new(static (_, game) => game.CreateAccount(Email), LinkGameService),
            ["switching between two e-mail accounts"] = new(
                static (network, game) =>
                {
                    // The other account is made on a second device, so both accounts exist while
                    // this game is signed in to the first one only.
                    PlayElsewhere(network, static game => game.CreateAccount(OtherEmail));
                    game.CreateAccount(Email);
                },
                static game =>
                {
                    game.OpenAccountSettings();
                    game.Click("My account", "SWITCH ACCOUNT");
                    game.SubmitSignIn(OtherEmail);
                    game.SettleAtHome();
                }
            ),
            ["switching to the game service's account"] = new(
                static (_, game) =>
                {
                    // The service is linked to a first account, which is then left. The licence
                    // earned afterwards belongs to a new game, and that game gets the e-mail
                    // account, so the service is already taken when the journey asks for it.
                    LinkGameService(game);
                    game.Click("Sign Out", "Yes");
                    game.SettleAtHome();
                    game.EarnLicense();
                    game.Upload();
                    game.CreateAccount(Email);
                },
                static game =>
                {
                    game.OpenAccountSettings();
                    game.Click("My account", GameService);
                    game.WaitForText("Account In Use");
                    Assert.True(game.TryAnswer("Sign Out"));
                    game.SettleAtHome();
                }
            ),
        };

    /// <summary>
    /// The new device earns its licence and uploads before the given steps run, so they start from
    /// a game with progress.
    /// </summary>
    private static void PlayElsewhere(TestNetwork network, Action<HeadlessGame> play) =>
        network
            .AddDevice()
            .Play(game =>
            {
                game.LaunchLicensed();
                game.Upload();
                play(game);
            });

    /// <summary>
    /// Makes two games of one account drift apart. The other device earns 300 and uploads, while
    /// this one counts one more crate and only saves, so neither copy holds all the progress of the
    /// other.
    /// </summary>
    private static void PlayOnTwoDevices(TestNetwork network, HeadlessGame game)
    {
        game.CreateAccount(Email);
        PlayElsewhere(
            network,
            static game =>
            {
                game.SignIn(Email);
                game.Earn(300);
                game.Upload();
            }
        );
        game.Data.TotalCratesOpened++;
        game.Saves.SaveData();
    }

    private static void ResolveConflict(HeadlessGame game, string answer)
    {
        // The call is not awaited, so the method can go on to wait for the question and answer it.
        game.Saves.SynchronizeAsync(true);
        game.WaitForText("Choose which data to keep");
        Assert.True(game.TryAnswer(answer));
    }

    private static void LinkGameService(HeadlessGame game)
    {
        game.OpenAccountSettings();
        game.Click("My account", GameService, "Sign In");
        game.WaitForText("You are signed in as Local Player");
    }
}
