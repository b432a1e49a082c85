namespace Engine.Drawing;

/// <summary>A picture with pixels of its own, outside the shared pages: what a camera sees, or what the game writes itself.</summary>
public abstract class Texture(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;
}

/// <summary>Pixels that the game writes. They reach the screen after <see cref="Apply"/>.</summary>
public sealed class PixelTexture(int width, int height) : Texture(width, height)
{
    private readonly uint[] pixels = new uint[width * height];

    /// <summary>Top row first, as <see cref="Color.ToPremultipliedBytes"/> gives them.</summary>
    public Span<uint> Pixels => pixels;

    /// <summary>Counts the changes.</summary>
    public int Version { get; private set; }

    /// <param name="y">From the lower edge.</param>
    public void SetPixel(int x, int y, Color color) => pixels[((Height - 1 - y) * Width) + x] = color.ToPremultipliedBytes();

    public void Apply() => Version++;
}
