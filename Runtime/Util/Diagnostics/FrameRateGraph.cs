using Engine.Rendering.Materials;

namespace Lattix.Util.Diagnostics;

/// <summary>A picture with a column for each frame, in which height is frames per second. New columns overwrite the oldest.</summary>
internal sealed class FrameRateGraph
{
    public const int Width = 512;
    public const int Height = 128;

    private readonly TexturePixels pixels = new(Width, Height, new byte[Width * Height * 4]);
    private int frame;

    public FrameRateGraph() => Texture = new PaintedTexture("Frame rates", pixels) { HasMips = false };

    public PaintedTexture Texture { get; }

    public void Add(float seconds, float recentSeconds)
    {
        // The background colour alternates with each sweep, so that the newest column stands out.
        var grey = (byte)(frame / Width % 2 == 0 ? 100 : 50);
        for (var row = 0; row < Height; row++)
            Set(row, grey, grey, grey, 200);

        Mark(1f / seconds, (128, 128, 255), static rate => (255, 0, rate));
        Mark(1f / recentSeconds, (0, 255, 0), static rate => (rate, 255, 255));
        Texture.MarkChanged();
        frame++;
    }

    /// <param name="aboveTop">The colour of the top row for a rate that the picture has no room for.</param>
    private void Mark(float rate, (byte R, byte G, byte B) color, Func<byte, (byte R, byte G, byte B)> aboveTop)
    {
        var row = (int)MathF.Round(Math.Min(rate, byte.MaxValue));
        if (row >= Height)
            color = aboveTop((byte)row);
        Set(Math.Min(row, Height - 1), color.R, color.G, color.B, 255);
    }

    private void Set(int row, byte r, byte g, byte b, byte a)
    {
        var pixel = pixels.Bytes.AsSpan((((Height - 1 - row) * Width) + (frame % Width)) * 4, 4);
        (pixel[0], pixel[1], pixel[2], pixel[3]) = (r, g, b, a);
    }
}
