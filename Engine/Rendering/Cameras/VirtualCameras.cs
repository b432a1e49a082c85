namespace Engine.Rendering.Cameras;

/// <summary>The enabled virtual cameras, with events for changes of the live one.</summary>
public sealed class VirtualCameras
{
    private readonly List<VirtualCamera> active = [];
    private long activations;

    /// <summary>Raised when a brain switches to another camera.</summary>
    public event Action<CameraActivation>? Activated;

    /// <summary>Raised when a brain has finished blending away from a camera.</summary>
    public event Action<CameraBrain, VirtualCamera>? Deactivated;

    internal VirtualCamera? Best
    {
        get
        {
            VirtualCamera? best = null;
            foreach (var camera in active)
            {
                if (best is null || (camera.Priority, camera.ActivationOrder).CompareTo((best.Priority, best.ActivationOrder)) > 0)
                    best = camera;
            }

            return best;
        }
    }

    internal long Enable(VirtualCamera camera)
    {
        active.Add(camera);
        return ++activations;
    }

    internal void Disable(VirtualCamera camera) => active.Remove(camera);

    internal void Report(in CameraActivation activation) => Activated?.Invoke(activation);

    internal void ReportDeactivated(CameraBrain brain, VirtualCamera camera) => Deactivated?.Invoke(brain, camera);
}

/// <param name="Outgoing">None for the first camera of all.</param>
/// <param name="IsCut">The picture jumps instead of gliding.</param>
public readonly record struct CameraActivation(CameraBrain Brain, VirtualCamera Incoming, VirtualCamera? Outgoing, bool IsCut);
