using Engine.Injection;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Shared;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Shows the selected car: the previous one drives out of the garage, and the new one backs in once it is loaded.</summary>
public sealed class GarageVehicleDisplayer : Component, IInjectOnLoad
{
    private const float DriveMeters = 15f;
    private const float RearOverhangMeters = 1f;
    private const float DriveOutSeconds = 0.5f;
    private const float DriveInSeconds = 1f;

    private static readonly DistortTimeAction.EaseFunction Braking = DistortTimeAction.BezierEaseFunction(0f, 0.95f, 0.99f, 1f);

    private CancellationTokenSource? latestLoad;
    private double clearAt;

    public event Action? VehicleDroveIn;

    /// <summary>No car will drive in for the latest selection.</summary>
    public event Action? VehicleLoadFailed;

    public SceneObject? VehicleLoadingIndicator { get; set; }

    /// <summary>The model on display; null until one has been loaded.</summary>
    public SceneObject? ShownCar { get; private set; }

    /// <summary>The local position at which <see cref="ShownCar"/> comes to rest.</summary>
    public Vector3 RestPosition { get; private set; }

    /// <summary>Of the car that was loaded last.</summary>
    public float VehicleLengthMeters { get; private set; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator Instantiator { get; set; } = null!;

    /// <summary>Moves a car along a direction of its parent and turns its wheels by the distance driven.</summary>
    public static CompositeAction CreateDriveVehicleAnimation(SceneObject vehicle, Vector3 direction, float duration, float distance)
    {
        var tires = vehicle.GetComponentInChildren<AbstractVehicleComponents>()?.VehicleTireAnimator;
        var (start, driven) = (vehicle.Transform.LocalPosition, 0f);
        return new MoveAction(vehicle.Transform, duration, start, start + (direction * distance), useLocalCoordinates: true).And(
            new RunnableBezierAction(duration, TurnWheels, [0f, direction.Z * distance])
        );

        void TurnWheels(float[] total)
        {
            tires?.UpdateTireRotation(total[0] - driven, wheelspinAmount: 0f, steeringAmount: 0f);
            driven = total[0];
        }
    }

    public void StartLoadInitialVehicle() => OnVehicleBodyChanged(Garage.VehicleSelection.VehicleBody!);

    /// <summary>A later call cancels this one. A failure is shown to the player and not thrown.</summary>
    public async Task InstantiateVehicleAsync(VehicleBody vehicleBody)
    {
        CancelLoad();
        var cancellation = (latestLoad = new CancellationTokenSource()).Token;
        DriveOut();
        VehicleLoadingIndicator?.IsActive = true;
        CrashReporter.SetCustomKey("equipped_car", vehicleBody.ID);

        // The model arrives a frame before this method resumes, so it waits under an inactive parent.
        var hidden = new SceneObject("Loading", SceneObject) { IsActive = false };
        var car = await LoadAsync(vehicleBody, hidden, cancellation);
        if (!cancellation.IsCancellationRequested)
            car?.SetParent(SceneObject, keepWorldPlacement: false);
        hidden.Destroy();
        if (cancellation.IsCancellationRequested)
            return;

        VehicleLoadingIndicator?.IsActive = false;
        if (car.IsAlive())
        {
            DriveIn(car);
            Garage.TryMarkFirstCarLoadedAnalyticsLogged(vehicleBody.ID);
            return;
        }

        Log.W("Failed to instantiate vehicle prefab");
        CrashReporter.Log($"Failed to instantiate vehicle prefab for {vehicleBody.ID}");
        ShowErrorMessage();
        VehicleLoadFailed?.Invoke();
    }

    public void ShowErrorMessage() => Messages.GameMessages.QueueAlert("Failed to load car");

    protected override void Start() => Garage.VehicleBodyChanged += OnVehicleBodyChanged;

    protected override void OnDestroyed()
    {
        Garage.VehicleBodyChanged -= OnVehicleBodyChanged;
        CancelLoad();
    }

    private void OnVehicleBodyChanged(VehicleBody body) => AsyncUtil.FireAndForget(InstantiateVehicleAsync(body));

    private void CancelLoad()
    {
        latestLoad?.Cancel();
        latestLoad?.Dispose();
        latestLoad = null;
    }

    /// <returns>Null when the load failed or was cancelled.</returns>
    private async Task<SceneObject?> LoadAsync(VehicleBody body, SceneObject parent, CancellationToken cancellation)
    {
        if (body.VehiclePrefab is not { IsValid: true })
        {
            Log.E($"Vehicle prefab not set for {body.AssetName}");
            CrashReporter.Log($"Vehicle prefab not set for {body.ID}");
            return null;
        }

        try
        {
            CrashReporter.SetCustomKey("loading_car", body.ID);
            return await Instantiator.InstantiateAsync(body.VehiclePrefab, parent, cancellation);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            CrashReporter.Log($"Vehicle instantiate failed for {body.ID}: {failure.Message}");
            return null;
        }
    }

    private void DriveOut()
    {
        if (ShownCar is not { } car)
            return;

        car.GetActionRunner().RemoveAllActions();
        car.AddAction(CreateDriveVehicleAnimation(car, Vector3.UnitZ, DriveOutSeconds, DriveMeters).EaseIn().ThenRun(car.Destroy));
        clearAt = Clock.Time + DriveOutSeconds;
        ShownCar = null;
    }

    private void DriveIn(SceneObject car)
    {
        ShownCar = car;

        // Effects, the aiming arrow and camera targets belong to races.
        car.GetComponent<AbstractVehicleComponents>()?.CommonVehicleComponents?.SceneObject.IsActive = false;

        // A car's template puts its nose on the parent's origin, as on a starting line. Here its middle stands there.
        VehicleLengthMeters = RearOverhangMeters - car.Transform.LocalPosition.Z;
        RestPosition = car.Transform.LocalPosition + (Vector3.UnitZ * VehicleLengthMeters / 2f);
        car.Transform.LocalPosition = RestPosition + (Vector3.UnitZ * DriveMeters);
        car.AddWait((float)Math.Max(0.0, clearAt - Clock.Time));
        car.AddAction(
            CreateDriveVehicleAnimation(car, -Vector3.UnitZ, DriveInSeconds, DriveMeters)
                .Ease(Braking)
                .ThenRun(() => VehicleDroveIn?.Invoke())
        );
    }
}
