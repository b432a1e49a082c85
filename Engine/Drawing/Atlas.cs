namespace Engine.Drawing;

/// <summary>Where a picture lies on an atlas page.</summary>
/// <param name="UvMin">Belongs to the picture's lower left corner.</param>
/// <param name="UvMax">Belongs to the picture's upper right corner.</param>
/// <param name="Size">In pixels.</param>
public readonly record struct AtlasRegion(int Page, Vector2 UvMin, Vector2 UvMax, Vector2 Size = default)
{
    /// <summary>The place of a fraction of the picture, (0, 0) being its lower left corner.</summary>
    public Vector2 At(Vector2 fraction) => UvMin + ((UvMax - UvMin) * fraction);
}

/// <summary>Identifies one rasterised glyph.</summary>
/// <param name="PixelSize">Height of the em in pixels of the window.</param>
/// <param name="SubPixel">Quarters of a pixel that the letter stands to the right.</param>
/// <param name="Lean">Shear in hundredths of the height, top to the right.</param>
public readonly record struct GlyphKey(int Face, uint Glyph, int PixelSize, GlyphLayer Layer, byte SubPixel = 0, sbyte Lean = 0);

public enum GlyphLayer : byte
{
    Fill,
    Outline,
    Shadow,
}

/// <param name="Offset">From the pen's place on the baseline to the picture's lower left corner, in pixels, y up.</param>
/// <param name="Size">In pixels; zero for a blank.</param>
/// <param name="PixelSize">The em that was painted.</param>
public readonly record struct GlyphPicture(AtlasRegion Region, Vector2 Offset, Vector2 Size, int PixelSize);

/// <summary>Holds the pictures of the UI on shared pages. Without a window the pages stay empty, but all sizes are right.</summary>
public interface IAtlas
{
    /// <summary>Increases when earlier regions become invalid; never while a frame is being painted.</summary>
    int Generation { get; }

    /// <summary>An opaque white pixel, for plain shapes.</summary>
    AtlasRegion White { get; }

    /// <summary>The sprite with its margin, painted at about this size.</summary>
    AtlasRegion Find(Sprite sprite, float pixelsPerUnit);

    /// <summary>The glyph in this size, or in one near it that the caller scales.</summary>
    GlyphPicture Find(in GlyphKey glyph);
}
