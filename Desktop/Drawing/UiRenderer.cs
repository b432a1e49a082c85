using Engine.Drawing;
using Engine.Rendering.Materials;

namespace PDLX.Desktop.Drawing;

/// <summary>Draws the layers of a world over its 3D picture.</summary>
public sealed class UiRenderer : IDisposable
{
    private readonly Atlas atlas = new();
    private readonly DrawList list = new();
    private readonly Painter painter;
    private readonly UiBatch batch;

    /// <param name="textureOf">The device's number of a texture that the 3D drawing keeps.</param>
    /// <param name="restoreDepth">Brings the depth of the 3D picture to the window, for sprites that stand in the scene.</param>
    public UiRenderer(Func<Texture, uint> textureOf, Action? restoreDepth = null)
    {
        painter = new Painter(list, atlas);
        batch = new UiBatch(atlas, textureOf, restoreDepth);
    }

    public void Draw(ScreenLayers layers, int width, int height)
    {
        atlas.BeginFrame();
        list.Clear();
        layers.Paint(painter);
        batch.Draw(list, width, height);
    }

    public void Dispose()
    {
        batch.Dispose();
        atlas.Dispose();
    }
}
