using Engine.Bodies;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Effects;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// What all cars of a race have in common, whoever moves them: gears and engine speed, shakes and wheelies, splits and the
/// finish. The strip runs along z; each car is a child of its lane.
/// </summary>
public abstract class AbstractCarController : Component, IInjectOnLoad
{
    /// <summary>With the time of the crossing on the clock of the fixed steps, exact within the step.</summary>
    public event Action<AbstractCarController, double>? FinishedRace;

    public event Action<bool>? CanMoveChanged;

    public event Action<int>? GearChanged;

    public enum ShakeType
    {
        Launch = 0,
        Shift = 1,
    }

    public AbstractVehicleComponents AbstractVehicleComponents { get; private set; } = null!;

    public Body? VehicleRb => AbstractVehicleComponents.VehicleRb;

    public VehicleVFXController VFXController { get; private set; } = null!;

    public VehicleSelectionData VehicleSelection { get; private set; } = null!;

    public VehicleConfigurationData VehicleConfig => VehicleSelection.VehicleBody!.VehicleConfiguration!;

    public VehicleRaceStatsContext RaceStats { get; private set; } = null!;

    public EngineRpmHandler? EngineRpm { get; private set; }

    public float CurrentRPM => EngineRpm?.CurrentRpm ?? 0f;

    /// <summary>0 before the launch and after a stop.</summary>
    public int CurrentGear { get; private set; }

    public bool CanMove { get; private set; }

    /// <summary>The race manager sets it while the car may launch.</summary>
    public bool IsInStartQTE { get; set; }

    public bool HasFinishedRace { get; private set; }

    public RaceStripSplitRecorder StripSplits { get; } = new();

    public float FinalSpeedMetersPerSecond { get; private set; }

    public bool HasStagingBeamDistanceOrigin { get; private set; }

    /// <summary>Seconds from green until the car left the staging beam; negative when it left early.</summary>
    public abstract float ReactionTime { get; }

    /// <summary>Metres per second.</summary>
    public abstract float TopSpeed { get; }

    /// <summary>How far the driver revs up before the launch, 0 to 1.</summary>
    public virtual float NormalizedRevInput => 0f;

    /// <summary>Takes the reaction time that the race manager has measured.</summary>
    public virtual void RecordStagingBeamCrossForSlip(float reactionTimeSeconds)
    {
    }

    /// <summary>The car rolls out: it has finished, or the start was false.</summary>
    public virtual void StopVehicle() => throw new NotImplementedException();

    /// <summary>Puts the car back on the line after <see cref="StopVehicle"/>.</summary>
    public virtual void FalseStart(Vector3 position) => throw new NotImplementedException();

    public virtual void Disqualified() => throw new NotImplementedException();

    /// <summary>The staging beam's distance counts from here.</summary>
    public void CaptureStagingBeamDistanceOrigin() => throw new NotImplementedException();

    public float StagingBeamForwardDistanceFromOrigin() => throw new NotImplementedException();

    public float GetFrontBumperWorldZ() => throw new NotImplementedException();

    public void SetFrontSkidmarksEmitting(bool emitting) => throw new NotImplementedException();

    public void SetBackSkidmarksEmitting(bool emitting) => throw new NotImplementedException();

    public void SetSkidmarksEmitting(bool emitting) => throw new NotImplementedException();

    /// <summary>The tyres draw again once the car has left its place.</summary>
    public void PauseSkidmarksUntilLaunch() => throw new NotImplementedException();

    public void ClearSkidmarks() => throw new NotImplementedException();
}
