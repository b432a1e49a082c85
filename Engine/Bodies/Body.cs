namespace Engine.Bodies;

/// <summary>
/// A rigid body that moves its object by mass, forces and damping. Forces act in the ground plane and about the vertical axis; only
/// setting the pose lifts or tilts it. The drawn pose is interpolated between fixed steps.
/// </summary>
public sealed class Body : Component
{
    private const float ToDegrees = 180f / MathF.PI;

    private static readonly Vector3 Level = new(1f, 0f, 1f);

    private bool isKinematic;
    private Pose pose;
    private Pose poseBefore;
    private Pose shown;
    private Pose? target;
    private Vector3 impulse;
    private float torque;

    public float Mass { get; set; } = 1f;

    /// <summary>The share of the speed that is lost per second.</summary>
    public float LinearDamping { get; set; }

    public float AngularDamping { get; set; } = 0.05f;

    public Vector3 LinearVelocity { get; set; }

    /// <summary>Degrees per second about each axis of the world.</summary>
    public Vector3 AngularVelocity { get; set; }

    /// <summary>The centre of mass, in local space.</summary>
    public Vector3 CenterOfMass { get; set; }

    /// <summary>The size of the solid box that has this body's moment of inertia.</summary>
    public Vector3 InertiaSize { get; set; } = Vector3.One;

    /// <summary>A kinematic body ignores forces. It is moved by setting its pose, and its velocity is derived from that.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            if (value && !isKinematic)
                (LinearVelocity, AngularVelocity) = (default, default);
            isKinematic = value;
        }
    }

    /// <summary>The simulated position, without interpolation. Setting it teleports the body.</summary>
    public Vector3 Position
    {
        get => Current.Position;
        set => Place(Current with { Position = value });
    }

    public Quaternion Rotation
    {
        get => Current.Rotation;
        set => Place(Current with { Rotation = value });
    }

    public Vector3 WorldCenterOfMass => CenterIn(Current);

    /// <summary>The forces and accelerations of the running step so far, in newtons.</summary>
    public Vector3 AccumulatedForce { get; private set; }

    /// <summary>The axis-aligned bounds of the body's colliders; a point when it has none.</summary>
    public Bounds WorldBounds
    {
        get
        {
            var bounds = World.Bodies.MeasureShape(this);
            return bounds.IsEmpty ? bounds.With(Position) : bounds;
        }
    }

    /// <summary>The current pose, including outside changes to the object's transform.</summary>
    private Pose Current
    {
        get
        {
            var actual = new Pose(Transform.Position, Transform.Rotation);
            if (actual == shown)
                return pose;

            pose = pose.Follow(shown, actual);
            // Inside a step the change counts as movement; between steps it is a teleport.
            if (!World.Bodies.IsStepping)
                poseBefore = poseBefore.Follow(shown, actual);
            shown = actual;
            return pose;
        }
    }

    public Vector3 ClosestPointOnBounds(Vector3 point) => WorldBounds.ClosestPoint(point);

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (mode == ForceMode.Impulse)
            impulse += force;
        else
            AccumulatedForce += mode == ForceMode.Acceleration ? force * Mass : force;
    }

    /// <summary>Applies a force at a point, which also produces a torque.</summary>
    public void AddForceAtPoint(Vector3 force, Vector3 point)
    {
        AddForce(force);
        AddTorque(Vector3.Cross(point - WorldCenterOfMass, force));
    }

    /// <summary>Applies a torque in newton metres.</summary>
    public void AddTorque(Vector3 amount) => torque += amount.Y;

    /// <summary>Moves the body there in the next fixed step, or in this one when called from a fixed update.</summary>
    public void MoveTo(Vector3 position, Quaternion rotation) => target = new Pose(position, rotation);

    protected internal override void OnEnabled()
    {
        pose = poseBefore = shown = new Pose(Transform.Position, Transform.Rotation);
        World.Bodies.Add(this);
    }

    protected internal override void OnDisabled() => World.Bodies.Remove(this);

    internal void BeginStep()
    {
        poseBefore = Current;
        Show(pose);
    }

    internal void Move(float seconds)
    {
        var here = Current;
        pose = target ?? here;
        target = null;
        if (isKinematic)
            MeasureVelocity(seconds);
        else
            Integrate(seconds);

        (AccumulatedForce, impulse, torque) = (default, default, 0f);
        Show(pose);
    }

    /// <param name="fraction">How far the picture stands between the last two steps.</param>
    internal void ShowBetween(float fraction) => Show(Pose.Between(poseBefore, Current, fraction));

    private void Integrate(float seconds)
    {
        var push = ((AccumulatedForce * seconds) + impulse) / Mass;
        LinearVelocity = (LinearVelocity + (push * Level)) * Math.Max(0f, 1f - (LinearDamping * seconds));
        var inertia = Mass / 12f * ((InertiaSize.X * InertiaSize.X) + (InertiaSize.Z * InertiaSize.Z));
        var turn = torque / inertia * seconds * ToDegrees;
        AngularVelocity = (AngularVelocity + new Vector3(0f, turn, 0f)) * Math.Max(0f, 1f - (AngularDamping * seconds));

        var center = CenterIn(pose);
        var rotation = Rotations.AboutAxis(AngularVelocity, AngularVelocity.Length() * seconds);
        pose = new Pose(
            center + Vector3.Transform(pose.Position - center, rotation) + (LinearVelocity * seconds),
            Quaternion.Normalize(rotation * pose.Rotation)
        );
    }

    private void MeasureVelocity(float seconds)
    {
        LinearVelocity = (pose.Position - poseBefore.Position) / seconds;
        var turn = pose.Rotation * Quaternion.Inverse(poseBefore.Rotation);
        var axis = new Vector3(turn.X, turn.Y, turn.Z) * (turn.W < 0f ? -1f : 1f);
        var sine = axis.Length();
        AngularVelocity = sine < 1e-6f ? default : axis / sine * (2f * MathF.Asin(Math.Min(1f, sine)) * ToDegrees / seconds);
    }

    private void Place(Pose wanted)
    {
        pose = wanted;
        if (!World.Bodies.IsStepping)
            poseBefore = wanted;
        Show(wanted);
    }

    private void Show(Pose wanted)
    {
        if (wanted == shown)
            return;

        Transform.SetPositionAndRotation(wanted.Position, wanted.Rotation);
        // Read back, because a position under a parent is rounded on the way.
        shown = new Pose(Transform.Position, Transform.Rotation);
    }

    private Vector3 CenterIn(in Pose where) => where.Position + Vector3.Transform(CenterOfMass, where.Rotation);

    private readonly record struct Pose(Vector3 Position, Quaternion Rotation)
    {
        public static Pose Between(in Pose from, in Pose to, float amount) =>
            from == to
                ? to
                : new Pose(Vector3.Lerp(from.Position, to.Position, amount), Quaternion.Slerp(from.Rotation, to.Rotation, amount));

        /// <summary>Moves the body rigidly along with another pose.</summary>
        public Pose Follow(in Pose from, in Pose to)
        {
            var turn = to.Rotation * Quaternion.Inverse(from.Rotation);
            return new Pose(to.Position + Vector3.Transform(Position - from.Position, turn), Quaternion.Normalize(turn * Rotation));
        }
    }
}
