namespace PDLX.Gameplay.Cameras;

/// <summary>Provides a <see cref="PinchZoomDevice"/> while it is enabled.</summary>
public sealed class PinchZoomManager : Component
{
    private PinchZoomDevice? device;

    public float Sensitivity { get; set; } = 0.01f;

    public bool InvertZoom { get; set; }

    /// <summary>Each manager adds its own device, so unloading another scene does not remove it.</summary>
    protected override void OnEnabled() => World.Devices.Add(device = new PinchZoomDevice());

    protected override void Update()
    {
        device!.Sensitivity = Sensitivity;
        device.InvertZoom = InvertZoom;
        device.UpdatePinchZoom(World.Devices);
    }

    protected override void OnDisabled()
    {
        World.Devices.Remove(device!);
        device = null;
    }
}
