/*
 * Simulates a career day by day, advancing the game's clock by hand instead of waiting. PlayDay
 * alternates upkeep with licence lessons, chosen events or idle time until the session is used up,
 * then shops, reports and skips to the next day. Each race is timed on the strip, compared with a
 * rival's time and announced to the services, whose stored result the callers then apply. The
 * rivals and the game's state carry over from day to day, while the race list starts empty each
 * day.
 */
using Lattix.GameData;
using Lattix.Util.Net.Services;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Services;
using Tests.AppCode.RaceEvents;
using Tools.Trials;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play.Career;

/// <summary>Plays half an hour a day through the game's services and its race code, without screens, videos, teams or the store's products.</summary>
public sealed class SimulatedPlayer : IDisposable
{
    private static readonly TimeSpan Session = TimeSpan.FromMinutes(30);

    /// <summary>With its results and the menus between two races.</summary>
    private static readonly TimeSpan OneRace = TimeSpan.FromSeconds(75);

    private readonly TestGame game = new();
    private readonly MatchedRivals rivals = new();
    private readonly List<RaceReport> races = [];
    private readonly TrialStrip strip;
    private readonly SimulatedDriver driver;
    private readonly PitWork pits;
    private readonly RaceChoice choice;

    public SimulatedPlayer(Skill skill)
    {
        game.Test.WaitsForWorkers = false;
        game.Get<PrefabLocator>().StorePrefabs(ScreenList.CreatePrefabInitializer());

        // There is no server to send replays to.
        game.Test.ExpectError("failed to submit game");
        game.Test.ExpectError(nameof(AuthException));
        strip = new TrialStrip(game.Test.World);
        driver = new SimulatedDriver(strip, skill);
        pits = new PitWork(game);
        choice = new RaceChoice(game, pits);
    }

    /// <summary>
    /// Counts attempts over all days, so a lesson that is taken again counts again.
    /// </summary>
    public int LicenceRaces { get; private set; }

    private GarageController Garage => game.Get<GarageController>();

    private RaceResultsManager Results => game.Get<RaceResultsManager>();

    public DayReport PlayDay()
    {
        var start = game.Now;
        races.Clear();
        choice.BeginDay();
        // Checked only between events, so the last one may overrun. If nothing but single races
        // moves the clock, 1800 s at 75 s each gives 24 of them.
        while (game.Now - start < Session)
        {
            pits.Tend();
            if (game.Get<LicenseManager>().CurrentEvent is { } lesson)
                TakeLesson(lesson);
            else if (choice.Choose() is { } raceEvent)
                Enter(raceEvent);
            else
                game.Skip(OneRace);
        }

        pits.Shop();
        pits.Tend();
        // The report gets a copy, since the list is cleared and reused the next day.
        var report = DayReport.Of(game, [.. races]);
        // Measured from the day's start, so that each day begins at the same hour however long the
        // session took.
        game.Skip(start.AddDays(1) - game.Now);
        return report;
    }

    public void Dispose() => game.Dispose();

    private void TakeLesson(AbstractRaceEvent lesson)
    {
        LicenceRaces++;
        Results.SetNextLicenseEvent(lesson);
        Race(lesson);
        Results.ApplyLastRaceResult();
    }

    private void Enter(RaceEvent raceEvent)
    {
        game.Get<SpendingService>().Spend(Garage.GetEntryFee(raceEvent));
        Results.SetNextRaceEvent(raceEvent);
        // A single race leaves no series progress and runs once. A series goes on, for the one
        // entry fee, until its progress is gone or it is won.
        do Race(raceEvent);
        while (Results.CurrentMultiRaceProgress is { } series && !raceEvent.HasWonSeries(series));

        choice.Remember(raceEvent, Results.LastRaceResult == RaceResult.PlayerWon);
        Results.ApplyLastRaceResult();
    }

    private void Race(AbstractRaceEvent raceEvent)
    {
        pits.MendIfWorn();
        var (car, level) = (Garage.VehicleSelection.VehicleBody!, game.Get<PlayerManager>().Level);
        // Asked anew for each race, because the setup depends on how far the series has come.
        var opponent = raceEvent.GetCurrentRaceSetup(Results.CurrentMultiRaceProgress)!.OpponentModifier!;
        var aim = opponent.Type == OpponentType.Replay ? AimedWinRate(raceEvent, opponent) : (float?)null;
        // The rival is found before this run is submitted, so the player never meets the time just
        // driven.
        var opponentSeconds = aim is { } winRate ? rivals.Find(car, winRate) : ScriptedSeconds(opponent);
        var run = driver.Drive(Garage);
        rivals.Submit(car, run.Seconds);
        Announce(run, opponent.Type == OpponentType.NoOpponent ? null : opponentSeconds);
        // A tie counts as a win here, as it does in Announce.
        races.Add(new RaceReport(raceEvent.ID, level, run.Seconds, aim, IsWon: run.Seconds <= opponentSeconds));
        game.Skip(OneRace);
    }

    /// <summary>
    /// Only a RaceEvent has a colour to look up; a licence lesson passes null.
    /// </summary>
    private float AimedWinRate(AbstractRaceEvent raceEvent, RaceEventOpponentModifier opponent) =>
        LossStreakCalculator.GetAdjustedWinRate(
            game.Catalogue.LossStreakMatchmaking?.ColorModifiers,
            opponent.BaseWinRate,
            (raceEvent as RaceEvent)?.Color,
            Results.CurrentLossStreak
        );

    /// <summary>A rival without a time is a computer driver in a stock car.</summary>
    private float ScriptedSeconds(RaceEventOpponentModifier opponent) =>
        opponent.OpponentTime > 0f
            ? opponent.OpponentTime
            : (float)strip.RunToFinish(strip.AddComputer(opponent.Vehicle!.VehicleConfiguration!, BalanceTrial.Starter));

    /// <summary>Tells the game's services what the race scene would.</summary>
    /// <param name="opponentSeconds">Null in a run against the clock, which the event itself judges.</param>
    private void Announce(Run run, float? opponentSeconds)
    {
        game.Announce(nameof(RaceControlService.CountdownStarted));
        game.Announce(nameof(RaceControlService.PlayerLaunched), run.Launch);
        foreach (var shift in run.Shifts)
            game.Announce(nameof(RaceControlService.PlayerShifted), shift);
        // A comparison with null is false, so a run without an opponent is announced as won, with
        // its own time. At 12.4 s against 12.1 s the player loses, 12.1 is announced here and 12.4
        // as second place.
        game.Finish(
            run.Seconds > opponentSeconds ? RaceResult.PlayerLost : RaceResult.PlayerWon,
            Math.Min(run.Seconds, opponentSeconds ?? run.Seconds)
        );
        if (opponentSeconds is { } seconds)
            game.Announce(nameof(RaceControlService.SecondPlaceFinished), Math.Max(run.Seconds, seconds));
    }
}
