/*
 * Plays races without a display and checks what the player reads and can press: grades, calls to
 * shift, the race clock, repairs, the pause menu and the first lesson. A test calls Begin, or
 * StartSetup where loading must not finish, then lets DriveUntil move the race on with the shared
 * driver until a condition holds. It presses buttons and reads texts through the UiDriver.
 * Settings of the car can be changed only after Begin has created it, whereas the licence data for
 * the lesson has to be in place before.
 */
using System.Globalization;
using Engine.Assets;
using Engine.Input;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Services;
using Tests.Play;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Gameplay.Hud;

/// <summary>Races, and reads what the display says.</summary>
public sealed class RacingGameUITests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly UiDriver ui;
    private readonly HeadlessDriver driver = new();

    /// <summary>
    /// The race gets a callback that advances the world by one frame, so race, interface and clock
    /// move in step.
    /// </summary>
    public RacingGameUITests() => (race, ui) = (new HeadlessRace(test.World, () => test.AdvanceFrames(1)), new UiDriver(test));

    /// <summary>
    /// Looked up anew at each use, so it follows the loaded scenes. It can be used only while one
    /// of them holds the display.
    /// </summary>
    private RacingGameUI Display => test.World.Scenes.Find<RacingGameUI>()!;

    private FrameClock Clock => test.World.Clock;

    public void Dispose() => test.Dispose();

    /// <summary>
    /// The pull decides the grade: 0.278 is perfect, and the grades fall off through 0.25 and 0.235
    /// until 0.15 is too low; 0.4 is too high. The last row has a perfect pull but lets go 0.8 s
    /// before green, and the red light takes precedence over the grade.
    /// </summary>
    [Theory]
    [InlineData(0.278f, "Perfect!")]
    [InlineData(0.25f, "Great!")]
    [InlineData(0.235f, "Good!")]
    [InlineData(0.15f, "Too Low!")]
    [InlineData(0.4f, "Too High!")]
    [InlineData(0.278f, "Red Light!", -0.8)]
    public void After_the_launch_the_player_reads_his_reaction_and_his_grade(float pull, string grade, double reaction = 0.15)
    {
        Begin();
        // Without this permission the row with the early release could not end in a red light.
        race.Race.PlayerHumanCar!.VehicleConfig.AllowRedLighting = true;
        (driver.Pull, driver.Reaction) = (pull, reaction);

        // The reaction time appears once the launch has been judged, so the grade can be read from
        // then on.
        DriveUntil(() => ui.Shows("RT: "));

        Assert.True(ui.Shows(grade));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_wrench_repairs_before_the_launch_or_says_what_is_missing(int wrenches)
    {
        var (durability, wallet) = (
            race.Services.Resolve<DurabilityController>(),
            race.Services.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Wrenches)
        );
        // Spends the surplus, which leaves exactly as many wrenches as the row asks for.
        wallet.Spend(wallet.Balance - wrenches, null);
        Begin();
        var car = race.Services.Resolve<GarageController>().GetSelectedVehicleData();
        durability.SetDurability(car, car.MaxDurability - 20);
        // Nobody drives here, so the race stays in the stage before the launch, where the repair
        // is offered.
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback);
        test.Advance(0.5);

        ui.Press(test.World.Scenes.Find<DurabilityWidget>()!.WrenchButton!);
        test.Advance(0.3);

        // The balance is 0 in both rows: one wrench was spent, or there was none. What differs is
        // whether the car is still worn, and in that case the display has to name the missing
        // wrenches.
        Assert.Equal((0, wrenches == 0), (wallet.Balance, durability.IsWorn(car)));
        Assert.Equal(wrenches == 0, ui.Shows("Wrenches"));
    }

    [Fact]
    public void The_shift_is_called_and_then_graded()
    {
        Begin();

        DriveUntil(() => ui.Shows("Shift to 2!"));
        // The call goes away when the driver shifts, so the grade of that shift is on display
        // right after it.
        DriveUntil(() => !ui.Shows("Shift to 2!"));

        Assert.True(ui.Shows("Perfect!"));
    }

    [Fact]
    public void The_call_to_shift_and_its_light_end_at_the_finish_line()
    {
        // A driver who ignores the call keeps it on display, so that only the finish line can take
        // it away.
        var neverShifts = new HeadlessDriver { Shifts = static _ => false };
        Begin();
        race.Run(() => ui.Shows("Shift to 2!"), neverShifts);

        race.Run(() => race.Race.PlayerHumanCar!.HasFinishedRace, neverShifts);
        Assert.False(ui.Shows("Shift to 2!"));

        race.Run(() => race.Race.CurrentRaceState == RaceState.RaceOver);
        test.AdvanceFrames(1);
        Assert.All(Display.EngineSpeed.Glow, static glow => Assert.Equal(Color.Black, glow.Color));
    }

    /// <summary>
    /// There are two ways to fail: a good pull that is released 5 s after green, and a prompt
    /// release with hardly any pull. Both lead to the same reminder.
    /// </summary>
    [Theory]
    [InlineData("slept through green", 0.278f, 5.0)]
    [InlineData("hardly revved up", 0.05f, 0.1)]
    public void After_a_false_start_the_player_reads_how_to_do_it_and_starts_anew(string reason, float pull, double reaction)
    {
        Begin();
        (driver.Pull, driver.Reaction) = (pull, reaction);
        DriveUntil(() => ui.Shows("False Start"));
        // The driver may still hold the handle when the condition stops him, so the finger is
        // lifted before the next attempt.
        race.Finger.Release();
        test.Advance(0.5);
        Assert.True(Display.TutorialsUI.FalseStartReminder is { IsActiveAndEnabled: true, Group.Alpha: 1f }, $"Nobody helps who {reason}.");

        (driver.Pull, driver.Reaction) = (0.278f, 0.1);
        // The next attempt has to begin with a new touch, so the frames run without a driver until
        // the device reports the pointer as released.
        race.Run(() => test.World.Devices.Pointer is { IsPressed: false });
        DriveUntil(() => ui.Shows("RT: "));
    }

    [Fact]
    public void A_repair_after_a_false_start_makes_the_next_run_faster()
    {
        Begin();
        var car = race.Services.Resolve<GarageController>().GetSelectedVehicleData();
        race.Services.Resolve<DurabilityController>().SetDurability(car, 10f);
        // So weak a pull makes a false start certain, which brings the player back to the stage
        // where he can repair.
        driver.Pull = 0.05f;
        DriveUntil(() => ui.Shows("False Start"));
        race.Finger.Release();
        test.Advance(0.5);
        // Read before the repair, while the power still reflects a durability of 10.
        var worn = race.Race.PlayerHumanCar!.RaceStats.CurrentStats.Power;

        ui.Press(Display.PreLaunchDurability.WrenchButton!);
        test.Advance(0.3);

        Assert.True(race.Race.PlayerHumanCar.RaceStats.CurrentStats.Power > worn);
    }

    [Fact]
    public void The_clock_runs_from_green_and_ends_with_the_result()
    {
        Begin();
        DriveUntil(() => race.Race.CurrentRaceState == RaceState.Racing);
        DriveUntil(() => Clock.Time > race.Race.RaceStartTime + 2.0);
        // The clock is compared to the millisecond, so its text must have been written in the same
        // frame as the time read here. It has no spacing tags, unlike the result of
        // FormatRaceTime.
        Assert.Equal($"{Clock.Time - race.Race.RaceStartTime:N3}s", Display.RaceClock.TimerText.Text);

        DriveUntil(() => race.IsOver);
        // After the finish the text is the player's finish time and no longer follows the running
        // clock.
        Assert.Equal($"{race.Race.PlayerHumanFinishTime:N3}s", Display.RaceClock.TimerText.Text);
        Assert.False(Display.HUD.IsActive);
    }

    /// <summary>
    /// The whole and the fractional digits are wrapped separately, and the decimal separator of the
    /// culture stands between them at its own width. There are always three decimals: 1234.5 gives
    /// 500 and 5.1234 gives 123.
    /// </summary>
    [Theory]
    [InlineData("en-US", 1234.5f, "<mspace=0.6em>1,234</mspace>.<mspace=0.6em>500s")]
    [InlineData("de-DE", 5.1234f, "<mspace=0.6em>5</mspace>,<mspace=0.6em>123s")]
    public void Times_are_written_as_the_player_writes_them(string culture, float seconds, string expected)
    {
        // Restored in the finally block even if the assertion fails, so that the culture does not
        // leak into other tests on this thread.
        var before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new CultureInfo(culture);
            Assert.Equal(expected, RacingGameUI.FormatRaceTime(seconds));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Whoever_has_waited_long_enough_for_the_cars_can_stop()
    {
        // This task never completes, so the car stays unloaded and the set-up waits until somebody
        // cancels it.
        test.World.Content.Register("Cars/Bare", static () => new TaskCompletionSource<ObjectTemplate>().Task);
        race.StartSetup(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent });
        test.AdvanceFrames(2);
        Assert.False(ui.Shows("Stop waiting"));

        ui.PressAt(race.Finger.ScreenSize / 3f);
        ui.Press("Stop waiting");
        var messages = race.Services.Resolve<MessageQueueManager>().GameMessages;
        // No is the answer that gives up waiting; the set-up then ends with the result Canceled.
        messages.MessageDismissed(messages.GetMessageAt(0)!.Message, DialogResult.No);
        test.AdvanceFrames(2);

        Assert.Contains(
            test.LogLines,
            static line => line.Text.Contains("race setup failed with result: Canceled", StringComparison.Ordinal)
        );
    }

    // Pause

    [Fact]
    public void The_race_stands_still_behind_the_pause_menu_and_goes_on_after_it()
    {
        Begin();
        // Waits for a moment when the driver is not touching the screen, so that his touch cannot
        // interfere with the press on the pause button.
        DriveUntil(() => race.Race.PlayerHumanCar!.CurrentGear == 2 && test.World.Devices.Pointer is { IsPressed: false });
        var place = race.Race.PlayerHumanCar!.Transform.Position;

        ui.Press("Pause");
        test.Advance(1.0);
        Assert.Equal((0.0, true), (Clock.TimeScale, ui.Shows("Paused")));
        // The car may roll a little before the pause takes hold, hence a tolerance and not the
        // exact place.
        Assert.True(Vector3.Distance(place, race.Race.PlayerHumanCar.Transform.Position) < 5f);

        ui.Press("Resume");
        Assert.Equal((1.0, false), (Clock.TimeScale, ui.Shows("Paused")));
    }

    [Fact]
    public void Back_leaves_the_pause_menu_and_the_next_press_pauses_again()
    {
        Begin();
        DriveUntil(() => race.Race.CurrentRaceState == RaceState.Racing);
        // The second round shows that closing the menu with the key leaves the pause button in
        // working order.
        for (var i = 0; i < 2; i++)
        {
            ui.Press("Pause");
            Assert.True(ui.Shows("Paused"));

            ui.PressKey(Key.Escape);
            Assert.False(ui.Shows("Paused"));
        }
    }

    /// <summary>
    /// A negative number selects the staging phase, any other number is the time spent in
    /// LaunchReady. So -1.0 pauses 0.1 s into staging, because of the lower limit of 0.1, and 2.3
    /// pauses 2.3 s into LaunchReady.
    /// </summary>
    [Theory]
    [InlineData("while the cars stage", -1.0)]
    [InlineData("before the lights run", 0.1)]
    [InlineData("just before green", 2.3)]
    public void Who_lets_go_of_the_handle_to_reach_the_pause_menu_starts_anew(string moment, double countedSeconds)
    {
        Begin();
        race.Race.PlayerHumanCar!.VehicleConfig.AllowRedLighting = true;
        (race.Constants.MinTimeBeforeStart, race.Constants.MaxTimeBeforeStart) = (1f, 1f);
        // With equal limits the wait before the start is no longer random, so the counted seconds
        // hit the same moment in each run.
        var falseStarts = 0;
        race.Race.PlayerFalseStart += () => falseStarts++;
        DriveUntil(() => race.Race.CurrentRaceState == (countedSeconds < 0.0 ? RaceState.LaunchStaging : RaceState.LaunchReady));
        test.Advance(Math.Max(0.1, countedSeconds));

        race.Hub.RequestPause();
        // Letting go and touching again is what a finger does on its way from the handle to the
        // menu. With red lights allowed, this release would otherwise count as a launch.
        race.Finger.Release();
        race.Finger.Touch();
        test.Advance(0.2);
        ui.Press("Resume");
        // Long enough for a launch sequence that wrongly went on to reach green and report a false
        // start.
        test.Advance(5.0);

        Assert.Equal((RaceState.PreLaunchPullback, 0), (race.Race.CurrentRaceState, falseStarts));
        Assert.All(Display.EngineSpeed.Glow, static glow => Assert.Equal(Color.Black, glow.Color));
        DriveUntil(() => ui.Shows("RT: "));
        Assert.True(ui.Shows("Perfect!"), $"Paused {moment}.");
    }

    [Theory]
    [InlineData(RaceState.LaunchReady)]
    [InlineData(RaceState.Racing)]
    public void Who_minimises_the_window_finds_the_race_paused(RaceState state)
    {
        Begin();
        DriveUntil(() => race.Race.CurrentRaceState == state);
        race.Finger.Release();

        // The finger was lifted beforehand and comes back while the world is paused, so the game
        // has to cope with a touch that began in between. The menu must be open once the window
        // returns.
        test.World.SetPaused(true);
        race.Finger.Touch();
        test.World.SetPaused(false);
        test.AdvanceFrames(1);
        Assert.Equal((0.0, true), (Clock.TimeScale, ui.Shows("Paused")));

        ui.Press("Resume");
        DriveUntil(() => race.IsOver);
        // Exactly one result is expected, so the interruption may neither lose the race nor report
        // it twice.
        Assert.Equal([RaceResult.PlayerWon], race.Results);
    }

    [Fact]
    public void A_press_beside_the_pause_menu_does_not_shift()
    {
        Begin();
        DriveUntil(() => race.Race.CurrentRaceState == RaceState.Racing);
        race.Finger.Release();
        // Waits without a driver until a shift is due, since that is when a stray press would do
        // the most harm.
        race.Run(() => race.Race.PlayerHumanCar!.ShouldShift);
        race.Services.Resolve<RaceControlService>().SetPaused(true);

        race.Finger.Press(race.Finger.ScreenSize * new Vector2(0.1f, 0.5f));
        // Goes on until a frame is reached with the finger down, so the press has really arrived
        // before the gear is checked.
        race.Run(() => race.Finger.IsPressed && Clock.FrameCount % 5 == 0);

        Assert.Equal(1, race.Race.PlayerHumanCar!.CurrentGear);
    }

    // Lessons

    [Fact]
    public void The_first_shift_is_taught_in_slow_motion_and_cannot_fail()
    {
        var shift = (ShiftData?)null;
        // The lesson is for players without completed events, so this has to be set before the
        // race begins.
        race.Services.Resolve<PDLX.SaveData.GameData>().License.CompletedEventCount = 0;
        Begin();
        DriveUntil(() => race.Race.CurrentRaceState == RaceState.LaunchReady);
        Assert.True(ui.Shows("Let go at green"));

        DriveUntil(() => race.Race.PlayerHumanCar!.ShouldShift);
        race.Services.Resolve<RaceControlService>().PlayerShifted += data => shift = data;
        // The condition is met from the outset, so each call ends as early as Run permits. The
        // driver gets 35 short turns, and none of them may result in a shift.
        for (var frames = 0; frames < 35; frames++)
            DriveUntil(() => true);
        Assert.Null(shift);

        test.Advance(0.5);
        // By now slow motion has come to a full stop, and the race waits for the player. That is
        // why the shift cannot come too late and is graded as perfect.
        Assert.Equal(0.0, Clock.TimeScale);
        DriveUntil(() => shift is not null);
        Assert.Equal(QTEResult.Perfect, shift!.Quality);

        test.Advance(0.5);
        Assert.Equal(1.0, Clock.TimeScale);
    }

    private void Begin() => race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 12f });

    /// <summary>
    /// Uses the shared driver, so a change to his Pull or Reaction applies from the next call on.
    /// </summary>
    private void DriveUntil(Func<bool> isMet) => race.Run(isMet, driver);
}
