using Engine.Rendering;

namespace PDLX.Gameplay.Cameras;

/// <summary>Copies the field of view of the camera on this object to a second one.</summary>
public sealed class CameraSyncHelper : Component
{
    private Camera? sourceCamera;

    /// <summary>The first camera below this object unless set.</summary>
    public Camera? TargetCamera { get; set; }

    protected override void OnCreated()
    {
        sourceCamera = GetComponent<Camera>();
        TargetCamera ??= SceneObject
            .Children.Select(static child => child.GetComponentInChildren<Camera>())
            .FirstOrDefault(static camera => camera is not null);
    }

    protected override void LateUpdate()
    {
        if (sourceCamera.IsAlive() && TargetCamera.IsAlive())
            TargetCamera.FieldOfView = sourceCamera.FieldOfView;
    }
}
