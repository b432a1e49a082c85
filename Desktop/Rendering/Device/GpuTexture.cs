/*
 * Keeps a painted texture on the card and brings it up to date when it is asked for. Of finds or
 * makes the copy stored in the texture, then calls Update if the version or the quality's mipmap
 * limit changed, and Filter if the anisotropy did. Update either uploads the levels in flipped
 * slices or, once the texture has released its pixels, only moves the largest level that is
 * sampled. All texture changes go through the spare unit.
 */
using System.Buffers;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>A painted texture in the memory of the graphics card. Its first row lies on top, at a v of 1.</summary>
internal sealed class GpuTexture : GpuResource
{
    /// <summary>The texture unit used for uploads, because the others may be bound for a pending draw call.</summary>
    public const TextureUnit SpareUnit = TextureUnit.Texture15;

    /// <summary>Smaller textures are never drawn at less than their size.</summary>
    private const int SmallestHalved = 512;

    /// <summary>
    /// Bounds the buffer for flipping: a picture 1024 wide needs 1024 * 4 * 64 bytes, or 256 KiB.
    /// </summary>
    private const int SliceRows = 64;

    /// <summary>
    /// Starting both at -1 makes a new copy differ from ordinary versions and limits, so its first
    /// use uploads.
    /// </summary>
    private int version = -1;
    private int halvings = -1;
    private AnisotropicFiltering filtering;

    public uint Id { get; } = Gl.GenTexture();

    public static GpuTexture Of(PaintedTexture texture, QualityLevel quality)
    {
        if (texture.DeviceCopy is not GpuTexture { IsLost: false } copy)
            texture.DeviceCopy = copy = new GpuTexture();
        if (copy.version != texture.Version || copy.halvings != quality.TextureMipmapLimit)
            copy.Update(texture, quality.TextureMipmapLimit);
        if (copy.filtering != quality.AnisotropicFiltering)
            copy.Filter(texture, quality.AnisotropicFiltering);
        return copy;
    }

    protected override void Free() => Gl.DeleteTexture(Id);

    private void Update(PaintedTexture texture, int times)
    {
        (version, halvings) = (texture.Version, times);
        Gl.ActiveTexture(SpareUnit);
        Gl.BindTexture(TextureTarget.Texture2D, Id);
        // With a limit of 1, a mipmapped 1024 x 1024 texture starts at level 1, thus 512 x 512,
        // while a 256 x 256 one keeps level 0.
        var first = texture.HasMips && Math.Max(texture.Width, texture.Height) >= SmallestHalved ? times : 0;
        if (texture.IsReleased)
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel, first);
        else
            Upload(texture, first);
    }

    /// <summary>Keeps textures sharp at flat angles. Without a graphics card this would take seconds, so it is left out there.</summary>
    private void Filter(PaintedTexture texture, AnisotropicFiltering wanted)
    {
        // Noted even when nothing is set below, so that Of doesn't call again for the same wish.
        filtering = wanted;
        if (!texture.HasMips || Gpu.IsSoftware)
            return;

        Gl.ActiveTexture(SpareUnit);
        Gl.BindTexture(TextureTarget.Texture2D, Id);
        Gl.TexParameter(
            TextureTarget.Texture2D,
            (TextureParameterName)GLEnum.TextureMaxAnisotropy,
            wanted switch
            {
                AnisotropicFiltering.Disable => 1f,
                AnisotropicFiltering.Enable => 4f,
                _ => 16f,
            }
        );
    }

    private static void Upload(PaintedTexture texture, int first)
    {
        var levels = texture.Levels;
        // Skipped levels leave no gap: with first at 1, source level 1 becomes level 0 on the
        // card.
        for (var level = first; level < levels.Count; level++)
            UploadRows(levels[level], level - first);

        var wrap = (int)(texture.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        var near = texture.IsPixelated ? GLEnum.Nearest : GLEnum.Linear;
        // Of 11 levels with one skipped, 10 are uploaded, so the last is number 9.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, levels.Count - 1 - first);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)near);
        Gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)(texture.HasMips ? GLEnum.LinearMipmapLinear : near)
        );
        // Only a full upload leaves every level on the card. After a shortened one the largest are
        // missing there, and a lower limit later would need them from the texture.
        if (first == 0)
            texture.Release();
        else
            texture.ReleaseMipmaps();
    }

    /// <summary>In slices, because touching fresh memory for a flipped copy of a large picture would cost more than the rest.</summary>
    private static unsafe void UploadRows(TexturePixels pixels, int level)
    {
        var (width, height) = (pixels.Width, pixels.Height);
        Gl.TexImage2D(
            TextureTarget.Texture2D,
            level,
            InternalFormat.Rgba8,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            null
        );
        // The rented array may be longer than asked and holds old bytes; only the rows that
        // FlipInto writes are sent.
        var slice = ArrayPool<byte>.Shared.Rent(width * 4 * Math.Min(SliceRows, height));
        for (var top = 0; top < height; top += SliceRows)
        {
            var rows = Math.Min(SliceRows, height - top);
            pixels.FlipInto(slice, top, rows);
            // OpenGL counts rows from the bottom. At a height of 100, the first slice of 64 rows
            // goes to row 36 and the remaining 36 rows go to row 0. The call copies the bytes
            // before it returns, so the slice can be filled again.
            Gl.TexSubImage2D<byte>(
                TextureTarget.Texture2D,
                level,
                0,
                height - top - rows,
                (uint)width,
                (uint)rows,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                slice
            );
        }

        ArrayPool<byte>.Shared.Return(slice);
    }
}
