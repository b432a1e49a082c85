using Engine.UI;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Hud;

/// <summary>A progress bar that shows how far a car has come.</summary>
public sealed class VehicleTimelineHUD : UiComponent
{
    /// <summary>1,000 feet.</summary>
    private const float LengthMeters = 304.8f;

    private AbstractCarController? car;
    private float startZ;

    /// <summary>The marker that moves along the bar with the car.</summary>
    public required RectTransform Vehicle { get; set; }

    public required RectTransform Fill { get; set; }

    /// <param name="carController">Null hides the bar.</param>
    public void Initialize(AbstractCarController? carController)
    {
        car = carController.OrNone();
        SceneObject.IsActive = car is not null;
        startZ = car?.Transform.Position.Z ?? 0f;
        IsEnabled = true;
    }

    /// <param name="value">From 0 to 1.</param>
    public void SetValue(float value)
    {
        var share = Math.Clamp(value, 0f, 1f);
        Vehicle.AnchorMin = Vehicle.AnchorMax = new Vector2(share, 0.5f);
        Fill.AnchorMax = new Vector2(share, 1f);
    }

    protected override void Start()
    {
        SetValue(0f);
        IsEnabled = car is not null;
    }

    protected override void Update()
    {
        if (car.IsAlive())
            SetValue((car.Transform.Position.Z - startZ) / LengthMeters);
    }
}
