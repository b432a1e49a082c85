/*
 * Lets a test paint into the shared window and look at single pixels of the result. Draw wraps the
 * paint action in a layer, renders it and returns the pixels as a WindowPicture. It has to run on
 * the window's thread, inside the fixture's Run.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Window;

namespace Tests.Desktop;

/// <summary>What a window showed, for looking at single pixels.</summary>
public sealed record WindowPicture(TexturePixels Pixels)
{
    /// <summary>0xRRGGBB.</summary>
    /// <param name="y">From the lower edge.</param>
    public uint At(int x, int y)
    {
        // Rows are stored from the top, four bytes a pixel: in a height of 720, y = 0 is row 719.
        // Both x and y must lie inside the picture.
        var color = Pixels.Bytes.AsSpan((((Pixels.Height - 1 - y) * Pixels.Width) + x) * 4);
        return ((uint)color[0] << 16) | ((uint)color[1] << 8) | color[2];
    }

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
        var picture = new WindowPicture(window.ReadPicture());
        window.EndPicture();
        return picture;
    }

    private sealed class TestLayer(Action<Painter> paint) : IScreenLayer
    {
        public int Order => 0;

        public void Paint(Painter painter) => paint(painter);
    }
}
