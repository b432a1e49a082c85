/*
 * Holds the values that FrameBlock fills and copies byte for byte into a uniform buffer. Matrices
 * and vectors come first and four integers close the block, which leaves no gaps between fields.
 * Adding, moving or resizing a field shifts all that follow it, so the shader's block has to
 * change in step.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Rendering;

namespace PDLX.Desktop.Rendering;

/// <summary>The per-frame uniforms, laid out like the block in frame.glsl.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct FrameData
{
    public const int MaxCovers = 4;
    public const int MaxLamps = 8;
    public const int MaxShadowPictures = 4;

    public Matrix4x4 ViewProjection;
    public Vector4 Eye;
    public Vector4 SunDirection;
    public Vector4 SunLight;
    public Vector4 SkyLight;
    public Vector4 GroundLight;
    public Vector4 GroundColor;
    public Vector4 Zenith;
    public Vector4 HorizonToSun;
    public Vector4 HorizonAway;
    public Vector4 Glow;
    public Vector4 Fog;
    public Vector4 FloodRows;
    public Vector4 Picture;
    public Vector4 ColorMatrixRed;
    public Vector4 ColorMatrixGreen;
    public Vector4 ColorMatrixBlue;
    public Vector4 Tone;
    public Vector4 Vignette;
    public Vector4 VignetteColor;
    public Matrices Shadow;
    public Vector4 ShadowStep;
    public LightBoxData LightBoxes;
    public CoverData Covers;
    public LampData Lamps;
    /// <summary>
    /// Tells how many entries of the array are valid; the ones behind may be left over from an
    /// earlier frame.
    /// </summary>
    public int LightBoxCount;
    public int CoverCount;
    public int LampCount;
    public int ShadowPictureCount;

    /// <summary>
    /// An inline array repeats its single field in place, so the elements are part of the copied
    /// bytes and not a reference.
    /// </summary>
    [InlineArray(MaxShadowPictures)]
    public struct Matrices
    {
        private Matrix4x4 first;
    }

    [InlineArray(SceneLook.MaxLightBoxes * 2)]
    public struct LightBoxData
    {
        private Vector4 first;
    }

    [InlineArray(MaxCovers * 3)]
    public struct CoverData
    {
        private Vector4 first;
    }

    /// <summary>
    /// A lamp takes two vectors: position with range, then radiance.
    /// </summary>
    [InlineArray(MaxLamps * 2)]
    public struct LampData
    {
        private Vector4 first;
    }
}
