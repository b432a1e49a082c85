using Engine.Rendering.Materials;

namespace Engine.Drawing;

/// <summary>An animated picture, decoded frame by frame.</summary>
public interface IMovingPicture : IDisposable
{
    /// <summary>The frame that was decoded last. The next one is painted into the same bytes.</summary>
    TexturePixels Pixels { get; }

    /// <summary>How long each frame is seen.</summary>
    IReadOnlyList<double> FrameSeconds { get; }

    /// <summary>Decodes one frame into <see cref="Pixels"/>. Decoding in order is fastest.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    void DecodeFrame(int frame);
}
