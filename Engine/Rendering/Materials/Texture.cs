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

    /// <summary>Shows single pixels when enlarged.</summary>
    public bool IsPixelated { get; init; }
}

/// <summary>Rows from top to bottom, four bytes R, G, B, A for each pixel, straight alpha.</summary>
public sealed record TexturePixels(int Width, int Height, byte[] Bytes)
{
    /// <summary>Top and bottom changed over, as graphics cards see pictures.</summary>
    public TexturePixels Flipped()
    {
        var flipped = new byte[Bytes.Length];
        FlipInto(flipped, 0, Height);
        return this with { Bytes = flipped };
    }

    /// <summary>Copies some rows in reverse order.</summary>
    public void FlipInto(Span<byte> target, int firstRow, int rows)
    {
        var row = Width * 4;
        for (var y = 0; y < rows; y++)
            Bytes.AsSpan((firstRow + y) * row, row).CopyTo(target[((rows - 1 - y) * row)..]);
    }
}

/// <summary>A texture made of pixels that were painted or loaded.</summary>
public sealed class PaintedTexture(string name, TexturePixels pixels) : Texture(name, pixels.Width, pixels.Height)
{
    private static readonly TexturePixels Gone = new(0, 0, []);

    /// <summary>Empty once the device has taken them, when they are <see cref="IsOnlyDrawn"/>.</summary>
    public TexturePixels Pixels { get; private set; } = pixels;

    /// <summary>Keeps smaller copies, so that far surfaces don't flicker.</summary>
    public bool HasMips { get; init; } = true;

    /// <summary>Nobody reads the pixels again after the first picture, so large ones needn't stay in memory twice.</summary>
    public bool IsOnlyDrawn { get; init; }

    public void Replace(TexturePixels pixels)
    {
        Pixels = pixels;
        (Width, Height) = (pixels.Width, pixels.Height);
        MarkChanged();
    }

    /// <summary>Called by the device that has its own copy now.</summary>
    public void Release()
    {
        if (IsOnlyDrawn)
            Pixels = Gone;
    }
}

/// <summary>A texture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>Six square pictures, looking along x, -x, y, -y, z and -z.</summary>
    public bool IsCube { get; init; }

    /// <summary>Holds light brighter than white.</summary>
    public bool IsHdr { get; init; }
}
