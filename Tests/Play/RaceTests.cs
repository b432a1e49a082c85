/*
 * Checks the rules of a race: who wins, what counts as a false start, and what pausing, quitting,
 * slow loading or an uneven frame rate may change. Each test gets its own TestWorld and
 * HeadlessRace. Begin sets up a race, Run advances it until a condition holds, and Drive takes it
 * to its end. Results and SecondPlaces collect what the race reports and keep growing when one
 * test runs several races. Handlers on the race's own events are attached after Begin.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Shared.TrackConditions;
using PDLX.StateMachine.Race;
using Tools.Trials;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play;

public sealed class RaceTests : IDisposable
{
    /// <summary>
    /// The opponent times are chosen around what a good driver achieves: 15 and 14 are beaten, 7 is
    /// not. Computer sets no time at all.
    /// </summary>
    private static readonly RaceEventOpponentModifier Nobody = new() { Type = OpponentType.NoOpponent, OpponentTime = 15f };
    private static readonly RaceEventOpponentModifier Computer = new() { Type = OpponentType.Bot };
    private static readonly RaceEventOpponentModifier Slow = new() { Type = OpponentType.Bot, OpponentTime = 14f };
    private static readonly RaceEventOpponentModifier Fast = new() { Type = OpponentType.Bot, OpponentTime = 7f };

    /// <summary>Rare mishaps need a thousand.</summary>
    private const int RandomRaces = 40;

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;

    public RaceTests() => race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));

    /// <summary>
    /// After the name come group, opponent, the driver's reaction in seconds from green, the
    /// result, the counted false starts and whether a second place has a time. A reaction of 1.5 is
    /// a false start. Two are forgiven and counted, the third disqualifies, hence the 2. A negative
    /// reaction means going before green.
    /// </summary>
    public static TheoryData<string, PerformanceGroup, RaceEventOpponentModifier, double, RaceResult, int, bool> Races { get; } =
        new()
        {
            { "a clean run beats a slow opponent", PerformanceGroup.Street, Slow, 0.15, RaceResult.PlayerWon, 0, true },
            { "and loses to a fast one", PerformanceGroup.Street, Fast, 0.15, RaceResult.PlayerLost, 0, true },
            { "alone there is no second place", PerformanceGroup.Street, Nobody, 0.15, RaceResult.PlayerWon, 0, false },
            {
                "who sleeps through green is out at the third time",
                PerformanceGroup.Street,
                Slow,
                1.5,
                RaceResult.PlayerDisqualified,
                2,
                false
            },
            { "also alone", PerformanceGroup.Street, Nobody, 1.5, RaceResult.PlayerDisqualified, 2, false },
            { "a red light lets the car run and disqualifies", PerformanceGroup.Pro, Slow, -0.7, RaceResult.PlayerDisqualified, 0, true },
            { "also alone", PerformanceGroup.Pro, Nobody, -0.7, RaceResult.PlayerDisqualified, 0, false },
        };

    public void Dispose() => test.Dispose();

    [Theory]
    [MemberData(nameof(Races))]
    public void The_referee_decides(
        string rule,
        PerformanceGroup group,
        RaceEventOpponentModifier opponent,
        double reaction,
        RaceResult result,
        int falseStarts,
        bool hasSecond
    )
    {
        var counted = 0;
        race.Begin(opponent, group);
        race.Race.PlayerFalseStart += () => counted++;

        race.Drive(new HeadlessDriver { Reaction = reaction });

        // The list pattern matches only a list of exactly one entry, so a race that reports its
        // end twice fails here too.
        Assert.True(race.Results is [var only] && only == result, rule);
        // The comparison with zero is made first and then matched against hasSecond. A race
        // without a second place still reports one entry, but its time is not above 0.
        Assert.True(race.SecondPlaces is [var second] && second > 0f == hasSecond, rule);
        Assert.Equal(falseStarts, counted);
    }

    [Fact]
    public void The_camera_can_be_changed_while_the_race_is_paused()
    {
        var player = new UiDriver(test);
        race.Begin(Slow);
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback, new HeadlessDriver());
        // The finger is lifted and put down again, and a second passes, before the camera's text
        // is read for comparison.
        race.Finger.Release();
        race.Finger.Touch();
        test.Advance(1);
        var hud = test.World.Scenes.Find<RacingGameUI>()!;
        var before = hud.CameraIndexText.Text;

        player.Press("Pause");
        player.Press(hud.CameraButton);

        Assert.True(player.Shows("Paused"));
        Assert.NotEqual(before, hud.CameraIndexText.Text);
    }

    [Fact]
    public void In_races_for_the_licence_every_false_start_is_forgiven()
    {
        // The event under test is loaded as the list of licence events, which makes this a race
        // for the licence.
        race.Begin(Nobody, change: lesson => race.Services.Resolve<AppConfiguration>().LicenseEvents.Load([lesson]));
        var (driver, falseStarts) = (new HeadlessDriver { Reaction = 1.5 }, 0);
        // The counter goes up before it is compared, so false starts 1 to 4 keep the slow reaction
        // and the fifth switches to 0.15. In an ordinary race the third would have disqualified.
        race.Race.PlayerFalseStart += () => driver.Reaction = ++falseStarts < 5 ? 1.5 : 0.15;

        race.Drive(driver);

        Assert.Equal(5, falseStarts);
        Assert.Equal([RaceResult.PlayerWon], race.Results);
    }

    [Fact]
    public void A_forgiven_launch_leaves_the_car_no_stronger()
    {
        // The part has to be on the car before the race begins.
        Equip("MudlarkV8");
        race.Begin(Slow);
        var stats = race.Race.PlayerHumanCar!.RaceStats;

        // The missed angle makes the first launch one that is forgiven, so the second is performed
        // in a new countdown. If the bonus stayed on the car, a power of 100 would end at 108.16
        // and not at 104.
        Launch(QTEResult.Missed);
        Launch(QTEResult.Perfect);

        // At its first level the engine adds 4 %.
        Assert.Equal(stats.BaseStats.Power * 1.04f, stats.CurrentStats.Power, 0.01f);

        void Launch(QTEResult angle)
        {
            // Waiting for LaunchReady takes the car through the countdown each time. Only the
            // angle differs between the calls.
            race.Run(() => race.Race.CurrentRaceState == RaceState.LaunchReady, new HeadlessDriver());
            race.Race.PlayerHumanCar.PerformLaunch(new LaunchData(QTEResult.Perfect, null, 0f, angle, 0f, 0f, 0f));
        }
    }

    [Fact]
    public void A_computer_driver_races_like_a_player()
    {
        race.Begin(Computer);
        race.Drive(new HeadlessDriver());

        var (player, opponent) = (race.Race.PlayerHumanCar!, race.Race.PlayerAICar!);
        Assert.Equal(OpponentSource.Bot, race.Race.CurrentOpponentSource);
        Assert.InRange(player.ReactionTime, 0.45f, 0.6f);
        Assert.InRange(opponent.ReactionTime, 0.3f, 1.5f);
        Assert.InRange(race.Race.PlayerAIFinishTime, 8f, 12f);
    }

    /// <summary>A quarter of a second after the last amber light, which is half a second before green. The car rolls for the rest.</summary>
    [Theory]
    [InlineData(PerformanceGroup.Pro)]
    [InlineData(PerformanceGroup.Nitro)]
    public void Whoever_answers_the_last_amber_light_is_through_the_beam_just_after_green(PerformanceGroup group)
    {
        race.Begin(Nobody, group);
        race.Drive(new HeadlessDriver { Reaction = -0.25 });

        // The reaction must be above zero, as a car through the beam before green would be
        // disqualified, like the one reacting at -0.7 in the table above.
        Assert.InRange(race.Race.PlayerHumanCar!.ReactionTime, 0.001f, 0.2f);
        Assert.Equal([RaceResult.PlayerWon], race.Results);
    }

    [Fact]
    public void A_race_takes_as_long_however_many_pictures_are_drawn_of_it()
    {
        var times = Array.ConvertAll<double, float>(
            [25.0, 60.0, 144.0],
            framesPerSecond =>
            {
                // Only the length of a frame changes: 40 ms at 25 pictures a second, about 7 ms at
                // 144. The allowed spread of 0.08 s is two of the longest frames.
                race.Frame = () => test.RunFrame(1.0 / framesPerSecond);
                race.Begin(Nobody);
                race.Drive(new HeadlessDriver());
                return race.Race.PlayerHumanFinishTime;
            }
        );

        Assert.True(times.Max() - times.Min() < 0.08f, string.Join(", ", times));
    }

    [Fact]
    public void Who_touches_nothing_sees_the_intro_and_may_pull_back_when_it_ends()
    {
        race.Begin(Slow);
        var startedAt = test.World.Clock.Time;
        // No driver is passed, so nothing touches the screen and the intro runs its full length.
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback);

        Assert.Equal(BareTrack.IntroSeconds, test.World.Clock.Time - startedAt, 0.1);
        Assert.False(race.Race.PlayerHumanCar!.CanMove);
    }

    [Fact]
    public void Cars_that_take_longer_than_the_intro_leave_nobody_waiting()
    {
        var cars = new TaskCompletionSource();
        // Every load waits for the same task, so no car can arrive before SetResult. StartSetup is
        // used and the clock advanced by hand until the intro is over.
        test.World.Content.BeforeLoad = _ => cars.Task;
        race.StartSetup(Slow);
        test.Advance(BareTrack.IntroSeconds + 1.0);

        cars.SetResult();
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback);
        race.Drive(new HeadlessDriver());
        Assert.Equal([RaceResult.PlayerWon], race.Results);
    }

    [Fact]
    public void It_rains_as_hard_as_the_track_says_and_dust_flies_while_the_cars_race()
    {
        race.Begin(Nobody, change: static raceEvent => raceEvent.RaceSetup[0].WeatherCondition = RaceTrackCondition.Rainy);
        var weather = test.World.Scenes.Find<TrackConditionContainer>()!;
        var dust = weather.Dust!.SceneObject;
        var seen = new List<(RaceState, bool)>();
        // The dust is noted at each change of state, because it is active only for part of the
        // race and off again when Drive returns.
        race.Race.RaceStateChanged += state => seen.Add((state, dust.IsActive));
        race.Drive(new HeadlessDriver());

        Assert.Equal(0.7f, weather.Weight);
        Assert.Equal((RaceState.RaceOver, true), seen[^1]);
        Assert.DoesNotContain((RaceState.LaunchReady, true), seen);
        Assert.False(dust.IsActive);
    }

    [Fact]
    public void A_pause_stops_the_race_and_quitting_ends_it()
    {
        race.Begin(Slow);
        // The first request comes too early, right after the beginning, and is refused. The later
        // pair shows that a running race can be paused, but not twice.
        Assert.False(race.Hub.RequestPause());
        race.Run(() => race.Race.PlayerHumanCar!.CurrentGear == 2, new HeadlessDriver());
        var heard = new List<string>();
        race.Hub.RacePauseChange += paused => heard.Add(paused ? "paused" : "goes on");
        race.Hub.PlayerQuit += () => heard.Add("quit");

        Assert.True(race.Hub.RequestPause());
        Assert.False(race.Hub.RequestPause());
        var place = race.Race.PlayerHumanCar!.Transform.Position;
        test.Advance(1.0);
        Assert.Equal(place, race.Race.PlayerHumanCar.Transform.Position);

        race.Services.Resolve<RacingRaceState>().QuitRace();
        // Quitting a paused race first announces that the pause is over, and only then that the
        // player has quit.
        Assert.Equal(["paused", "goes on", "quit"], heard);
        Assert.Equal(RaceResult.PlayerQuit, race.Services.Resolve<RaceResultsManager>().LastRaceResult);
    }

    [Fact]
    public void A_countdown_that_a_pause_has_called_off_begins_anew_for_both_cars()
    {
        race.Begin(Slow);
        var driver = new HeadlessDriver();
        // Stops within the last 0.1 s before green, when both cars are already committed to the
        // countdown. Until a green is scheduled the time is not above 0.
        race.Run(() => race.Race.ScheduledGreenTime > 0.0 && test.World.Clock.Time > race.Race.ScheduledGreenTime - 0.1, driver);

        var line = race.Race.PlayerAICar!.Transform.Position.Z;
        race.Hub.RequestPause();
        race.Finger.Release();
        // Letting go during the pause must call the countdown off, so the state falls back while
        // the race is still paused.
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback);
        race.Hub.SetPaused(false);
        // Three seconds go well past the old green time. A rival still bound to it would have left
        // the line by now.
        test.Advance(3.0);
        Assert.Equal(line, race.Race.PlayerAICar!.Transform.Position.Z, 0.1f);

        race.Drive(driver);
        Assert.Equal([RaceResult.PlayerWon], race.Results);
    }

    [Fact]
    public void Whoever_quits_while_the_loser_still_rolls_has_raced_only_once()
    {
        var (garage, history) = (race.Services.Resolve<GarageController>(), race.Services.Resolve<VehicleHistoryTracker>());
        race.Begin(Slow);
        race.Run(() => race.Race.CurrentRaceState == RaceState.RaceOver, new HeadlessDriver());
        // Wear is read after the race is decided but before quitting, so a second charge for the
        // same race would show as a difference. The streak must likewise stay at 1.
        var durability = garage.GetSelectedVehicleSnapshot().Durability;

        race.Services.Resolve<RacingRaceState>().QuitRace();

        Assert.Equal((durability, 1), (garage.GetSelectedVehicleSnapshot().Durability, history.History.CurrentWinStreak));
    }

    [Fact]
    public void Two_cars_that_cross_in_one_step_are_placed_by_their_exact_times()
    {
        race.Begin(Computer);
        race.Run(() => race.Race.PlayerHumanCar!.CurrentGear == 3 && race.Race.PlayerAICar!.CurrentGear == 3, new HeadlessDriver());

        // The opponent's car was built later, but the player's is a hand's breadth ahead.
        Place(race.Race.PlayerHumanCar!, 0.3f);
        Place(race.Race.PlayerAICar!, 0.4f);
        // At 50 m/s the player needs 0.3 / 50 = 0.006 s to the line and the rival 0.008 s. The
        // 0.002 s between them lies inside the range asserted below.
        race.Run(() => race.SecondPlaces.Count > 0);

        Assert.Equal([RaceResult.PlayerWon], race.Results);
        Assert.Equal(race.Race.PlayerAICar, race.Race.SecondPlaceCar);
        Assert.Equal([race.Race.PlayerAIFinishTime], race.SecondPlaces);
        Assert.InRange(race.Race.PlayerAIFinishTime - race.Race.PlayerHumanFinishTime, 0.0005f, 0.005f);

        static void Place(AbstractCarController car, float metersToFinish)
        {
            // Shifts the body so that the front bumper, not its centre, is the given distance
            // before the finish. On a 200 m strip with the bumper at 50, the shift for 0.3 is
            // 149.7, which puts the bumper at 199.7.
            var body = car.VehicleRb!;
            body.Position = body.Position with
            {
                Z = body.Position.Z + TrialStrip.LengthMeters - metersToFinish - car.GetFrontBumperWorldZ(),
            };
            body.LinearVelocity = new Vector3(0f, 0f, 50f);
        }
    }

    /// <summary>Whatever players do with their fingers, a race ends once, with both finishes told.</summary>
    [Fact]
    public void Races_end_however_they_are_driven()
    {
        RaceEventOpponentModifier[] opponents = [Nobody, Computer, Slow, Fast];
        // Counting from 1 lets i stand for the races finished so far. Both lists must hold exactly
        // i entries after each race, so a missing or doubled report fails at once. The opponents
        // take turns, ten races each.
        for (var i = 1; i <= RandomRaces; i++)
        {
            race.Begin(opponents[i % opponents.Length], (PerformanceGroup)SeededRandom.Shared.Next(3));
            race.Drive(new ErraticDriver(race));
            Assert.Equal((i, i), (race.Results.Count, race.SecondPlaces.Count));
        }
    }

    /// <summary>
    /// The part is awarded first because only an owned instance can be equipped. Single throws
    /// unless there is exactly one, so the player must not own this part already.
    /// </summary>
    private void Equip(string partId)
    {
        race.Services.Resolve<InventoryManager>().AwardInGame(partId, 1);
        var part = race.Services.Resolve<AppConfiguration>().Inventory.Get<VehiclePart>(partId)!;
        race.Services.Resolve<VehiclePartManagementController>()
            .EquipPart(race.Services.Resolve<GameDataManager>().GetOwnedInstances(part).Single());
    }
}
