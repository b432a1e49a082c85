namespace Engine.Rendering.Cameras;

/// <summary>Drives its camera from the virtual camera with the highest priority, and blends when that changes.</summary>
public sealed class CameraBrain : Component
{
    /// <summary>The cameras being blended, the incoming one last. Each is blended over the result of those before it.</summary>
    private readonly List<Shot> shots = [];
    private bool hasCut = true;

    /// <summary>The blend for cameras that <see cref="CustomBlends"/> does not name.</summary>
    public CameraBlend DefaultBlend { get; set; } = new(CameraBlendStyle.EaseInOut, 2f);

    /// <summary>Blends for particular cameras; the first match is used.</summary>
    public IReadOnlyList<CustomCameraBlend>? CustomBlends { get; set; }

    /// <summary>When set, cameras keep moving while game time is stopped.</summary>
    public bool IgnoresTimeScale { get; set; }

    public VirtualCamera? ActiveCamera => shots.Count > 0 ? shots[^1].Camera : null;

    public bool IsBlending => shots.Count > 1;

    /// <summary>What the camera shows now.</summary>
    public CameraState State { get; private set; }

    protected internal override void OnEnabled() => World.PicturePrepares += AdvanceFrame;

    protected internal override void OnDisabled() => World.PicturePrepares -= AdvanceFrame;

    private void AdvanceFrame() => Advance(IgnoresTimeScale ? Clock.UnscaledDeltaTime : Clock.DeltaTime);

    private void Advance(float deltaTime)
    {
        if (World.Rendering.VirtualCameras.Best is { } best && best != ActiveCamera)
            SwitchTo(best);
        if (shots.Count == 0)
            return;

        var finished = 0;
        for (var i = 0; i < shots.Count; i++)
        {
            var shot = shots[i] with { Seconds = shots[i].Seconds + deltaTime };
            shots[i] = shot;
            if (IsFirstOf(shot.Camera, i))
                shot.Camera.Advance(deltaTime);
            if (i > 0 && shot.Seconds < shot.Blend.Seconds)
                State = CameraState.Blend(State, shot.Camera.State, shot.Blend.Evaluate(shot.Seconds / shot.Blend.Seconds));
            else
                (State, finished) = (shot.Camera.State, i);
        }

        Leave(finished);
        Show(deltaTime);
    }

    private void SwitchTo(VirtualCamera incoming)
    {
        var outgoing = ActiveCamera;
        var blend = outgoing.IsAlive() ? FindBlend(outgoing, incoming) : CameraBlend.Cut;
        if (IsFirstOf(incoming, shots.Count))
            incoming.Cut();
        shots.Add(new Shot(incoming, blend, 0f));

        World.Rendering.VirtualCameras.Report(new CameraActivation(this, incoming, outgoing, blend.IsCut));
        hasCut |= blend.IsCut;
        if (blend.IsCut)
            Leave(shots.Count - 1);
    }

    /// <summary>A camera that becomes live again during a blend is listed twice, but must be updated only once.</summary>
    private bool IsFirstOf(VirtualCamera camera, int index)
    {
        for (var i = 0; i < index; i++)
        {
            if (shots[i].Camera == camera)
                return false;
        }

        return true;
    }

    private CameraBlend FindBlend(VirtualCamera from, VirtualCamera to)
    {
        for (var i = 0; i < CustomBlends?.Count; i++)
        {
            var custom = CustomBlends[i];
            if ((custom.From.Length == 0 || custom.From == from.Name) && (custom.To.Length == 0 || custom.To == to.Name))
                return custom.Blend;
        }

        return DefaultBlend;
    }

    /// <summary>Drops the oldest shots, which no longer contribute to the blend.</summary>
    private void Leave(int count)
    {
        for (; count > 0; count--)
        {
            var camera = shots[0].Camera;
            shots.RemoveAt(0);
            if (!shots.Exists(shot => shot.Camera == camera))
                World.Rendering.VirtualCameras.ReportDeactivated(this, camera);
        }
    }

    private void Show(float deltaTime)
    {
        var way = State.Position - Transform.Position;
        Transform.SetPositionAndRotation(State.Position, State.Orientation);
        if (GetComponent<Camera>() is not { } camera)
            return;

        camera.FieldOfView = State.FieldOfView;
        if (deltaTime <= 0f)
            return;

        camera.Velocity = hasCut ? Vector3.Zero : way / deltaTime;
        hasCut = false;
    }

    private readonly record struct Shot(VirtualCamera Camera, CameraBlend Blend, float Seconds);
}
