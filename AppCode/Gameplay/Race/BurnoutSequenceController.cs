/*
 * Runs the burnout while the race is in BeforeStart, and ends it on any other state or on the
 * cutscene's final camera signal. Initialize subscribes to both sources, and LateUpdate moves the
 * car forward while IsActive is set. Begin and End do nothing when the burnout is already in the
 * wanted state, so BurnoutStarted and BurnoutEnded alternate. Both put the car back on startLine,
 * which the first LateUpdate reads again before any creeping has shifted it.
 */
using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Race;

/// <summary>Spins the tyres warm during the intro: the car creeps forward in its own smoke, and stands on the line again when it is over.</summary>
public sealed class BurnoutSequenceController : Component, IInjectOnLoad
{
    private const string FinalCameraStartedSignalName = "FinalCameraStarted";

    private AbstractCarController car = null!;
    private RacingGameManager raceManager = null!;
    private Vector3 startLine;
    private bool knowsStartLine;

    public event Action? BurnoutStarted;

    public event Action? BurnoutEnded;

    public bool IsActive { get; private set; }

    /// <param name="carController">Stands on the same object.</param>
    public void Initialize(AbstractCarController carController, RacingGameManager gameManager)
    {
        car = carController;
        raceManager = gameManager;
        startLine = Transform.Position;
        raceManager.RaceStateChanged += OnRaceStateChanged;
        raceManager.RacingComponents.CutsceneSignalReceiver.SignalReceived += OnSignal;
        // The manager may already be in BeforeStart, and then no event would announce it.
        OnRaceStateChanged(raceManager.CurrentRaceState);
    }

    protected override void LateUpdate()
    {
        if (!knowsStartLine)
        {
            // The car may have been moved after Initialize.
            knowsStartLine = true;
            startLine = Transform.Position;
            OnRaceStateChanged(raceManager.CurrentRaceState);
        }

        if (IsActive)
            Creep();
    }

    protected override void OnDestroyed()
    {
        raceManager.RaceStateChanged -= OnRaceStateChanged;
        raceManager.RacingComponents.CutsceneSignalReceiver.SignalReceived -= OnSignal;
    }

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        if (state == RacingGameManager.RaceState.BeforeStart)
            Begin();
        else
            End();
    }

    private void OnSignal(string signalName)
    {
        if (signalName == FinalCameraStartedSignalName)
            End();
    }

    private void Begin()
    {
        if (IsActive)
            return;

        IsActive = true;
        Place(startLine);
        car.VFXController.SetBurnoutSmokeActive(true);
        car.SetFrontSkidmarksEmitting(false);
        BurnoutStarted?.Invoke();
    }

    private void End()
    {
        if (!IsActive)
            return;

        IsActive = false;
        Place(startLine);
        car.VFXController.SetBurnoutSmokeActive(false);
        car.PauseSkidmarksUntilLaunch();
        BurnoutEnded?.Invoke();
    }

    private void Creep()
    {
        if (car.AbstractVehicleComponents.VehicleTireAnimator is not { } tires)
            return;

        // A negative speed counts as 0. At 0.5 m/s and a frame of 0.02 s the car moves 0.01 m,
        // along the Z axis whichever way it faces.
        var way = Math.Max(0f, car.VehicleConfig.BurnoutForwardSpeedMetersPerSecond) * Clock.DeltaTime;
        Place(Transform.Position + (way * Vector3.UnitZ));
        // The spin is converted from degrees to metres of tyre travel: 720 degrees per second over
        // 0.02 s are 14.4 degrees, which at 180 degrees per metre make 0.08 m. A ratio of 0 gives
        // no spin, as it cannot be divided by.
        var wheelspin =
            tires.TireRotationDegreesPerMeter > 0f
                ? car.VehicleConfig.BurnoutRearWheelspinDegPerSec * Clock.DeltaTime / tires.TireRotationDegreesPerMeter
                : 0f;
        tires.UpdateTireRotation(way, wheelspin, 0f);
    }

    private void Place(Vector3 position)
    {
        Transform.Position = position;
        if (car.VehicleRb is not { } body)
            return;

        body.Position = position;
        // A body moved by physics would otherwise carry its old velocity away from the new
        // position.
        if (!body.IsKinematic)
            body.LinearVelocity = body.AngularVelocity = Vector3.Zero;
    }
}
