namespace PDLX.Gameplay.Cameras;

/// <summary>Lets players pinch in its scene.</summary>
public sealed class PinchZoomManager : Component
{
    private PinchZoomDevice? device;

    public float Sensitivity { get; set; } = 0.01f;

    public bool InvertZoom { get; set; }

    protected override void OnEnabled()
    {
        // Another scene on its way out may still have one.
        device = World.Devices.Find<PinchZoomDevice>();
        if (device is null)
            World.Devices.Add(device = new PinchZoomDevice());
    }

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
