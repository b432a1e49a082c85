namespace PDLX.Gameplay.Cameras;

/// <summary>Lets players pinch in its scene.</summary>
public sealed class PinchZoomManager : Component
{
    private PinchZoomDevice? device;

    public float Sensitivity { get; set; } = 0.01f;

    public bool InvertZoom { get; set; }

    /// <summary>Each has its own: that of another scene goes with it.</summary>
    protected override void OnEnabled() => World.Devices.Add(device = new PinchZoomDevice());

    protected override void Update()
    {
        (device!.Sensitivity, device.InvertZoom) = (Sensitivity, InvertZoom);
        device.UpdatePinchZoom(World.Devices);
    }

    protected override void OnDisabled()
    {
        World.Devices.Remove(device!);
        device = null;
    }
}
