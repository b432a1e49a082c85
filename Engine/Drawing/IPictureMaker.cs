using Engine.Rendering.Materials;

namespace Engine.Drawing;

/// <summary>Decodes picture files and creates sprites from pixels.</summary>
public interface IPictureMaker
{
    /// <summary>Reads a PNG, JPEG or WebP file on any thread; null when it is none, or damaged.</summary>
    TexturePixels? Decode(ReadOnlySpan<byte> file);

    /// <summary>Reads an animated GIF or WebP file; null when it is none.</summary>
    IMovingPicture? DecodeMoving(ReadOnlySpan<byte> file);

    Sprite CreateSprite(string name, TexturePixels pixels, Borders border = default);
}
