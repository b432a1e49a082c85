/*
 * Turns file bytes into still or moving pictures by way of MovingPicture, and pixels into sprites.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;

namespace PDLX.Kit.Painting;

/// <inheritdoc/>
public sealed class PictureMaker : IPictureMaker
{
    public TexturePixels? Decode(ReadOnlySpan<byte> file)
    {
        using var picture = MovingPicture.Open(file);
        try
        {
            picture?.DecodeFrame(0);
            // Null if Open refused the file. The pixels are a managed array, so they outlive the
            // decoder disposed here.
            return picture?.Pixels;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    public IMovingPicture? DecodeMoving(ReadOnlySpan<byte> file) => MovingPicture.Open(file);

    public Sprite CreateSprite(string name, TexturePixels pixels, Borders border = default) => new PictureSprite(name, pixels, border);
}
