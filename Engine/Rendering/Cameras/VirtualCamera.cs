namespace Engine.Rendering.Cameras;

/// <summary>
/// A shot: where a camera would stand and look. The <see cref="CameraBrain"/> shows the one with the highest priority among
/// the active ones. Without behaviours on its object it stands where the object stands.
/// </summary>
public sealed class VirtualCamera : Component
{
    private readonly List<CameraBehavior> behaviors = [];
    private readonly List<CameraExtension> extensions = [];
    private CameraState state;
    private bool hasState;
    private (Transform? Target, Vector3 Position) last;

    public int Priority { get; set; }

    /// <summary>What the camera moves with; also what it looks at, unless <see cref="LookAtTarget"/> is set.</summary>
    public Transform? TrackingTarget { get; set; }

    public Transform? LookAtTarget { get; set; }

    public float FieldOfView { get; set; } = 46f;

    /// <summary>Leans the picture, in degrees.</summary>
    public float Roll { get; set; }

    /// <summary>How far the tracking target has moved since the last frame; zero when it is a new one.</summary>
    public Vector3 TargetMovement { get; private set; }

    public CameraState State => hasState ? state : RestState();

    internal Transform? Tracked => TrackingTarget is { SceneObject.IsDestroyed: false } ? TrackingTarget : null;

    internal Transform? LookedAt => LookAtTarget is { SceneObject.IsDestroyed: false } ? LookAtTarget : Tracked;

    /// <summary>Counts the times that the camera was switched on; the latest one wins among equals.</summary>
    internal long ActivationOrder { get; private set; }

    /// <summary>Skips the damping in the next frame.</summary>
    public void Cut() => hasState = false;

    /// <summary>Updates a disabled camera while the view is still blending away from it.</summary>
    internal void Advance(float deltaTime)
    {
        if (IsDestroyed)
            return;

        var time = hasState ? deltaTime : -1f;
        CollectParts();
        MeasureTarget();
        state = State with { FieldOfView = FieldOfView, Roll = Roll, Shake = Vector3.Zero, ShakeTurn = Quaternion.Identity };
        if (!Has(CameraStage.Body))
            state.RawPosition = Transform.Position;
        if (!Has(CameraStage.Aim))
            state.RawOrientation = Transform.Rotation;

        for (var stage = CameraStage.Body; stage <= CameraStage.Finalize; stage++)
        {
            foreach (var behavior in behaviors)
            {
                if (behavior.Stage == stage)
                    behavior.Apply(this, ref state, time);
            }

            foreach (var extension in extensions)
                extension.PostPipelineStageCallback(this, stage, ref state, time);
        }

        hasState = true;
        if (Has(CameraStage.Body))
            Transform.Position = state.RawPosition;
        if (Has(CameraStage.Aim))
            Transform.Rotation = state.RawOrientation;
    }

    protected internal override void OnEnabled()
    {
        ActivationOrder = World.Rendering.VirtualCameras.Enable(this);
        Cut();
    }

    protected internal override void OnDisabled() => World.Rendering.VirtualCameras.Disable(this);

    private CameraState RestState() => new(Transform.Position, Transform.Rotation, FieldOfView, Roll, Vector3.Zero, Quaternion.Identity);

    private void MeasureTarget()
    {
        var now = (Target: Tracked, Position: Tracked?.Position ?? default);
        TargetMovement = hasState && now.Target == last.Target ? now.Position - last.Position : Vector3.Zero;
        last = now;
    }

    private void CollectParts()
    {
        behaviors.Clear();
        extensions.Clear();
        foreach (var component in SceneObject.ComponentList)
        {
            if (component is CameraBehavior { IsEnabled: true } behavior)
                behaviors.Add(behavior);
            else if (component is CameraExtension { IsEnabled: true } extension)
                extensions.Add(extension);
        }
    }

    private bool Has(CameraStage stage)
    {
        foreach (var behavior in behaviors)
        {
            if (behavior.Stage == stage)
                return true;
        }

        return false;
    }
}
