namespace Engine.Rendering.Materials;

public enum PropertyKind
{
    Float = 0,
    Int = 1,
    Vector = 2,
    Color = 3,
    Texture = 4,
    Matrix = 5,
}

/// <summary>A shader property with its default value.</summary>
public sealed record ShaderProperty(PropertyId Id, PropertyKind Kind, Vector4 Default)
{
    public string Name => Id.Name;
}

/// <summary>When a surface is drawn within a frame; in between, lower numbers come first.</summary>
public static class RenderQueue
{
    public const int Background = 1000;
    public const int Opaque = 2000;
    public const int Transparent = 3000;

    /// <summary>Surfaces that bend what is seen through them.</summary>
    public const int Refracting = 3500;
}

public enum BlendKind
{
    None,

    /// <summary>Covers what is behind it by its alpha.</summary>
    Alpha,

    /// <summary>Adds its light to what is behind it.</summary>
    Additive,

    /// <summary>Colour already holds the alpha, so that one surface can both cover and glow.</summary>
    Premultiplied,
}

/// <summary>
/// How a kind of surface looks, as program text for the drawing device. Its settings are read from that text: each
/// <c>uniform</c> whose name begins with an underscore is one, and a comment behind it holds its default.
/// </summary>
public sealed class Shader : GraphicsAsset
{
    private readonly Dictionary<PropertyId, ShaderProperty> byId;

    public Shader(string name, string source)
        : base(name)
    {
        Source = source;
        Properties = ShaderText.ReadProperties(name, source);
        Passes = ShaderText.ReadPasses(source);
        Blend = ShaderText.ReadOption(source, "blend", BlendKind.None);
        IsTwoSided = ShaderText.ReadOption(source, "sides", 1) == 2;
        DefaultQueue = ShaderText.ReadOption(source, "queue", Blend == BlendKind.None ? RenderQueue.Opaque : RenderQueue.Transparent);
        byId = Properties.ToDictionary(property => property.Id);
    }

    public string Source { get; }

    public IReadOnlyList<ShaderProperty> Properties { get; }

    /// <summary>The names of the passes that surfaces of this kind take part in.</summary>
    public IReadOnlyList<string> Passes { get; }

    public BlendKind Blend { get; }

    public bool IsTwoSided { get; }

    public int DefaultQueue { get; }

    /// <summary>Looks up shaders that have not been loaded yet.</summary>
    public static Func<string, Shader?>? Library { get; set; }

    /// <summary>Property values for all shaders; renderers and materials override them.</summary>
    public static PropertyValues GlobalValues { get; } = new();

    public static Shader? Find(string name) => FindLoaded<Shader>().FirstOrDefault(shader => shader.Name == name) ?? Library?.Invoke(name);

    public ShaderProperty? Property(PropertyId id) => byId.GetValueOrDefault(id);
}
