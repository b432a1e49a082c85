/*
 * Checks the history that a car keeps of its races: counts, best times, win streaks, results and
 * dates. HeadlessRace runs whole races by advancing the frames of the test world, and the
 * VehicleHistoryTracker resolved from its services records them. The tracker is initialized in the
 * constructor, before any race begins. The opponents are bots with fixed times, so the choice of
 * bot settles who wins.
 */
using Lattix.Saving.Serialization;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using Tests.Play;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Menu.Garage.Model;

public sealed class CarHistoryTests : IDisposable
{
    /// <summary>
    /// The headless driver finishes between these two times, so it beats the 14 second bot and
    /// loses to the 7 second one.
    /// </summary>
    private static readonly RaceEventOpponentModifier Slow = new() { Type = OpponentType.Bot, OpponentTime = 14f };
    private static readonly RaceEventOpponentModifier Fast = new() { Type = OpponentType.Bot, OpponentTime = 7f };

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly VehicleHistoryTracker tracker;

    public CarHistoryTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        tracker = race.Services.Resolve<VehicleHistoryTracker>();
        tracker.Initialize();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_car_remembers_how_it_was_raced()
    {
        race.Begin(Slow);
        race.Drive(new HeadlessDriver());

        var (history, car) = (tracker.History, race.Race.PlayerHumanCar!);
        Assert.Equal((1, 1), (history.TotalRacesStarted, history.TotalRacesFinished));
        // The total time includes the reaction time and the elapsed time does not, so the two
        // records differ by exactly that amount.
        Assert.Equal(race.Race.PlayerHumanFinishTime, history.BestTotalTime!.Value, 0.001f);
        Assert.Equal(race.Race.PlayerHumanFinishTime - car.ReactionTime, history.BestElapsedTime!.Value, 0.001f);
        Assert.Equal(1, history.ReactionTimes[VehicleHistoryData.GetReactionTimeBucketKey(car.ReactionTime)]);
        // A full run shifts once between neighbouring gears, so a car with five gears would count
        // four shifts.
        Assert.Equal(car.VehicleConfig.MaxGears - 1, history.Shifts.Values.Sum());
        Assert.InRange(history.BestShift!.Value, 0.9f, 1.1f);
        Assert.True(history.BestTopSpeed > 30f);
        Assert.False(new VehicleHistoryData().HasNontrivialData());

        // The history must come back from JSON without a difference; the validation log is the
        // failure message and tells which value differed.
        var stored = ReflectionSerializer.SerializeToJSON(history);
        Assert.False(
            ReflectionDeserializer.DeserializeFromJSON<VehicleHistoryData>(stored)!.DiffersFrom(history),
            ReflectionSerializable.ValidationLog
        );
    }

    /// <summary>
    /// Two wins, a loss and a win make a longest streak of 2 and a current one of 1. Quitting the
    /// fifth race counts it as started but not finished, and sets the current streak to 0.
    /// </summary>
    [Fact]
    public void Victories_in_a_row_end_with_a_loss_or_when_the_player_quits()
    {
        foreach (var opponent in new[] { Slow, Slow, Fast, Slow })
        {
            race.Begin(opponent);
            race.Drive(new HeadlessDriver());
        }

        Assert.Equal((2, 1), (tracker.History.LongestWinStreak, tracker.History.CurrentWinStreak));

        race.Begin(Slow);
        // Runs only until the race is under way, so that quitting happens in the middle of it.
        race.Run(() => race.Race.CurrentRaceState == PDLX.Gameplay.Race.RacingGameManager.RaceState.Racing, new HeadlessDriver());
        race.Hub.QuitRace();

        Assert.Equal((5, 4, 0), (tracker.History.TotalRacesStarted, tracker.History.TotalRacesFinished, tracker.History.CurrentWinStreak));
        Assert.Equal(
            [(RaceResult.PlayerWon, 3), (RaceResult.PlayerLost, 1), (RaceResult.PlayerQuit, 1)],
            tracker.History.RaceResults.Select(static result => (result.Key, result.Value))
        );
    }

    [Fact]
    public void Dates_from_a_wrong_clock_are_corrected()
    {
        var clock = new FakeTimeSource { Now = new DateTime(2030, 1, 1) };
        // A second tracker works on the same history through the garage model, but reads its time
        // from the fake clock.
        var corrector = new VehicleHistoryTracker(race.Hub, race.Services.Resolve<GarageModel>(), clock, NotificationCenter.DefaultCenter);
        var history = tracker.History;
        history.Acquired = DateTime.UnixEpoch;
        history.LastRaceStarted = new DateTime(2025, 12, 31);

        corrector.Initialize();

        // Both implausible dates become the clock's present time. A date that was never set stays
        // at its default, so the correction does not invent a first finish.
        Assert.Equal((clock.Now, clock.Now, default), (history.Acquired, history.LastRaceStarted, history.FirstRaceFinished));

        // A developer has put the game on the device's clock, and goes back to the time of the servers.
        (history.LastRaceStarted, clock.UsingDeviceTime) = (new DateTime(2025, 12, 31), true);
        corrector.Initialize();
        // While the device's clock is in use, a time from the server must leave the old date
        // alone.
        TellTime();
        Assert.Equal(2025, history.LastRaceStarted.Year);
        clock.UsingDeviceTime = false;
        TellTime();
        // The fake clock was set to 2030 and the server's time lies in 2031, so the year shows
        // which of them was written.
        Assert.Equal(2031, history.LastRaceStarted.Year);

        void TellTime()
        {
            var time = new DateTimeOffset(2031, 6, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
            TimeManager.Instance.SetReceivedTimestampFromServer(time, TimeManager.GetElapsedRealtime(), "server");
            test.AdvanceFrames(1);
        }
    }

    /// <summary>
    /// The key is the lower edge of the bucket in milliseconds, and the edge belongs to its bucket:
    /// 0.05 s gives 50, 0.049 s still 0. A negative time, from leaving too early, also counts under
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(-0.2f, 0)]
    [InlineData(0.049f, 0)]
    [InlineData(0.05f, 50)]
    [InlineData(0.3f, 100)]
    [InlineData(1.7f, 1000)]
    public void Reaction_times_are_counted_by_how_good_they_are(float seconds, int expected) =>
        Assert.Equal(expected, VehicleHistoryData.GetReactionTimeBucketKey(seconds));
}
