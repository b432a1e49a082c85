namespace Engine.Rendering;

/// <summary>
/// Darkens the ground under something that stands close to it, as if it were a box around the object's place. Little else
/// does as much to make a thing look heavy.
/// </summary>
public sealed class ContactShadow : Component
{
    /// <summary>Width, height and length of the box.</summary>
    public Vector3 Size { get; set; } = new(1.8f, 1.2f, 4.5f);

    /// <summary>The middle of the box' lower side, in the object's own directions.</summary>
    public Vector3 Center { get; set; }

    public float Strength { get; set; } = 0.85f;

    protected internal override void OnEnabled() => World.Rendering.ContactShadowList.Add(this);

    protected internal override void OnDisabled() => World.Rendering.ContactShadowList.Remove(this);
}
