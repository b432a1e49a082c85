using Engine.Rendering;
using Engine.Rendering.Materials;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>A painted texture in the memory of the graphics card. Its first row lies on top, at a v of 1.</summary>
internal sealed class GpuTexture : GpuResource
{
    /// <summary>For work on textures, because the other units may hold what a draw call is about to use.</summary>
    public const TextureUnit SpareUnit = TextureUnit.Texture15;

    private int version = -1;
    private int halvings = -1;

    public uint Id { get; } = Gl.GenTexture();

    public static GpuTexture Of(PaintedTexture texture, QualityLevel quality)
    {
        if (texture.DeviceCopy is not GpuTexture copy)
            texture.DeviceCopy = copy = new GpuTexture();
        if (copy.version != texture.Version || copy.halvings != quality.TextureMipmapLimit)
            copy.Upload(texture, quality);
        return copy;
    }

    protected override void Free() => Gl.DeleteTexture(Id);

    private void Upload(PaintedTexture texture, QualityLevel quality)
    {
        (version, halvings) = (texture.Version, quality.TextureMipmapLimit);
        var pixels = texture.Pixels;
        for (var i = 0; i < halvings && texture.HasMips && Math.Max(pixels.Width, pixels.Height) > 256; i++)
            pixels = pixels.Halved();

        Gl.ActiveTexture(SpareUnit);
        Gl.BindTexture(TextureTarget.Texture2D, Id);
        Gl.TexImage2D<byte>(
            TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)pixels.Width, (uint)pixels.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.Flipped().Bytes);
        if (texture.HasMips)
            Gl.GenerateMipmap(TextureTarget.Texture2D);

        var wrap = (int)(texture.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        var near = texture.IsPixelated ? GLEnum.Nearest : GLEnum.Linear;
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)near);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(texture.HasMips ? GLEnum.LinearMipmapLinear : near));
    }
}
