using System.Diagnostics.CodeAnalysis;
using Engine.Bodies;
using Engine.Frames;
using Engine.Injection;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Opponents;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.Shared;

namespace Tools.Trials;

/// <summary>An empty strip on which cars can be tried without a picture, so that whoever tunes them sees what driving is worth.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Its container holds nothing that needs disposing.")]
public sealed class TrialStrip
{
    public const float LengthMeters = 304.8f;

    private const double FrameSeconds = 1.0 / 60.0;
    private const double LongestRunSeconds = 60.0;
    private const float HalfCarMeters = 2.4f;

    private static readonly Vector3 CarSize = new(1.9f, 1.3f, 2f * HalfCarMeters);

    private readonly World world;
    private readonly SceneObject lane;
    private readonly Container services = new();
    private readonly RacingGameManager race;

    public TrialStrip(World world)
    {
        this.world = world;
        world.Scenes.Register(nameof(TrialStrip), static _ => { });
        var scene = world.Scenes.Load(nameof(TrialStrip));
        lane = scene.Create("Lane");
        AddFinishLine(scene);

        // It stands in no scene and has no services, because it only has to say that the race is on.
        race = new SceneObject("Race").AddComponent<RacingGameManager>();

        services.AddInstance(new AppConfiguration());
    }

    /// <summary>A car whose front stands on the starting line, held until somebody lets it go.</summary>
    public T AddCar<T>(VehicleConfigurationData carClass, VehicleGameplayStats stats)
        where T : AbstractCarController, new()
    {
        var parts = BuildCar();
        parts.SceneObject.SetParent(lane, keepWorldPlacement: false);
        var selection = new VehicleSelectionData
        {
            Loadout = new VehicleLoadout(new VehicleBody { VehicleConfiguration = carClass, WheelieMultiplier = 1f }),
            GameplayPowerStat = stats.Power,
            GameplayTorqueStat = stats.Torque,
            GameplayHandlingStat = stats.Handling,
            GameplayEnduranceStat = stats.Endurance,
        };
        var car = parts.SceneObject.AddComponent(new T(), added => services.Inject(added));
        car.Initialize(parts, selection, race, new GameplayConfigurationConstants());
        race.CurrentRaceState = RacingGameManager.RaceState.LaunchReady;
        world.RunFrame(FrameSeconds);
        race.CurrentRaceState = RacingGameManager.RaceState.Racing;
        return car;
    }

    /// <summary>A computer driver who has the green light already.</summary>
    public PlayerCarController AddComputer(VehicleConfigurationData carClass, VehicleGameplayStats stats)
    {
        var car = AddCar<PlayerCarController>(carClass, stats);
        car.SceneObject.AddComponent<AIInputController>().Initialize(race);
        car.IsInStartQTE = true;
        return car;
    }

    /// <summary>Lets the car run to the finish and takes it away.</summary>
    /// <param name="drive">Called every frame.</param>
    /// <returns>Seconds to the finish; infinite for a car that never gets there.</returns>
    public double RunToFinish(AbstractCarController car, Action? drive = null)
    {
        var startedAt = world.Clock.Time;
        var finishedAt = double.PositiveInfinity;
        car.FinishedRace += (_, time) => finishedAt = time;
        while (double.IsPositiveInfinity(finishedAt) && world.Clock.Time < startedAt + LongestRunSeconds)
        {
            world.RunFrame(FrameSeconds);
            drive?.Invoke();
        }

        car.SceneObject.DestroyNow();
        return finishedAt - startedAt;
    }

    private static void AddFinishLine(Scene scene)
    {
        var line = scene.Create("Finish");
        line.Tag = "FinishLine";
        line.Transform.LocalPosition = new Vector3(0f, 1f, LengthMeters + 0.5f);
        line.AddComponent(new BoxCollider { Size = new Vector3(12f, 2f, 1f), IsTrigger = true });
    }

    /// <summary>A car that can be driven and not be seen.</summary>
    public static AbstractVehicleComponents BuildCar()
    {
        var root = new SceneObject("Car");
        root.Transform.LocalPosition = new Vector3(0f, 0f, -HalfCarMeters);
        var body = root.AddComponent(new Body { Mass = 1200f, InertiaSize = CarSize });
        root.AddComponent(new BoxCollider { Center = new Vector3(0f, CarSize.Y / 2f, 0f), Size = CarSize });
        var pitch = new SceneObject("Pitch", root);
        return root.AddComponent(
            new AbstractVehicleComponents
            {
                VehicleRb = body,
                PitchLayer = pitch.Transform,
                VehicleBody = new SceneObject("Body", pitch).Transform,
                FrontLeftTire = Tire(-0.8f, 1.4f),
                FrontRightTire = Tire(0.8f, 1.4f),
                BackLeftTire = Tire(-0.8f, -1.4f),
                BackRightTire = Tire(0.8f, -1.4f),
            }
        );

        Transform Tire(float x, float z)
        {
            var tire = new SceneObject("Tire", pitch);
            tire.Transform.LocalPosition = new Vector3(x, 0.35f, z);
            return tire.Transform;
        }
    }
}
