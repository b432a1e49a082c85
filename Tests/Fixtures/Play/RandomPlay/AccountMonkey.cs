/*
 * Plays one random step per call of Act: it reads the titles of the reachable controls, then
 * either presses one that leads to or belongs to the account screens, adds progress to the save
 * game, or disturbs the game or its connection. The game then gets time to settle before the
 * caller receives a short description of the step. HasAgreed lasts between calls, as do the faults
 * put on the connection, which can strike during a later step.
 */
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.GameData;
using Tests.Play.Accounts;
using Tests.Play.Saving;

namespace Tests.Play.RandomPlay;

/// <summary>
/// Plays a little on one device, and presses whatever the account screens and their dialogs offer. Now and then it restarts or kills the
/// game, sleeps, or loses the connection or an answer.
/// </summary>
/// <param name="passwords">By address; they are the same on all devices of the player.</param>
internal sealed class AccountMonkey(HeadlessGame game, SeededRandom random, IReadOnlyDictionary<string, string> passwords)
{
    private const string Escape = "Escape";

    /// <summary>
    /// Pressing one of these fills the reachable text fields first.
    /// </summary>
    private static readonly string[] FormButtons = ["Create", "Sign In", "Confirm", "Forgot password?"];

    /// <summary>The way from the home page to the account screens.</summary>
    private static readonly string[] Way = ["gear", "Support", "Account settings"];

    private static readonly string[] Buttons =
    [
        .. FormButtons,
        .. (string[])["My account", "Sign in with Email", "Sign in with Google Play", "Signed in with Google Play", "SWITCH ACCOUNT"],
        .. (string[])["Sign Out", "I have an account", "Create this account again", "Sign back in", "Continue without backup"],
        .. (string[])["Local", "Remote", "Switch", "Sign out", "Yes", "No", "OK", "Cancel"],
    ];

    /// <summary>The questions whose answer may cost a game, and the answers that do not.</summary>
    private static readonly (string Question, string[] HarmlessAnswers)[] Agreements =
    [
        ("Choose which data to keep", []),
        ("account is already in use", ["Cancel", Escape]),
        ("Your current game will be lost", ["Cancel", Escape]),
        ("Are you sure you want to sign out?", ["No", Escape]),
        ("SWITCH ACCOUNT", [Escape]),
    ];

    /// <summary>The player has agreed to leave a game, and has not come back to the home page since.</summary>
    public bool HasAgreed { get; private set; }

    public string Act()
    {
        // Keyed by control, because several controls may bear the same title.
        var controls = ReachableControl
            .FindAll(game.Test.World)
            .ToDictionary(static found => found, static found => TitleOf(found.Control));
        var isAtHome = controls.ContainsValue("Race");
        // Judged by the screen before the action, so an agreement given in this call stays visible
        // to the caller even if the game lands on the home page at once.
        HasAgreed &= !isAtHome;
        // The furthest step wins: with both "gear" and "Support" in reach, "Support" is next.
        var nextOnWay = Way.LastOrDefault(controls.ContainsValue);
        var answers = controls.Where(found => found.Value == nextOnWay || Buttons.Contains(found.Value)).ToArray();
        // With something to press, the home page gives 3/4 answers, 1/8 earning and 1/8
        // disturbance; elsewhere it is 11/12 answers and 1/12 disturbance. A requested quit leaves
        // only the restart.
        var action =
            game.Test.World.IsQuitRequested ? Restart()
            : answers.Length > 0 && random.Next(isAtHome ? 4 : 12) > 0 ? Answer(answers, controls.Keys)
            : isAtHome && random.Next(2) == 0 ? Earn()
            : Disturb();
        Settle();
        return action;
    }

    /// <summary>
    /// The first line of the label's text, so that a button with further lines still matches;
    /// without any text, the control's name.
    /// </summary>
    private static string TitleOf(Selectable control) =>
        control.SceneObject.GetComponentInChildren<Label>() is { Text.Length: > 0 } label
            ? label.Layout.ShownText.Split('\n')[0]
            : control.Name;

    private string Answer(KeyValuePair<ReachableControl, string>[] answers, IEnumerable<ReachableControl> controls)
    {
        var (control, answer) = answers[random.Next(answers.Length)];
        if (random.Next(12) == 0)
            answer = Escape;
        // Checked before the press, which may close the dialog. The choice of data has no harmless
        // answer, so even Escape counts there.
        HasAgreed |= Agreements.Any(agreement => game.Player.Shows(agreement.Question) && !agreement.HarmlessAnswers.Contains(answer));
        if (answer == Escape)
        {
            game.Player.PressKey(Key.Escape);
            return answer;
        }

        if (FormButtons.Contains(answer))
            FillForm([.. controls.Select(static found => found.Control).OfType<TextInput>()]);
        game.Player.PressAt(control.Place);
        return answer;
    }

    /// <summary>Sometimes with a wrong password.</summary>
    private void FillForm(TextInput[] fields)
    {
        // Needs at least one known address. Each other field draws its own password, so two
        // password fields may differ.
        var address = passwords.Keys.ElementAt(random.Next(passwords.Count));
        var email = Array.Find(fields, static field => field.Name == "Email address");
        email?.Text = address;
        foreach (var field in fields.Where(field => field != email))
            field.Text = random.Next(6) == 0 ? "half a mile" : passwords[address];
    }

    private string Earn()
    {
        game.EarnLicense();
        var earned = EarnSomething();
        game.Saves.SaveInBackgroundAsync(synchronize: false);
        game.Test.Advance(0.1);
        return earned;
    }

    private string EarnSomething()
    {
        // Draws 4 and 5 both earn cash, from 1 to 1000.
        switch (random.Next(6))
        {
            case 0:
                var parts = game.Resolve<AppConfiguration>().Inventory.OfType<VehiclePart>().ToArray();
                var part = parts[random.Next(parts.Length)].ID;
                game.Saves.CurrentSaveGame.Inventory.AwardInGame(part, 1);
                return $"get {part}";
            case 1:
                game.Data.OwnedParts[random.Next(game.Data.OwnedParts.Count)].Level++;
                return "upgrade a part";
            case 2:
                game.Data.Player.Level++;
                return "rise a level";
            case 3:
                game.Data.TotalCratesOpened++;
                return "open a crate";
            default:
                var cash = 1 + random.Next(1000);
                game.Earn(cash);
                return $"earn {cash}";
        }
    }

    private string Disturb()
    {
        switch (random.Next(11))
        {
            case 0:
                return Restart();
            case 1:
                game.KillAndRelaunch();
                return "kill";
            case 2:
                game.Test.Skip(TimeSpan.FromHours(random.Next(30)));
                return "sleep";
            case 3:
                game.Connection.IsOnline = false;
                return "go offline";
            case 4:
                var (before, lost) = (random.Next(3), 1 + random.Next(3));
                // Only POST requests count. With before = 2 and lost = 1, two keep their answers,
                // the third loses it and later ones pass. The server has already handled a request
                // whose answer is lost.
                game.Connection.LosesAnswer = request => request.Method == HttpMethod.Post && --before < 0 && --lost >= 0;
                return "lose answers";
            case < 8:
                var passing = random.Next(3);
                // Counts only requests to the savedata host: with passing = 2, two go through, the
                // third is refused and the following ones pass.
                game.Connection.Intercept = request =>
                    request.RequestUri!.Host.StartsWith("savedata", StringComparison.Ordinal) && passing-- == 0
                        ? throw new HttpRequestException("The request is refused.")
                        : null;
                return "refuse a request";
            default:
                // Restores the line only; a lost answer or refusal still pending can hit this
                // synchronisation.
                game.Connection.IsOnline = true;
                return $"synchronise: {game.Synchronize()}";
        }
    }

    /// <summary>Only opens the game, because the start may end in a question.</summary>
    private string Restart()
    {
        game.Close();
        game.Open();
        game.WaitForSaveGame();
        game.Test.Advance(3);
        return "restart";
    }

    /// <summary>Until the game has done what follows from the action.</summary>
    private void Settle()
    {
        game.Test.Advance(1.5);
        // Waits at most 40 × 0.5 = 20 further seconds, then goes on without failing, even if the
        // synchronisation is still running.
        for (var i = 0; i < 40 && (game.Player.Shows("Please wait") || !game.Saves.WaitForSyncToComplete(false).IsCompleted); i++)
            game.Test.Advance(0.5);
    }
}
