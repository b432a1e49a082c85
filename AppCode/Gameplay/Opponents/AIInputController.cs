/*
 * Drives a PlayerCarController by chance instead of by touch. Initialize must run before the first
 * Update, as it supplies the car and the race manager. During the start, Update plans one launch,
 * waits for its moment and performs it; once the car can move, it plans one shift per gear and
 * performs it when the engine gets there. Plans are kept in fields between frames so that the dice
 * are rolled once per decision, not once per frame.
 */
using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Opponents;

/// <summary>A computer driver, which launches and shifts as well as a player of some skill.</summary>
public sealed class AIInputController : Component, IInjectOnLoad
{
    /// <summary>How far above the good window a late shift comes, in revolutions per minute.</summary>
    private static readonly (float From, float To) LateShiftRpm = (5f, 250f);

    private PlayerCarController car = null!;
    private RacingGameManager gameManager = null!;
    /// <summary>
    /// Null while no launch is planned.
    /// </summary>
    private PlannedLaunch? launch;

    /// <summary>The engine speed to shift at, and the gear that it was planned in.</summary>
    private (int Gear, float Rpm)? shift;

    public float PerfectLaunchChance { get; set; } = 0.8f;

    /// <summary>
    /// Stacks on the perfect chance: a roll below 0.8 is perfect, below 0.95 good, and the
    /// remaining 5 percent are late.
    /// </summary>
    public float GoodLaunchChance { get; set; } = 0.15f;

    // The longest delays after green in seconds. A worse launch adds its own delay to those of the better ones.

    public float PerfectLaunchMaxDelay { get; set; } = 0.025f;

    public float GoodLaunchMaxDelay { get; set; } = 0.025f;

    /// <summary>
    /// With the two delays before it, the latest launch comes 0.175 seconds after planning.
    /// </summary>
    public float BadLaunchMaxDelay { get; set; } = 0.125f;

    /// <summary>The share of good launches above the perfect engine speed; the others are below it.</summary>
    public float OverRevChance { get; set; } = 0.2f;

    public float PerfectAIShiftChance { get; set; } = 0.6f;

    /// <summary>
    /// Stacks in the same way, which leaves 10 percent of shifts outside the good window.
    /// </summary>
    public float GoodAIShiftChance { get; set; } = 0.3f;

    private VehicleConfigurationData Config => car.VehicleConfig;

    public void Initialize(RacingGameManager racingGameManager)
    {
        car = GetComponent<PlayerCarController>() ?? throw new InvalidOperationException($"'{Name}' has no car to drive.");
        gameManager = racingGameManager;
    }

    protected override void Update()
    {
        if (gameManager.CurrentRaceState == RacingGameManager.RaceState.RaceOver)
            return;

        // Leaving the start drops an unused plan, so that its old time can't trigger a later
        // launch.
        if (car.IsInStartQTE)
            HandleStartQTE();
        else
            launch = null;
        if (car.CanMove)
            HandleShifting();
    }

    private void HandleStartQTE()
    {
        launch ??= PlanLaunch();
        if (Clock.Time < launch.PressAt)
            return;

        var window = Config.BuildLaunchRpmWindow(car.RaceStats.CurrentStats);
        // The quality is already decided; this picks engine speeds that fit it. Good launches roll
        // again for the side of the perfect window, and late ones rev beyond the good window.
        var (from, to) = launch.Quality switch
        {
            QTEResult.Perfect => (window.PerfectWindowStart, window.PerfectWindowEnd),
            QTEResult.Good when Chance() > OverRevChance => (window.GoodWindowStart, window.PerfectWindowStart),
            QTEResult.Good => (window.PerfectWindowEnd, window.GoodWindowEnd),
            _ => (window.GoodWindowEnd, Config.MaximumStartRPM),
        };
        var angle = launch.Quality == QTEResult.Perfect ? QTEResult.Perfect : QTEResult.Good;
        car.PerformLaunch(
            new LaunchData(launch.Quality, window, Between(from, to), angle, launch.AngleAccuracy, angleValue: 0f, fishtailMultiplier: 0f)
        );
        launch = null;
    }

    private PlannedLaunch PlanLaunch()
    {
        // Skill picks the quality and delay the moment within its span. With 0.9 and 0.5 the
        // launch is good and comes 0.025 + 0.0125 = 0.0375 seconds from now.
        var (skill, delay, now) = (Chance(), Chance(), Clock.Time);
        if (skill < PerfectLaunchChance)
            return new PlannedLaunch(now + (delay * PerfectLaunchMaxDelay), QTEResult.Perfect, 1f);

        now += PerfectLaunchMaxDelay;
        // The product of two rolls averages a quarter, so good launches mostly get a low angle
        // accuracy.
        return skill < PerfectLaunchChance + GoodLaunchChance
            ? new PlannedLaunch(now + (delay * GoodLaunchMaxDelay), QTEResult.Good, Chance() * Chance())
            : new PlannedLaunch(now + GoodLaunchMaxDelay + (delay * BadLaunchMaxDelay), QTEResult.Late, 0f);
    }

    private void HandleShifting()
    {
        // Also true when no shift is planned, since a missing gear equals no number.
        if (shift?.Gear != car.CurrentGear)
            shift = (car.CurrentGear, PlanShiftTargetForCurrentGear());
        if (!car.ShouldShift || car.CurrentRPM < shift.Value.Rpm)
            return;

        car.PerformShift();
        shift = null;
    }

    private float PlanShiftTargetForCurrentGear()
    {
        var prompt = Config.GetGearBehavior(car.CurrentGear).ShiftPromptRPM;
        var difficulty = Config.GetQTEDifficulty(car.RaceStats);
        // Halved because the widths are centred on the prompt.
        var (window, good, perfect) = (difficulty.Window / 2f, difficulty.GoodWindow / 2f, difficulty.PerfectWindow / 2f);
        var (skill, isEarly) = (Chance(), Chance() < 0.5f);
        // With half widths of 300, 200 and 50, a perfect shift lands within 50 of the prompt, a
        // good one 51 to 200 to either side, an early one 201 to 300 below and a late one 205 to
        // 450 above. Math.Min keeps each range in order when two windows are almost equal.
        var target =
            skill < PerfectAIShiftChance ? Between(-perfect, perfect)
            : skill < PerfectAIShiftChance + GoodAIShiftChance ? (isEarly ? -1f : 1f) * Between(Math.Min(good, perfect + 1f), good)
            : isEarly ? -Between(Math.Min(window, good + 1f), window)
            : good + Between(LateShiftRpm.From, LateShiftRpm.To);
        // No shift is planned earlier than the start of the whole window.
        return prompt + Math.Max(target, -window);
    }

    private static float Chance() => SeededRandom.Shared.NextSingle();

    private static float Between(float from, float to) => float.Lerp(from, to, Chance());

    private sealed record PlannedLaunch(double PressAt, QTEResult Quality, float AngleAccuracy);
}
