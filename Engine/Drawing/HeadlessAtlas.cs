using Engine.Text;

namespace Engine.Drawing;

/// <summary>An atlas for runs without a window: it computes sizes and paints nothing.</summary>
public sealed class HeadlessAtlas : IAtlas
{
    public int Generation => 0;

    public AtlasRegion White => default;

    public AtlasRegion Find(Sprite sprite, float pixelsPerUnit) => default;

    public GlyphPicture Find(in GlyphKey glyph)
    {
        var ink = Inter.Faces[glyph.Face].InkOf(glyph.Glyph);
        return new GlyphPicture(default, new Vector2(ink.X, ink.Y) * glyph.PixelSize, ink.Size * glyph.PixelSize, glyph.PixelSize);
    }
}
