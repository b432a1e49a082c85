/*
 * Plays a headless game by drawing one action after another from a seeded generator. Act is the
 * single step: it restarts, drives or does something random, then lets a little time pass. Actions
 * go through Do, which keeps the list that a failing test prints.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Saving;
using PDLX.Gameplay.Race;
using PDLX.StateMachine.Race;

namespace Tests.Play;

/// <summary>Plays at random: presses whatever is visible, often before the last press has played out, and restarts the game now and then.</summary>
internal sealed class Monkey(HeadlessGame game, ulong seed)
{
    /// <summary>Longer than any load, video or presentation.</summary>
    private const double LongestWaitSeconds = 60.0;

    /// <summary>The test store's button that makes a payment fail, which is rightly logged as an error.</summary>
    private const string DeclinePayment = "Decline";

    /// <summary>
    /// All choices draw from this one generator, so an added or removed draw changes everything
    /// that follows for the same seed.
    /// </summary>
    private readonly SeededRandom random = new(seed);

    /// <summary>What it did, for the message of a failure.</summary>
    public List<string> Actions { get; } = [];

    public void Act()
    {
        // A requested quit is answered with an immediate restart. In a running race three of four
        // steps drive, and the fourth acts at random, so that menus are also tried there.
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
        // Of 200 draws, 0 restarts, 1 and 2 sleep, 3 to 24 press Escape, and the other 175 press a
        // control.
        switch (random.Next(200))
        {
            case 0:
                Restart(TimeSpan.FromHours(random.Next(24 * 20)));
                break;
            case < 3:
                Do("sleep", () => game.Test.Skip(TimeSpan.FromHours(random.Next(30))));
                break;
            case < 25:
                Do("Escape", () => game.Player.PressKey(Key.Escape));
                break;
            default:
                PressSomething();
                break;
        }
    }

    /// <summary>
    /// A paused race has a time scale of 0 and does not count, so the monkey presses the buttons of
    /// the pause instead of driving.
    /// </summary>
    private bool IsRacing() =>
        game.Test.World.Scenes.Find<RacingGameManager>() is { PlayerHumanCar: not null }
        && game.Test.World.Clock.TimeScale > 0
        && game.Resolve<RaceStateMachine>().CurrentState is RacingCountdownState or RacingRaceState;

    private void Restart(TimeSpan closedFor)
    {
        // Balances are checked before the restart, while the session that changed them is still
        // running.
        Assert.All(game.Resolve<CurrencyManager>().Currencies, currency => Assert.True(currency.Balance >= 0, $"{currency}"));
        Do($"restart after {closedFor}", () => game.Restart(closedFor));
    }

    private void PressSomething()
    {
        (Selectable Control, Vector2 Place)[] reachable = [];
        // The condition also stores what it found, so the list is that of the last check. A
        // starting race ends the wait too, possibly with nothing to press, and then no action is
        // recorded.
        game.Test.AdvanceUntil(
            () => (reachable = FindReachable()).Length > 0 || IsRacing(),
            $"anything to press. On the screen: {string.Join(" | ", game.Player.ShownTexts)}",
            LongestWaitSeconds
        );
        if (reachable.Length == 0)
            return;

        var (control, place) = reachable[random.Next(reachable.Length)];
        Do($"press {control.Name}", () => game.Player.PressAt(place));
    }

    /// <summary>
    /// Keeps a control only if a hit test at its center leads back to it, so one that is covered by
    /// a dialog is not pressed.
    /// </summary>
    private (Selectable Control, Vector2 Place)[] FindReachable()
    {
        var world = game.Test.World;
        return
        [
            .. from control in world.Scenes.FindAll<Selectable>()
            where control is { IsActiveAndEnabled: true, CanInteract: true } && control.Name != DeclinePayment
            let center = control.Rect.TransformPoint(new Vector3(control.Rect.Rect.Center, 0f))
            let place = new Vector2(center.X, center.Y)
            where world.Ui.Events.FindFirstHit(place)?.Object.GetComponentInParent<Selectable>() == control
            select (control, place),
        ];
    }

    private void Do(string what, Action action)
    {
        // Recorded before it runs, so an action that throws is the last in the list.
        Actions.Add(what);
        action();
    }
}
