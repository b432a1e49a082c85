/*
 * Makes a bot's car finish a chosen number of seconds after green by replaying its planned run
 * faster or slower. Initialize has the car plan its motion to just behind the finish line and
 * gives it GetRaceTime as its clock. The countdown's tick 0 then sets the start of that clock and
 * lets the car move.
 */
using Engine.Bodies;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Opponents;

/// <summary>Scales the planned run of the car on its object, so that it finishes a set time after green.</summary>
public sealed class ScaledBotInputController : Component, IInjectOnLoad
{
    private const int GreenTick = 0;

    /// <summary>The plan ends behind the finish line, so that the car surely crosses it.</summary>
    private const float MetersBehindFinish = 0.1f;

    private TimedCarController car = null!;
    private RacingGameManager gameManager = null!;
    private TimeWarper warper = null!;
    /// <summary>
    /// Seconds of plan that pass per second of race. A plan of 8 s with a target of 10 s gives 0.8,
    /// so after 10 s the plan stands at 8 s, its end.
    /// </summary>
    private float planSecondsPerSecond;
    private double greenAt;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    /// <summary>
    /// The target must be above 0, as the plan's time is divided by it; OpponentSetup calls this
    /// only for such targets.
    /// </summary>
    public void Initialize(RacingGameManager gameManager, RacingGameComponents gameComponents, float targetElapsedSeconds)
    {
        car = GetComponent<TimedCarController>() ?? throw new InvalidOperationException($"'{Name}' has no car that runs to a time.");
        this.gameManager = gameManager;
        gameManager.CountdownTick += OnCountdownTick;
        car.CalculateMotionSegments(CalculateTrackLength(gameComponents.FinishLine), GetRaceTime);
        // TotalTime belongs to the plan, so it is read after the segments are calculated.
        planSecondsPerSecond = car.TotalTime / targetElapsedSeconds;
        var constants = (GameplayConfigurationConstants)ConstantsManager.Constants;
        warper = new TimeWarper(AppConfig.RaceTuningData, constants.TimedBot.TimeWarping, targetElapsedSeconds);
    }

    protected override void OnDestroyed()
    {
        // The manager may be destroyed before this component.
        if (gameManager.IsAlive())
            gameManager.CountdownTick -= OnCountdownTick;
    }

    private float CalculateTrackLength(Transform finishLine)
    {
        var line =
            finishLine.SceneObject.GetComponent<BoxCollider>()
            ?? throw new InvalidOperationException($"'{finishLine.SceneObject.Name}' has no box to finish at.");
        // Distance along Z from the front bumper to the point of the finish box nearest the world
        // origin. A box point at 402 and a bumper at 2 give 400.1.
        return line.ClosestPoint(Vector3.Zero).Z - car.GetFrontBumperWorldZ() + MetersBehindFinish;
    }

    private void OnCountdownTick(int tick)
    {
        if (tick != GreenTick)
            return;

        // Set before the car may move, since GetRaceTime counts from it.
        greenAt = Clock.Time;
        car.CanMove = true;
    }

    private float GetRaceTime(double now) => warper.WarpTime((float)(now - greenAt)) * planSecondsPerSecond;
}
