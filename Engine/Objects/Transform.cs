/*
 * Stores a scene object's position, rotation and scale relative to its parent and derives the
 * world values from them. Nothing derived is cached: each read of a world value climbs the parents
 * to the root, so a moved parent needs no update of its children. World setters convert into the
 * parent's space and assign the local property, whose setter calls OnPlaceChanged only if the
 * value differs.
 */
namespace Engine.Objects;

/// <summary>Where a scene object is. Left-handed: x right, y up, z forward; metres and degrees.</summary>
public class Transform
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;

    internal Transform(SceneObject owner) => SceneObject = owner;

    public SceneObject SceneObject { get; }

    public Transform? Parent => SceneObject.Parent?.Transform;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;

            localPosition = value;
            OnPlaceChanged();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;

            localRotation = value;
            OnPlaceChanged();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;

            localScale = value;
            OnPlaceChanged();
        }
    }

    /// <summary>Degrees, turned about z, then x, then y; read back between 0 and 360.</summary>
    public Vector3 LocalEulerAngles
    {
        get => localRotation.ToEulerDegrees();
        set => LocalRotation = Rotations.FromEulerDegrees(value);
    }

    public Vector3 Position
    {
        // A parent at (10, 0, 0) with scale 2 and no turn puts a local (1, 0, 0) at (12, 0, 0).
        get => Parent is { } parent ? Vector3.Transform(LocalPosition, parent.LocalToWorld) : LocalPosition;
        set => LocalPosition = Parent is { } parent ? Vector3.Transform(value, parent.WorldToLocal) : value;
    }

    public Quaternion Rotation
    {
        // The right-hand quaternion acts first, so the own turn comes before the parent's;
        // swapping the factors would turn about the wrong axes.
        get => Parent is { } parent ? parent.Rotation * localRotation : localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    public Vector3 EulerAngles
    {
        get => Rotation.ToEulerDegrees();
        set => Rotation = Rotations.FromEulerDegrees(value);
    }

    /// <summary>The product of all scales up to the root; exact while no turned parent is stretched unevenly.</summary>
    public Vector3 LossyScale => Parent is { } parent ? parent.LossyScale * localScale : localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>
    /// Vectors are rows here, so the leftmost matrix acts first: scale, turn, then move. The
    /// position is read through the virtual property so that an override counts.
    /// </summary>
    public Matrix4x4 LocalToParent =>
        Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation) * Matrix4x4.CreateTranslation(LocalPosition);

    public virtual Matrix4x4 LocalToWorld => Parent is { } parent ? LocalToParent * parent.LocalToWorld : LocalToParent;

    /// <summary>
    /// A zero scale on the way to the root leaves no inverse; the identity then passes world
    /// coordinates through unchanged.
    /// </summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>
    /// Uses only the rotation, so scale and position do not affect the result and the length is
    /// kept.
    /// </summary>
    public Vector3 TransformDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void LookAt(Vector3 target) => Rotation = Rotations.Looking(target - Position);

    /// <summary>Called when the local position, rotation or scale has been set.</summary>
    protected virtual void OnPlaceChanged() { }

    /// <summary>Chooses the own scale so that all scales up to the root give this one.</summary>
    internal void SetLossyScale(Vector3 scale)
    {
        var above = Parent?.LossyScale ?? Vector3.One;
        LocalScale = new Vector3(
            Share(scale.X, above.X, localScale.X),
            Share(scale.Y, above.Y, localScale.Y),
            Share(scale.Z, above.Z, localScale.Z)
        );

        // For a wanted 6 under parents totalling 2, the own scale becomes 3. Under a total of 0 no
        // own scale can reach it, so the present one stays and no division by zero occurs.
        static float Share(float whole, float above, float before) => above == 0f ? before : whole / above;
    }

    /// <summary>
    /// Writes the fields directly, so neither OnPlaceChanged nor an overridden LocalPosition setter
    /// runs.
    /// </summary>
    internal void CopyPoseFrom(Transform other)
    {
        localPosition = other.localPosition;
        localRotation = other.localRotation;
        localScale = other.localScale;
    }
}
