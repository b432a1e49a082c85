/*
 * Encodes a real PNG in memory and checks that the decoder reads its size and returns null for
 * damaged or foreign bytes.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace Tests.Kit.Painting;

public sealed class PictureMakerTests
{
    private readonly PictureMaker pictures = new();

    [Fact]
    public void A_damaged_file_is_no_picture()
    {
        var file = PaintPicture();

        Assert.Equal((40, 30), (pictures.Decode(file)!.Width, pictures.Decode(file)!.Height));
        // Half the file still has the PNG signature, so recognising the format is not enough to
        // pass.
        Assert.Null(pictures.Decode(file.AsSpan(0, file.Length / 2)));
        Assert.Null(pictures.Decode("no picture"u8));
    }

    private static byte[] PaintPicture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(40, 30));
        surface.Canvas.Clear(SKColors.Orange);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
