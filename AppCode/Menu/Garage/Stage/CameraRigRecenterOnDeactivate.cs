/*
 * Resets the axes of the OrbitalFollow on the same object through two camera events, subscribed
 * only while the component is enabled. An activation of any camera calls Recenter on the axes,
 * while a deactivation sets their values straight to the centre, and only for this object's own
 * camera.
 */
using Engine.Rendering.Cameras;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Returns an orbiting camera to its first view whenever cameras change, so that each visit starts from there.</summary>
public sealed class CameraRigRecenterOnDeactivate : Component
{
    private OrbitAxis[] Axes =>
        GetComponent<OrbitalFollow>() is { } orbit ? [orbit.HorizontalAxis, orbit.VerticalAxis, orbit.RadialAxis] : [];

    protected override void OnEnabled()
    {
        World.Rendering.VirtualCameras.Activated += OnCameraActivated;
        World.Rendering.VirtualCameras.Deactivated += OnCameraDeactivated;
    }

    protected override void OnDisabled()
    {
        World.Rendering.VirtualCameras.Activated -= OnCameraActivated;
        World.Rendering.VirtualCameras.Deactivated -= OnCameraDeactivated;
    }

    private void OnCameraActivated(CameraActivation activation)
    {
        foreach (var axis in Axes)
            axis.Recenter();
    }

    private void OnCameraDeactivated(CameraBrain brain, VirtualCamera camera)
    {
        // The event reports other virtual cameras too, and their leaving must not move this one.
        if (camera.SceneObject != SceneObject)
            return;

        foreach (var axis in Axes)
            axis.Value = axis.Center;
    }
}
