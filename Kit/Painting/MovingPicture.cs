using Engine.Drawing;
using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>Decodes a picture file frame by frame; one that stands still has one frame.</summary>
public sealed class MovingPicture : IMovingPicture
{
    /// <summary>A small file can describe a huge picture; this many pixels take 64 MB.</summary>
    private const long MostPixels = 4096 * 4096;

    private readonly SKCodec codec;
    private readonly SKImageInfo info;
    private int decodedFrame = -1;

    private MovingPicture(SKCodec codec)
    {
        this.codec = codec;
        info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul);
        Pixels = new TexturePixels(info.Width, info.Height, new byte[info.BytesSize]);
        FrameSeconds = codec.FrameInfo is { Length: > 0 } frames ? [.. frames.Select(frame => frame.Duration / 1000.0)] : [0.0];
    }

    public TexturePixels Pixels { get; }

    public IReadOnlyList<double> FrameSeconds { get; }

    /// <summary>Null when the bytes are no picture, or one that is too large.</summary>
    public static MovingPicture? Open(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        var codec = SKCodec.Create(data);
        if (codec is not null && (long)codec.Info.Width * codec.Info.Height <= MostPixels)
            return new MovingPicture(codec);

        codec?.Dispose();
        return null;
    }

    public unsafe void DecodeFrame(int frame)
    {
        // A partial frame is painted over the previous one; the decoder handles all other cases itself.
        var isNext = decodedFrame >= 0 && codec.FrameInfo[frame].RequiredFrame == decodedFrame;
        fixed (byte* target = Pixels.Bytes)
        {
            var result = codec.GetPixels(info, (nint)target, new SKCodecOptions(frame, isNext ? decodedFrame : -1));
            if (result != SKCodecResult.Success)
                throw new InvalidDataException($"The picture is damaged: {result}.");
        }

        decodedFrame = frame;
    }

    public void Dispose() => codec.Dispose();
}
