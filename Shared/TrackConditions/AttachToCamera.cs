/*
 * On start, it parents its object to the chosen or main camera without keeping the world
 * placement; if there is no camera, it logs a warning and deactivates the object.
 */
using Lattix.Util.Logging;

namespace PDLX.Shared.TrackConditions;

/// <summary>Makes an effect follow the camera.</summary>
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
