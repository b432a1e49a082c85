using Lattix.Util.Logging;

namespace PDLX.Shared.TrackConditions;

/// <summary>Lets an effect go wherever the camera goes.</summary>
public sealed class AttachToCamera : Component
{
    /// <summary>The main camera unless set.</summary>
    public Camera? TargetCamera { get; set; }

    protected override void Start()
    {
        if ((TargetCamera ?? World.Rendering.MainCamera) is { } camera)
        {
            SceneObject.SetParent(camera.SceneObject, keepWorldPlacement: false);
            return;
        }

        Log.W("No target camera found for AttachToCamera");
        SceneObject.IsActive = false;
    }
}
