/*
 * Simulates a player's career day by day against the game's own services. PlayDay loops until the
 * session's time on the game clock is used up: it tends the car, then takes a licence lesson if
 * one is due, or else chooses a car and an event and enters it. Both ways end in Race, which draws
 * a finished run from the table, decides the result and announces it to the game as if it had been
 * driven. The clock moves only by skipping, so a branch that skips no time would keep the loop
 * running.
 */
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Services;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play.Career;

/// <summary>
/// Plays half an hour a day through the game's services, without screens, videos or spending Gold. Scripted rivals and timed runs are decided
/// by the player's time; matched races by chance, at the rate that their event aims for.
/// </summary>
public sealed class SimulatedPlayer : IDisposable
{
    /// <summary>
    /// At 75 seconds a race, 24 single races fill a session if nothing else takes time.
    /// </summary>
    private static readonly TimeSpan Session = TimeSpan.FromMinutes(30);

    /// <summary>With its results and the menus between two races.</summary>
    private static readonly TimeSpan OneRace = TimeSpan.FromSeconds(75);

    private readonly TestGame game = new();
    /// <summary>
    /// Steers the choice of events for the current day only; PlayDay empties it.
    /// </summary>
    private readonly HashSet<RaceEvent> lostToday = [];
    private readonly Skill skill;
    private readonly RunTable runs;
    private readonly TrialStrip strip;
    private readonly PitWork pits;
    private int races;
    private int wins;

    /// <summary>
    /// The table comes from outside, so that several players can share the runs it has already
    /// driven. The strip lives in this game's world and the pits work on this game, so both need
    /// the game first.
    /// </summary>
    public SimulatedPlayer(Skill skill, RunTable runs)
    {
        this.skill = skill;
        this.runs = runs;
        game.Test.WaitsForWorkers = false;
        game.Get<PrefabLocator>().StorePrefabs(ScreenList.CreatePrefabInitializer());
        strip = new TrialStrip(game.Test.World);
        pits = new PitWork(game);
    }

    /// <summary>
    /// Counts over the player's whole life, unlike the races and wins, which start at zero each
    /// day.
    /// </summary>
    public int LicenceRaces { get; private set; }

    private GarageController Garage => game.Get<GarageController>();

    private RaceResultsManager Results => game.Get<RaceResultsManager>();

    /// <summary>
    /// Read anew on each use, because a race can complete the milestone. It is null when there is
    /// no current one.
    /// </summary>
    private MissionTriggerDefinition? Goal => game.Get<MissionsModel>().GetCurrentCareerMilestone()?.Mission.TriggerDefinition;

    public DayReport PlayDay()
    {
        var start = game.Now;
        (races, wins) = (0, 0);
        lostToday.Clear();
        while (game.Now - start < Session)
        {
            pits.Tend();
            // Lessons come before everything else. If no car can race or no event is affordable,
            // the player waits for the length of one race, which lets time pass and the loop end.
            if (game.Get<LicenseManager>().CurrentEvent is { } lesson)
                TakeLesson(lesson);
            else if (ChooseCar() && ChooseEvent() is { } raceEvent)
                Enter(raceEvent);
            else
                game.Skip(OneRace);
        }

        pits.Shop();
        // The loop's last tending came before its last race and before the shopping, so it is done
        // once more.
        pits.Tend();
        // Taken before the skip, so that the report shows the end of the session and not the next
        // morning.
        var report = Report();
        // Days start exactly 24 hours apart: after a session of 31 minutes, 23 hours and 29
        // minutes are skipped.
        game.Skip(start.AddDays(1) - game.Now);
        return report;
    }

    public void Dispose() => game.Dispose();

    private DayReport Report()
    {
        // The owned parts include the cars, which is why the report subtracts them from the part
        // count. Upgrades are levels above the first: parts at levels 1, 3 and 4 make 0 + 2 + 3 =
        // 5.
        var owned = game.Get<GameDataManager>().GetAllOwnedParts();
        var cars = owned.Select(static part => part.Part).OfType<VehicleBody>().ToArray();
        return new DayReport
        {
            Level = game.Get<PlayerManager>().Level,
            Milestones = game.Data.Missions.CareerMilestoneIndex,
            Cash = game.Balance(CurrencyType.Cash),
            Gold = game.Balance(CurrencyType.Gold),
            Wrenches = game.Balance(CurrencyType.Wrenches),
            Tickets = game.Balance(CurrencyType.Tickets),
            Cars = cars.Length,
            Groups = cars.Select(static car => car.VehicleConfiguration!.PerformanceGroup).ToHashSet(),
            Parts = owned.Count - cars.Length,
            Upgrades = owned.Sum(static part => part.Level - 1),
            Power = (int)VehiclePartStatsCalculator.CalculateBaseStats(Garage.GetSelectedParts(), null)[VehiclePartStatsCalculator.Power],
            Crates = game.Data.TotalCratesOpened,
            Races = races,
            Wins = wins,
        };
    }

    private void TakeLesson(AbstractRaceEvent lesson)
    {
        LicenceRaces++;
        // The results manager has to know the lesson before the race, since Race reads its
        // progress and the result is applied to it afterwards.
        Results.SetNextLicenseEvent(lesson);
        Race(lesson);
        Results.ApplyLastRaceResult();
    }

    /// <summary>Takes the car that the career asks for, or else the one in the best condition.</summary>
    /// <returns>Whether it can race.</returns>
    private bool ChooseCar()
    {
        var cars = game.Get<GameDataManager>().GetAllOwnedVehicles();
        var wantedTag = (Goal as MissionTriggerDefinitionRaceWithVehicleTag)?.Tag;
        // True sorts before false in descending order. The random key only decides between cars in
        // equal condition, so that they take turns.
        var car = cars.OrderByDescending(car => car.Vehicle.Tags.Contains(wantedTag))
            .ThenByDescending(pits.ConditionOf)
            .ThenBy(static _ => SeededRandom.Shared.Next())
            .First();
        pits.Prepare(car);
        // The check reports a problem, hence the negation. It follows the preparation, which may
        // change the car's condition.
        return !Garage.CheckForDurability();
    }

    /// <summary>Prefers prizes that are won once, unless the event was lost today; then what the career asks for; then Cash.</summary>
    private RaceEvent? ChooseEvent() =>
        game.Get<RaceEventPoolSaveDataManager>()
            .GetSelectedEvents()
            .Where(Garage.CanAffordEntryFee)
            .OrderByDescending(offer => offer.EventsToRemoveUponVictory.Count > 0 && !lostToday.Contains(offer))
            .ThenByDescending(ServesGoal)
            .ThenBy(lostToday.Contains)
            .ThenByDescending(static offer => offer.Rewards.GetCurrency(CurrencyType.Cash)?.Amount / offer.RaceSetup.Count)
            .FirstOrDefault();

    /// <summary>
    /// Without a goal, or with one of another kind, no offer is preferred. For a level-up goal,
    /// events that belong to a chain count.
    /// </summary>
    private bool ServesGoal(RaceEvent offer) =>
        Goal switch
        {
            MissionTriggerDefinitionWinRaceEventByColor goal => offer.Color == goal.Color,
            MissionTriggerDefinitionWinRaceEventOfRarity goal => offer.Rarity == goal.Rarity,
            MissionTriggerDefinitionCompleteMultiRaceEvent => offer.RaceSetup.Count > 1,
            MissionTriggerDefinitionLevelUp => offer.NextEvent is not null || offer.FirstEvent is not null,
            _ => false,
        };

    private void Enter(RaceEvent raceEvent)
    {
        // Paid once, before the loop, so a series costs a single entry fee however many races it
        // takes.
        game.Get<SpendingService>().Spend(Garage.GetEntryFee(raceEvent));
        Results.SetNextRaceEvent(raceEvent);
        // A single event leaves no series progress and ends after one race. A series goes on until
        // its progress is gone or the player has won it.
        do Race(raceEvent);
        while (Results.CurrentMultiRaceProgress is { } series && !raceEvent.HasWonSeries(series));

        // The last race decides, so a series that was lost on the way but won in the end does not
        // count as lost.
        if (Results.LastRaceResult != RaceResult.PlayerWon)
            lostToday.Add(raceEvent);
        Results.ApplyLastRaceResult();
    }

    private void Race(AbstractRaceEvent raceEvent)
    {
        Garage.UpdateStats();
        // In a series the progress selects the setup, so the rival can differ from race to race.
        var (car, rival) = (Garage.VehicleSelection, raceEvent.GetCurrentRaceSetup(Results.CurrentMultiRaceProgress)!.OpponentModifier!);
        var run = runs.Draw(strip, car.VehicleBody!.VehicleConfiguration!, VehicleGameplayStats.FromSelection(car), skill);
        // A replay rival is beaten by chance: a rate of 0.6 wins six races in ten, whatever the
        // run's time. Against a fixed time a tie counts as a win.
        var hasWon =
            rival.Type == OpponentType.Replay ? SeededRandom.Shared.NextSingle() < rival.BaseWinRate : run.Seconds <= rival.OpponentTime;
        // Countdown, launch, shifts and finish are announced in the order of a real race, for the
        // services that count them.
        game.Announce(nameof(RaceControlService.CountdownStarted));
        game.Announce(nameof(RaceControlService.PlayerLaunched), run.Launch);
        foreach (var shift in run.Shifts)
            game.Announce(nameof(RaceControlService.PlayerShifted), shift);
        game.Finish(hasWon ? RaceResult.PlayerWon : RaceResult.PlayerLost, run.Seconds);
        game.Skip(OneRace);
        races++;
        wins += hasWon ? 1 : 0;
    }
}
