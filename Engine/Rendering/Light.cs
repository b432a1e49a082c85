namespace Engine.Rendering;

public enum LightKind
{
    /// <summary>Shines everywhere along its object's forward direction, like the sun.</summary>
    Directional,

    /// <summary>Shines from its object to all sides.</summary>
    Point,
}

/// <summary>A light in the scene.</summary>
public sealed class Light : Component
{
    public LightKind Kind { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Intensity { get; set; } = 1f;

    /// <summary>How far a point light reaches, in metres.</summary>
    public float Range { get; set; } = 10f;

    /// <summary>The light's colour times its intensity, in linear space.</summary>
    public Vector3 Radiance => Color.ToLinear() * Intensity;

    protected internal override void OnEnabled() => World.Rendering.LightList.Add(this);

    protected internal override void OnDisabled() => World.Rendering.LightList.Remove(this);
}
