using Engine.Drawing;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Window;
using Raylib_cs;

namespace Tests.Desktop;

/// <summary>What a window showed, for looking at single pixels.</summary>
/// <param name="Pixels">0xRRGGBB, lowest row first.</param>
public sealed record WindowPicture(int Width, uint[] Pixels)
{
    public uint At(int x, int y) => Pixels[(y * Width) + x];

    public uint At(Vector2 point) => At((int)point.X, (int)point.Y);
}

public static class WindowPictures
{
    /// <summary>Paints over black and reads the result back.</summary>
    public static WindowPicture Draw(this GameWindow window, Action<Painter> paint)
    {
        using var renderer = new UiRenderer(_ => 0);
        var layers = new ScreenLayers();
        layers.Add(new TestLayer(paint));

        window.BeginPicture();
        renderer.Draw(layers, window.Width, window.Height);
        var picture = window.Read();
        window.EndPicture();
        return picture;
    }

    /// <summary>Call it before the picture ends.</summary>
    public static unsafe WindowPicture Read(this GameWindow window)
    {
        var (width, height) = (window.Width, window.Height);
        var image = Raylib.LoadImageFromScreen();
        var colors = new ReadOnlySpan<Raylib_cs.Color>(image.Data, width * height);
        var pixels = new uint[width * height];
        for (var i = 0; i < pixels.Length; i++)
        {
            var color = colors[((height - 1 - (i / width)) * width) + (i % width)];
            pixels[i] = ((uint)color.R << 16) | ((uint)color.G << 8) | color.B;
        }

        Raylib.UnloadImage(image);
        return new WindowPicture(width, pixels);
    }

    private sealed class TestLayer(Action<Painter> paint) : IScreenLayer
    {
        public int Order => 0;

        public void Paint(Painter painter) => paint(painter);
    }
}
