/*
 * Lays a material's own property values over its shader's defaults. The Set overloads write to
 * Values, and the colour and main texture properties use the same path with fixed ids. Vector,
 * float, int and colour reads all pass through GetVector, which can fall back to global values and
 * the shader, while textures and matrices are looked up in Values alone. Replacing the shader
 * keeps the stored values and raises Version.
 */
namespace Engine.Rendering.Materials;

/// <summary>A shader with its property values; unset properties take the shader's defaults.</summary>
public sealed class Material : GraphicsAsset
{
    private static readonly PropertyId MainTextureId = "_MainTex";
    private static readonly PropertyId MainTexturePlacementId = "_MainTex_ST";
    private static readonly PropertyId ColorId = "_BaseColor";

    private Shader shader;
    /// <summary>
    /// Null follows the shader's default queue, even after the shader is replaced; a number set
    /// here outlasts that change.
    /// </summary>
    private int? renderQueue;

    public Material(Shader shader, string? name = null)
        : base(name ?? shader.Name) => this.shader = shader;

    /// <summary>Creates an independent copy.</summary>
    public Material(Material original)
        : this(original.shader, original.Name)
    {
        // Version and DeviceCopy are not carried over, so the copy starts at version 0 without a
        // GPU copy.
        Values.CopyFrom(original.Values);
        renderQueue = original.renderQueue;
        IsInstanced = original.IsInstanced;
    }

    public Shader Shader
    {
        get => shader;
        set
        {
            shader = value;
            MarkChanged();
        }
    }

    public PropertyValues Values { get; } = new();

    public int RenderQueue
    {
        get => renderQueue ?? shader.DefaultQueue;
        set => renderQueue = value;
    }

    /// <summary>Whether many copies may be drawn in one call.</summary>
    public bool IsInstanced { get; set; }

    public Color Color
    {
        get => GetColor(ColorId);
        set => Set(ColorId, value);
    }

    public Texture? MainTexture
    {
        get => GetTexture(MainTextureId);
        set => Set(MainTextureId, value);
    }

    public Vector2 MainTextureScale
    {
        get => new(MainTexturePlacement.X, MainTexturePlacement.Y);
        // Scale and offset share one vector, scale in X and Y, offset in Z and W, so each setter
        // must write the other half back. Setting scale (2, 2) on an untouched material stores (2,
        // 2, 0, 0).
        set => Set(MainTexturePlacementId, new Vector4(value, MainTextureOffset.X, MainTextureOffset.Y));
    }

    public Vector2 MainTextureOffset
    {
        get => new(MainTexturePlacement.Z, MainTexturePlacement.W);
        set => Set(MainTexturePlacementId, new Vector4(MainTextureScale, value.X, value.Y));
    }

    /// <summary>The settings that hold a texture, in the shader's order.</summary>
    public IEnumerable<ShaderProperty> TextureProperties => shader.Properties.Where(property => property.Kind == PropertyKind.Texture);

    private Vector4 MainTexturePlacement =>
        Values.TryGet(MainTexturePlacementId, out Vector4 placement) ? placement : new Vector4(1f, 1f, 0f, 0f);

    /// <summary>
    /// Asks whether the shader declares the property, not whether this material has set it.
    /// </summary>
    public bool Has(PropertyId id) => shader.Property(id) is not null;

    public float GetFloat(PropertyId id) => GetVector(id).X;

    /// <summary>
    /// The cast drops the fraction: 2.9 reads as 2.
    /// </summary>
    public int GetInt(PropertyId id) => (int)GetVector(id).X;

    public Color GetColor(PropertyId id)
    {
        var value = GetVector(id);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    /// <summary>
    /// The material's own value wins over the global one, and that over the shader's default; a
    /// property unknown to all three reads as zero.
    /// </summary>
    public Vector4 GetVector(PropertyId id) =>
        Values.TryGet(id, out Vector4 value) || Shader.GlobalValues.TryGet(id, out value) ? value : shader.Property(id)?.Default ?? default;

    public Texture? GetTexture(PropertyId id) => Values.TryGet(id, out Texture? texture) ? texture : null;

    public Matrix4x4 GetMatrix(PropertyId id) => Values.TryGet(id, out Matrix4x4 value) ? value : Matrix4x4.Identity;

    /// <summary>Sets a property. One that the shader lacks is stored and has no effect.</summary>
    public Material Set(PropertyId id, float value)
    {
        Values.Set(id, value);
        return this;
    }

    public Material Set(PropertyId id, Color value)
    {
        Values.Set(id, value);
        return this;
    }

    public Material Set(PropertyId id, Vector4 value)
    {
        Values.Set(id, value);
        return this;
    }

    public Material Set(PropertyId id, Matrix4x4 value)
    {
        Values.Set(id, value);
        return this;
    }

    public Material Set(PropertyId id, Texture? value)
    {
        Values.Set(id, value);
        return this;
    }
}
