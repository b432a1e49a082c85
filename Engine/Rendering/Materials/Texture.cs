namespace Engine.Rendering.Materials;

public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>A picture that surfaces show.</summary>
public abstract class Texture(string name, int width, int height) : GraphicsAsset(name)
{
    public int Width { get; protected set; } = width;

    public int Height { get; protected set; } = height;

    public TextureWrap Wrap { get; init; }

    /// <summary>When set, the texture is sampled without filtering.</summary>
    public bool IsPixelated { get; init; }
}
