namespace Engine.Rendering;

/// <summary>Darkens the ground under a box around its object, which makes the object look heavy.</summary>
public sealed class ContactShadow : Component
{
    /// <summary>Width, height and length of the box.</summary>
    public Vector3 Size { get; set; } = new(1.8f, 1.2f, 4.5f);

    /// <summary>The centre of the box's underside, in local space.</summary>
    public Vector3 Center { get; set; }

    public float Strength { get; set; } = 0.85f;

    protected internal override void OnEnabled() => World.Rendering.ContactShadowList.Add(this);

    protected internal override void OnDisabled() => World.Rendering.ContactShadowList.Remove(this);
}
