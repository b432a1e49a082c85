/*
 * Keeps a continuous vibration running and sets its amplitude each frame from the revs before the
 * launch and from the engine speed after it. A launch or a change of pause cancels the vibration
 * and starts it anew where needed. Two independent pauses, of the application and of the race,
 * each silence it. Once the race is finished the component destroys itself, which also stops the
 * vibration and drops the subscriptions.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Util.Device;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Services;

namespace PDLX.Gameplay.Haptics;

/// <summary>Vibrates the device with the player's engine, until the finish.</summary>
public sealed class RacingVibration : Component, IInjectOnLoad
{
    private const long PulseMs = 15;
    private const long BreakMs = 10;

    // Amplitudes from 1 to 255; greater values are clamped.
    private const int RestAmplitude = 40;
    private const int WaitingAmplitude = 100;
    private const float RevRange = 200f;
    private const float DriveRange = 180f;

    private PlayerCarController car = null!;
    private bool isApplicationPaused;
    private bool isRacePaused;

    [InjectedProperty]
    private IVibrationController VibrationController { get; set; } = null!;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService RaceControlService { get; set; } = null!;

    private float Scale => ((GameplayConfigurationConstants)ConstantsManager.Constants).VibrationScale;

    private bool IsPaused => isApplicationPaused || isRacePaused;

    /// <summary>
    /// Scales by the product of the named multipliers: 100 with a product of 0.5 gives 50. The
    /// result is not clamped here.
    /// </summary>
    public static int ApplyVibrationMultipliers(int amplitude) => Round(RacingVibrationMultipliers.CombinedMultiplier * amplitude);

    public void Initialize(PlayerCarController playerCarController)
    {
        car = playerCarController;
        car.Launched += OnLaunched;
        RaceControlService.RacePauseChange += OnRacePauseChange;
    }

    protected override void Update()
    {
        if (IsPaused)
        {
            // Stops a vibration that was started elsewhere during the pause.
            if (VibrationController.IsVibrating)
                VibrationController.Cancel();
            return;
        }

        if (car.HasFinishedRace)
        {
            Destroy();
            return;
        }

        // Only a waiting car is restarted here; for a moving one OnLaunched or the end of a pause
        // has begun the vibration.
        if (!car.CanMove && !VibrationController.IsVibrating)
            Begin(WaitingAmplitude);
        VibrationController.UpdateContinuousAmplitude(ApplyVibrationMultipliers(car.CanMove ? DriveAmplitude() : RevAmplitude()));
    }

    protected override void OnPaused(bool isPaused)
    {
        isApplicationPaused = isPaused;
        OnPauseChanged();
    }

    protected override void OnDestroyed()
    {
        VibrationController.Cancel();
        car.Launched -= OnLaunched;
        RaceControlService.RacePauseChange -= OnRacePauseChange;
    }

    private static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);

    /// <summary>
    /// Runs from 40 to 220: a scaled engine speed of 0.5 gives 40 + 90 = 130.
    /// </summary>
    private int DriveAmplitude() =>
        Round(RestAmplitude + (DriveRange * Math.Clamp(car.VehicleConfig.GetNormalizedRpm(car.CurrentRPM) * Scale, 0f, 1f)));

    /// <summary>
    /// Revving starts at 100 and adds up to 200, so a scaled amount of 0.5 gives 200 and anything
    /// above 0.775 exceeds 255. Without revs only the scaled rest amplitude remains.
    /// </summary>
    private int RevAmplitude() =>
        car.RevAmount > 0f
            ? Round(WaitingAmplitude + (RevRange * Math.Clamp(car.RevAmount * Scale, 0f, 1f)))
            : Round(RestAmplitude * Scale);

    private void Begin(int amplitude) => VibrationController.StartContinuous(PulseMs, BreakMs, ApplyVibrationMultipliers(amplitude));

    private void OnLaunched(LaunchData launch)
    {
        VibrationController.Cancel();
        Begin(RestAmplitude);
    }

    private void OnRacePauseChange(bool isPaused)
    {
        isRacePaused = isPaused;
        OnPauseChanged();
    }

    private void OnPauseChanged()
    {
        // Cancelled on resuming as well, so the vibration starts afresh. If one pause ends while
        // the other holds, it stays silent.
        VibrationController.Cancel();
        if (IsPaused)
            return;

        Begin(RestAmplitude);
        // Sets the fitting amplitude at once instead of resting until the next frame, and ends the
        // component if the race is already over.
        Update();
    }
}
