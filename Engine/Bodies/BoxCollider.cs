namespace Engine.Bodies;

/// <summary>
/// A box in the space of its object. Below a body it is that body's shape; on its own it may be a trigger that notices bodies.
/// </summary>
public sealed class BoxCollider : Component
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    public bool IsTrigger { get; set; }

    /// <summary>The body whose shape this box belongs to.</summary>
    internal Body? Owner { get; private set; }

    /// <summary>The axis-aligned bounds in world space.</summary>
    public Bounds WorldBounds => Bounds.FromCenter(Center, Size).Transformed(Transform.LocalToWorld);

    /// <summary>The point of the oriented box that is closest to a point in world space.</summary>
    public Vector3 ClosestPoint(Vector3 point) =>
        Transform.TransformPoint(Bounds.FromCenter(Center, Size).ClosestPoint(Transform.InverseTransformPoint(point)));

    protected internal override void OnEnabled()
    {
        FindOwner();
        World.Bodies.Add(this);
    }

    protected internal override void OnDisabled() => World.Bodies.Remove(this);

    internal void FindOwner() => Owner = SceneObject.GetComponentInParent<Body>();
}
