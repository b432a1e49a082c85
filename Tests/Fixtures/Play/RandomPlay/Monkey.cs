using Engine.Input;
using Engine.UI.Controls;
using PDLX.Gameplay.Race;
using PDLX.StateMachine.Race;

namespace Tests.Play.RandomPlay;

/// <summary>
/// Plays at random: presses whatever is visible, often before the last press has played out. Now and then it restarts the game, lets
/// days pass or loses the server.
/// </summary>
public sealed class Monkey(HeadlessGame game, SeededRandom random)
{
    /// <summary>Longer than any load, video or presentation.</summary>
    private const double LongestWaitSeconds = 60.0;

    /// <summary>Enough random presses to find the home page from anywhere, many times over.</summary>
    private const int LongestAbsence = 1_000;

    /// <summary>After this many presses away from the home page, the player may be in a dead end.</summary>
    private const int SuspiciousAbsence = 50;

    /// <summary>The test store's button that makes a payment fail, which is rightly logged as an error.</summary>
    private const string DeclinePayment = "Decline";

    private static readonly string[] Texts =
    [
        "",
        "Ada",
        "ada@example.com",
        "correct horse 42",
        "<size=200><b>{0}",
        "'; DROP TABLE players; --",
        "../../Main",
        "Zoë 🏁 速い",
        new('W', 300),
    ];

    /// <summary>Only the uncovered home page has all of these controls.</summary>
    private static readonly string[] HomeControls = ["Home", "Race"];

    private int pressesSinceHome;

    /// <summary>What it did, for the message of a failure.</summary>
    public List<string> Actions { get; } = [];

    public Outages Outages { get; } = new(game.Connection, random);

    /// <summary>While it is, neither a restart nor the end of the game may rescue the player.</summary>
    public bool IsLookingForWayOut => pressesSinceHome >= SuspiciousAbsence;

    /// <exception cref="Xunit.Sdk.XunitException">The screen has no way out.</exception>
    public void Act()
    {
        if (Outages.Step() is { } change)
            Actions.Add(change);

        if (game.Test.World.IsQuitRequested)
            Restart(TimeSpan.Zero);
        else if (IsRacing() && random.Next(4) > 0)
            Do("drive", () => game.Drive(new HeadlessDriver { Reaction = random.Between(0.1f, 0.5f) }));
        else
            ActAtRandom();

        game.Test.Advance(random.Next(3) == 0 ? 0.02 : 0.4);
    }

    private void ActAtRandom()
    {
        switch (random.Next(400))
        {
            case 0 when !IsLookingForWayOut:
                Restart(TimeSpan.FromHours(random.Next(24 * 20)));
                break;
            case < 4:
                Outages.NoteSleep();
                Do("sleep", () => game.Test.Skip(TimeSpan.FromHours(random.Next(30))));
                break;
            case < 40:
                Do("Escape", () => game.Player.PressKey(Key.Escape));
                break;
            default:
                UseSomething();
                break;
        }
    }

    private bool IsRacing() =>
        game.Test.World.Scenes.Find<RacingGameManager>() is { PlayerHumanCar: not null }
        && game.Test.World.Clock.TimeScale > 0
        && game.Resolve<RaceStateMachine>().CurrentState is RacingCountdownState or RacingRaceState;

    /// <summary>Only opens the game, because without a server the start may end in a dialog that wants an answer.</summary>
    private void Restart(TimeSpan closedFor) =>
        Do(
            $"restart after {closedFor}",
            () =>
            {
                game.Close();
                game.OwnNetwork!.Clock.Advance(closedFor);
                game.Open();
                game.Test.Advance(1.0);
            }
        );

    private void UseSomething()
    {
        var reachable = WaitForControls();
        if (reachable.Length == 0)
            return;

        NoteScreen(reachable);
        var (control, place) = Pick(reachable);
        switch (random.Next(20))
        {
            case 0:
                Do($"drag {control.Name}", () => game.Player.Drag(place, Pick(reachable).Place));
                break;
            case 1:
                Do($"scroll over {control.Name}", () => game.Player.Scroll(place, random.Between(-8f, 4f)));
                break;
            default:
                Do($"press {control.Name}", () => game.Player.PressAt(place));
                if (control is TextInput)
                    game.Player.ReplaceText(Pick(Texts));
                break;
        }
    }

    /// <summary>Empty when a race has begun.</summary>
    private ReachableControl[] WaitForControls()
    {
        ReachableControl[] reachable = [];
        game.Test.AdvanceUntil(
            () =>
            {
                reachable = Array.FindAll(ReachableControl.FindAll(game.Test.World), static found => found.Control.Name != DeclinePayment);
                return reachable.Length > 0 || IsRacing() || game.Test.World.IsQuitRequested;
            },
            "anything to press",
            LongestWaitSeconds
        );
        return reachable;
    }

    private void NoteScreen(ReachableControl[] reachable)
    {
        var names = Array.ConvertAll(reachable, static found => found.Control.Name);
        pressesSinceHome = HomeControls.All(names.Contains) ? 0 : pressesSinceHome + 1;
        Assert.True(pressesSinceHome < LongestAbsence, $"None of these leads back to the home page: {string.Join(", ", names)}.");
    }

    private T Pick<T>(T[] choices) => choices[random.Next(choices.Length)];

    private void Do(string what, Action action)
    {
        Actions.Add(what);
        action();
    }
}
