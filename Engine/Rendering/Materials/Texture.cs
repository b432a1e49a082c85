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
    /// <summary>Half as wide and high, each pixel the average of four.</summary>
    public TexturePixels Halved()
    {
        var (width, height) = (Math.Max(1, Width / 2), Math.Max(1, Height / 2));
        var (right, below) = (Width > 1 ? 4 : 0, Height > 1 ? Width * 4 : 0);
        var half = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            var from = y * 2 * Width * 4;
            for (var to = y * width * 4; to < (y + 1) * width * 4; to += 4, from += 8)
            {
                for (var part = 0; part < 4; part++)
                {
                    var i = from + part;
                    half[to + part] = (byte)((Bytes[i] + Bytes[i + right] + Bytes[i + below] + Bytes[i + right + below] + 2) / 4);
                }
            }
        }

        return new TexturePixels(width, height, half);
    }

    /// <summary>Top and bottom changed over, as graphics cards see pictures.</summary>
    public TexturePixels Flipped()
    {
        var flipped = new byte[Bytes.Length];
        var row = Width * 4;
        for (var y = 0; y < Height; y++)
            Bytes.AsSpan(y * row, row).CopyTo(flipped.AsSpan((Height - 1 - y) * row));
        return this with { Bytes = flipped };
    }
}

/// <summary>A texture made of pixels that were painted or loaded.</summary>
public sealed class PaintedTexture(string name, TexturePixels pixels) : Texture(name, pixels.Width, pixels.Height)
{
    public TexturePixels Pixels { get; private set; } = pixels;

    /// <summary>Keeps smaller copies, so that far surfaces don't flicker.</summary>
    public bool HasMips { get; init; } = true;

    public void Replace(TexturePixels pixels)
    {
        Pixels = pixels;
        (Width, Height) = (pixels.Width, pixels.Height);
        MarkChanged();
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
