using Engine.Rendering;

namespace PDLX.Gameplay.Cameras;

/// <summary>Lets a second camera see as wide as the one on this object.</summary>
public sealed class CameraSyncHelper : Component
{
    private Camera? sourceCamera;

    /// <summary>The first one below this object unless set.</summary>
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
