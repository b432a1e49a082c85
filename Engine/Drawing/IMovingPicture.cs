using Engine.Rendering.Materials;

namespace Engine.Drawing;

/// <summary>A picture made of frames that follow each other.</summary>
public interface IMovingPicture : IDisposable
{
    /// <summary>The frame that was decoded last. The next one is painted into the same bytes.</summary>
    TexturePixels Pixels { get; }

    /// <summary>How long each frame is seen.</summary>
    IReadOnlyList<double> FrameSeconds { get; }

    /// <summary>Cheapest in their order.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    void DecodeFrame(int frame);
}
