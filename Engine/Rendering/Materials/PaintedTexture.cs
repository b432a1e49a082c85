namespace Engine.Rendering.Materials;

/// <summary>A texture made of pixels that were painted or loaded.</summary>
public sealed class PaintedTexture(string name, TexturePixels pixels) : Texture(name, pixels.Width, pixels.Height)
{
    private TexturePixels[]? levels;

    public TexturePixels Pixels { get; private set; } = pixels;

    /// <summary>When set, the texture has mipmaps.</summary>
    public bool HasMips { get; init; } = true;

    /// <summary>When set, the pixels are released after their upload, to save memory.</summary>
    public bool IsOnlyDrawn { get; init; }

    /// <summary>
    /// The pixels and their mipmaps. Read this on the background thread that paints, so that the first frame need not compute them.
    /// </summary>
    public IReadOnlyList<TexturePixels> Levels => levels ??= MakeLevels();

    /// <summary>True once the pixels have been uploaded and released.</summary>
    public bool IsReleased => Pixels.Bytes.Length == 0;

    public void Replace(TexturePixels pixels)
    {
        (Pixels, levels) = (pixels, null);
        (Width, Height) = (pixels.Width, pixels.Height);
        MarkChanged();
    }

    /// <summary>Called by the renderer after it has uploaded all levels.</summary>
    public void Release()
    {
        if (IsOnlyDrawn)
            (Pixels, levels) = (new TexturePixels(Width, Height, []), null);
    }

    /// <summary>Called by the renderer after it has uploaded only the smaller levels. The pixels stay for a higher quality.</summary>
    public void ReleaseMipmaps() => levels = null;

    private TexturePixels[] MakeLevels()
    {
        var made = new List<TexturePixels> { Pixels };
        while (HasMips && Math.Max(made[^1].Width, made[^1].Height) > 1)
            made.Add(made[^1].Halved());
        return [.. made];
    }
}
