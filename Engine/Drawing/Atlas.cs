namespace Engine.Drawing;

/// <summary>Where a picture lies on an atlas page.</summary>
public readonly record struct AtlasRegion(int Page, Vector2 UvMin, Vector2 UvMax);

/// <summary>What one glyph picture shows. Sizes are in pixels of the window.</summary>
public readonly record struct GlyphKey(int Face, uint Glyph, int PixelSize, GlyphLayer Layer, byte SubPixel = 0);

public enum GlyphLayer : byte
{
    Fill,
    Outline,
    Shadow,
}

/// <param name="Offset">From the pen's place on the baseline to the picture's lower left corner, in pixels, y up.</param>
public readonly record struct GlyphPicture(AtlasRegion Region, Vector2 Offset, Vector2 Size);

/// <summary>Holds the pictures of the UI on shared pages. Without a window the pages stay empty, but all sizes are right.</summary>
public interface IAtlas
{
    /// <summary>Pixels per unit that pictures are painted for. A change empties the atlas.</summary>
    float Scale { get; }

    /// <summary>Counts up when regions handed out before are no longer valid.</summary>
    int Generation { get; }

    /// <summary>An opaque white pixel, for plain shapes.</summary>
    AtlasRegion White { get; }

    AtlasRegion Find(Sprite sprite);

    GlyphPicture Find(in GlyphKey glyph);
}
