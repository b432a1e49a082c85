namespace Engine.Rendering.Materials;

/// <summary>A texture made of pixels that were painted or loaded.</summary>
public sealed class PaintedTexture(string name, TexturePixels pixels) : Texture(name, pixels.Width, pixels.Height)
{
    private TexturePixels[]? levels;

    /// <summary>Takes the place of <see cref="Pixels"/>, which are then empty.</summary>
    private PackedPixels? packed;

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
    public bool IsReleased => Pixels.Bytes.Length == 0 && packed is null;

    public void Replace(TexturePixels pixels)
    {
        (Pixels, packed, levels) = (pixels, null, null);
        (Width, Height) = (pixels.Width, pixels.Height);
        MarkChanged();
    }

    /// <summary>Called by the renderer after it has uploaded all levels.</summary>
    public void Release()
    {
        if (IsOnlyDrawn)
            (Pixels, packed, levels) = (new TexturePixels(Width, Height, []), null, null);
    }

    /// <summary>
    /// Called by the renderer after it has uploaded only the smaller levels. The pixels stay for a higher quality, compressed in the
    /// background when nothing else reads them.
    /// </summary>
    public void ReleaseMipmaps()
    {
        levels = null;
        if (IsOnlyDrawn && packed is null)
            _ = PackAsync(Pixels);
    }

    private async Task PackAsync(TexturePixels pixels)
    {
        var made = await Task.Run(() => new PackedPixels(pixels));
        if (ReferenceEquals(pixels, Pixels))
            (Pixels, packed) = (pixels with { Bytes = [] }, made);
    }

    private TexturePixels[] MakeLevels()
    {
        var made = new List<TexturePixels> { packed?.Unpack() ?? Pixels };
        while (HasMips && Math.Max(made[^1].Width, made[^1].Height) > 1)
            made.Add(made[^1].Halved());
        return [.. made];
    }
}
