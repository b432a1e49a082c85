using Engine.Assets;
using Lattix.Util.VKS;
using PDLX.Gameplay.Sounds;
using PDLX.Gameplay.Timing;
using PDLX.RaceEvents;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// How the cars of one class drive, launch, shift, shake and sound. The numbers here are those of a class that has not been
/// tuned yet; the game's classes have their own. All are shared, so nobody changes them during play.
/// </summary>
public sealed class VehicleConfigurationData : DataAsset
{
    /// <summary>Kilograms per cubic metre.</summary>
    public const float AirDensity = 1.225f;

    public PerformanceGroup PerformanceGroup { get; set; }

    // The engine

    public float MinIdleRPM { get; set; } = 800f;

    public float MaxEngineRPM { get; set; } = 7000f;

    /// <summary>How far the engine speed can go beyond its maximum.</summary>
    public float RevLimiterLagRPM { get; set; } = 300f;

    public float RpmJitterAmount { get; set; } = 50f;

    public float LimiterShakeIntensity { get; set; } = 0.5f;

    // Gears

    public int MaxGears { get; set; } = 5;

    /// <summary>How the car drives in each gear, the first gear first.</summary>
    public List<GearBehavior> GearBehaviors { get; set; } =
    [
        new()
        {
            Acceleration = 8f,
            MaxSpeed = 30f,
            ShiftPromptRPM = 5000f,
            RpmGainPerSecond = 3000f,
            RpmDropOnUpShift = 2200f,
        },
        new()
        {
            Acceleration = 7f,
            MaxSpeed = 50f,
            ShiftPromptRPM = 5200f,
            RpmGainPerSecond = 2800f,
            RpmDropOnUpShift = 2000f,
        },
        new()
        {
            Acceleration = 6f,
            MaxSpeed = 70f,
            ShiftPromptRPM = 5400f,
            RpmGainPerSecond = 2600f,
            RpmDropOnUpShift = 1800f,
        },
        new()
        {
            Acceleration = 5f,
            MaxSpeed = 90f,
            ShiftPromptRPM = 5600f,
            RpmGainPerSecond = 2400f,
            RpmDropOnUpShift = 1600f,
        },
        new()
        {
            Acceleration = 4f,
            MaxSpeed = 110f,
            ShiftPromptRPM = 5800f,
            RpmGainPerSecond = 2200f,
            RpmDropOnUpShift = 1400f,
        },
    ];

    // What the stats do

    public float PowerAccelBase { get; set; } = 0.8f;

    public float PowerAccelPerPower { get; set; } = 0.0008f;

    public float PowerAccelExp { get; set; } = 0.82f;

    public float PowerMaxBase { get; set; } = 0.9f;

    public float PowerMaxPerPower { get; set; } = 0.0005f;

    public float PowerMaxExp { get; set; } = 0.5f;

    /// <summary>How fast the drive grows to full strength after the launch, per second.</summary>
    public float TorqueRampBase { get; set; } = 0.2f;

    public float TorqueRampPerTorque { get; set; } = 0.005f;

    public float HandlingScalingFactor { get; set; } = 0.001f;

    // Shifts

    /// <summary>From the hardest to the easiest.</summary>
    public List<QTEDifficulty> QTEDifficulties { get; set; } =
    [
        new()
        {
            Window = 500f,
            GoodWindow = 300f,
            PerfectWindow = 100f,
            Weight = 0.4f,
        },
        new()
        {
            Window = 800f,
            GoodWindow = 500f,
            PerfectWindow = 200f,
            Weight = 0.4f,
        },
        new()
        {
            Window = 1000f,
            GoodWindow = 3000f,
            PerfectWindow = 3000f,
            Weight = 0.2f,
        },
    ];

    /// <summary>The share of the engine speed above idle that an early shift leaves.</summary>
    public float EarlyRpmRecovery { get; set; } = 0.6f;

    public float GoodRpmRecovery { get; set; } = 0.9f;

    public float LateRpmRecovery { get; set; } = 0.75f;

    /// <summary>The share of the speed that an early shift leaves.</summary>
    public float EarlySpeedPenaltyFactor { get; set; } = 0.85f;

    public float LateSpeedPenaltyFactor { get; set; } = 0.92f;

    // The road

    public float DragCoefficient { get; set; } = 0.35f;

    /// <summary>Square metres.</summary>
    public float FrontalArea { get; set; } = 2.2f;

    public float RollingResistanceCoefficient { get; set; } = 0.012f;

    /// <summary>Newtons that throw the car to the sides.</summary>
    public float ContinuousInstabilityForce { get; set; } = 15f;

    /// <summary>Where they act, from the centre of mass.</summary>
    public Vector3 SteeringForceApplicationOffset { get; set; } = new(0f, 0f, 1.2f);

    /// <summary>Seconds.</summary>
    public float InstabilityChangeInterval { get; set; } = 0.75f;

    // What keeps the car in its lane. Distances from the middle in metres.

    public float LaneEdgeForcefieldDeadzoneAbsLocalX { get; set; } = 0.25f;

    public float LaneEdgeForcefieldRampStartAbsLocalX { get; set; } = 2.2f;

    public float LaneEdgeForcefieldFullStrengthAbsLocalX { get; set; } = 4f;

    /// <summary>Metres per second squared.</summary>
    public float LaneEdgeForcefieldMaxAccelMps2 { get; set; } = 15f;

    // The launch: engine speed

    /// <summary>How far the handle can be pulled, in heights of the screen.</summary>
    public float MaxNormalizedSlingshotDragDistance { get; set; } = 0.5f;

    /// <summary>The car may leave before green and is disqualified at the end, instead of starting anew.</summary>
    public bool AllowRedLighting { get; set; }

    public float MinimumStartRPM { get; set; } = 3000f;

    public float MinimumGoodStartRPM { get; set; } = 8000f;

    public float MedianPerfectStartRPM { get; set; } = 10000f;

    public float MaximumStartRPM { get; set; } = 12000f;

    /// <summary>A pull of one screen height gives this many times the highest engine speed.</summary>
    public float RevScaleFactor { get; set; } = 3f;

    public float PerfectWindowBaseRpm { get; set; } = 1000f;

    public float PerfectWindowRpmStatScaleFactor { get; set; } = 0.002f;

    public float LaunchBaseRPMVariance { get; set; } = 500f;

    public float LaunchRPMVarianceStatScaleFactor { get; set; } = 0.002f;

    /// <summary>The share of the torque that is left just below the perfect window.</summary>
    public float UnderRevInstantPenalty { get; set; } = 0.95f;

    /// <summary>A factor for every further width of the window.</summary>
    public float UnderRevDecayPerWindow { get; set; } = 0.8f;

    public float OverRevInstantTorquePenalty { get; set; } = 0.9f;

    public float OverRevDecayPerWindow { get; set; } = 0.6f;

    public float WheelspinBaseSeconds { get; set; } = 0.25f;

    public float WheelspinSecondsPerPerfectWindow { get; set; } = 0.25f;

    public float WheelspinFishtailAmplitudeMultiplier { get; set; } = 3f;

    // The launch: angle

    public float PerfectAngleThreshold { get; set; } = 0.02f;

    public float GoodAngleThreshold { get; set; } = 0.05f;

    public float MaximumAngleThreshold { get; set; } = 0.15f;

    public float AngleSwingAmplitudeBase { get; set; } = 2f;

    public SerializableExpression AngleSwingAmplitudeFormula { get; set; } =
        "AngleSwingAmplitudeBase * @exp(@ln(2) * @tanh((torque - handling) / 1000)) * (AngleSwingAmplitudeMultiplier ?? 1)";

    public float CounterSteeringRate { get; set; } = 10f;

    /// <summary>Turns a swing into degrees.</summary>
    public float FishtailAngleMultiplier { get; set; } = 100f;

    /// <summary>Degrees.</summary>
    public float MaxFishtailRange { get; set; } = 30f;

    public float FishtailAnglePower { get; set; } = 100f;

    /// <summary>The same for the angle as the player sees it and is graded by it.</summary>
    public float VisualFishtailAnglePower { get; set; } = 30f;

    /// <summary>Degrees per second.</summary>
    public float MaxAngleDeltaDuringLaunch { get; set; } = 100f;

    public float MaxAngleDeltaDuringRace { get; set; } = 10f;

    // Visuals

    /// <summary>How many marks its gauge has.</summary>
    public int HashMarkCount { get; set; } = 9;

    public float BurnoutForwardSpeedMetersPerSecond { get; set; } = 0.6f;

    public float BurnoutRearWheelspinDegPerSec { get; set; } = 3000f;

    public float WheelieMaxAngle { get; set; } = 25f;

    public float WheelieRiseDuration { get; set; } = 0.45f;

    public float WheelieSettleDuration { get; set; } = 1.8f;

    public ShakeConfig LaunchShake { get; set; } = new();

    public ShakeConfig ShiftShake { get; set; } = new();

    public ShakeConfig IdleShake { get; set; } =
        new()
        {
            MaxAngle = 0f,
            RiseDuration = 0f,
            SettleDuration = 0f,
            LateralAmplitude = 0.08f,
            RollAmplitude = 4f,
            NoiseFrequency = 12f,
        };

    /// <summary>The idle shake's strength by how far the player has revved up, 0 to 1.</summary>
    public AnimationCurve IdleShakeRevStrengthCurve { get; set; } = AnimationCurve.Linear((0f, 1f), (1f, 0.1f));

    // Sound

    public VehicleSoundGroupConfiguration? SoundGroup { get; set; }

    public float RevMinPitch { get; set; } = 0.6f;

    public float RevMaxPitch { get; set; } = 0.8f;

    public float EngineStartPitch { get; set; } = 0.9f;

    public float EngineEndPitch { get; set; } = 1.3f;

    public float BurnoutMinPitch { get; set; } = 0.7f;

    public float BurnoutMaxPitch { get; set; } = 1.3f;

    /// <summary>Gears outside the range are clamped to the first or last.</summary>
    public GearBehavior GetGearBehavior(int gearIndex1Based) =>
        GearBehaviors is { Count: > 0 } gears ? gears[Math.Clamp(gearIndex1Based - 1, 0, gears.Count - 1)] : new GearBehavior();

    /// <summary>From idle to the engine's maximum, 0 to 1.</summary>
    public float GetNormalizedRpm(float rpm) =>
        MaxEngineRPM > MinIdleRPM ? Math.Clamp((rpm - MinIdleRPM) / (MaxEngineRPM - MinIdleRPM), 0f, 1f) : 0f;

    public float GetScaledAcceleration(float baseAccel, VehicleGameplayStats stats) =>
        VehicleConfigurationCalculations.GetScaledAcceleration(this, baseAccel, stats);

    public float GetScaledMaxSpeed(float baseMaxSpeed, VehicleGameplayStats stats) =>
        VehicleConfigurationCalculations.GetScaledMaxSpeed(this, baseMaxSpeed, stats);

    public float GetTorqueRampRate(float torqueStat) => VehicleConfigurationCalculations.GetTorqueRampRate(this, torqueStat);

    public float GetFishtailAngleAmplitude(EvaluatorVariables? context) =>
        VehicleConfigurationCalculations.GetFishtailAngleAmplitude(this, context);

    public (float MaxAngle, float RiseDuration, float SettleDuration) GetWheelieParameters(
        VehicleSelectionData vehicleSelection,
        RaceTrackCondition weather
    ) => VehicleConfigurationCalculations.GetWheelieParameters(this, vehicleSelection, weather);

    /// <summary>How wide the shift windows are now. The result may be shared: don't change it.</summary>
    public QTEDifficulty GetQTEDifficulty(VehicleRaceStatsContext stats) => VehicleConfigurationCalculations.GetQTEDifficulty(this, stats);

    public QTEWindowRange BuildLaunchRpmWindow(VehicleGameplayStats stats) =>
        VehicleConfigurationCalculations.BuildLaunchRpmWindow(this, stats);

    public QTEWindowRange BuildLaunchAngleWindow() => VehicleConfigurationCalculations.BuildLaunchAngleWindow(this);

    public sealed record GearBehavior
    {
        /// <summary>Metres per second squared, before the stats count.</summary>
        public float Acceleration { get; set; } = 5f;

        /// <summary>Metres per second, before the stats count.</summary>
        public float MaxSpeed { get; set; } = 40f;

        /// <summary>The ideal engine speed to leave this gear.</summary>
        public float ShiftPromptRPM { get; set; } = 5500f;

        public float RpmGainPerSecond { get; set; } = 2500f;

        public float RpmDropOnUpShift { get; set; } = 2000f;

        public float GoodShiftBoostMultiplier { get; set; } = 1.1f;

        public float GoodShiftBoostDuration { get; set; } = 0.5f;

        public float PerfectShiftBoostMultiplier { get; set; } = 1.3f;

        public float PerfectShiftBoostDuration { get; set; } = 0.75f;
    }
}
