/*
 * Wraps a framebuffer together with the images it draws into. With one sample these are textures
 * that shaders can read; with more they are renderbuffers, whose content has to be copied into
 * another target by ResolveTo first. The constructor creates and checks everything, and the size
 * and format stay fixed afterwards. Drawing starts with Bind, BindMip or BindOutput, which also
 * set the viewport; the copy methods leave their own framebuffers bound, so bind again before
 * drawing.
 */
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

internal enum TargetFormat
{
    /// <summary>HDR colour with alpha.</summary>
    Light,

    /// <summary>HDR colour without alpha, at half the memory.</summary>
    SmallLight,

    /// <summary>Tone-mapped colour.</summary>
    Color,

    /// <summary>Two signed channels, for motion vectors.</summary>
    Motion,

    /// <summary>Depth only, for shadow comparisons.</summary>
    ShadowDepth,
}

/// <summary>A render target that can be sampled afterwards.</summary>
internal sealed class GpuTarget : GpuResource
{
    /// <summary>
    /// Both stay 0 unless the target has several samples.
    /// </summary>
    private readonly uint colorBuffer;
    private readonly uint depthBuffer;

    /// <param name="samples">More than 1 can only be read after <see cref="ResolveTo"/>.</param>
    public GpuTarget(int width, int height, TargetFormat format, bool hasDepth = false, int samples = 1, int mips = 1)
    {
        (Width, Height, Samples, Mips) = (width, height, samples, mips);
        // Attach binds new textures, and on the spare unit this doesn't disturb those bound for
        // drawing.
        Gl.ActiveTexture(GpuTexture.SpareUnit);
        Frame = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
        if (samples > 1)
        {
            colorBuffer = Buffer(FramebufferAttachment.ColorAttachment0, InternalFormatOf(format));
            if (hasDepth)
                depthBuffer = Buffer(FramebufferAttachment.DepthAttachment, InternalFormat.DepthComponent24);
        }
        else
        {
            if (format == TargetFormat.ShadowDepth)
            {
                // Without a colour image the framebuffer must be told that no colour is written or
                // read, or OpenGL 3.3 may call it incomplete.
                Gl.DrawBuffer(DrawBufferMode.None);
                Gl.ReadBuffer(ReadBufferMode.None);
            }
            else
            {
                Texture = Attach(FramebufferAttachment.ColorAttachment0, InternalFormatOf(format), PixelFormat.Rgba, mips);
            }

            if (hasDepth || format == TargetFormat.ShadowDepth)
                DepthTexture = Attach(
                    FramebufferAttachment.DepthAttachment,
                    InternalFormat.DepthComponent24,
                    PixelFormat.DepthComponent,
                    1
                );
            // This relies on the depth texture still being bound from the Attach call just above.
            if (format == TargetFormat.ShadowDepth)
                MakeComparable();
        }

        // Drivers may refuse a combination of format and samples; it shows here rather than as an
        // empty picture later.
        var state = Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (state != GLEnum.FramebufferComplete)
            throw new InvalidOperationException(
                $"The graphics card cannot draw into a {width} x {height} picture of {format} with {samples} samples: {state}."
            );
    }

    public int Width { get; }

    public int Height { get; }

    public int Samples { get; }

    /// <summary>The number of mipmap levels.</summary>
    public int Mips { get; }

    public uint Frame { get; }

    /// <summary>
    /// 0 for a target with several samples and for ShadowDepth.
    /// </summary>
    public uint Texture { get; }

    /// <summary>
    /// 0 when there are several samples, or no depth was asked for and the format isn't
    /// ShadowDepth.
    /// </summary>
    public uint DepthTexture { get; }

    /// <param name="target">The window, in the given size, when there is none.</param>
    public static void BindOutput(GpuTarget? target, int width, int height)
    {
        // A given target uses its own size, and the width and height passed in are ignored.
        if (target is not null)
        {
            target.Bind();
            return;
        }

        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    public void Bind(int mip = 0)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
        // Sizes halve per level, rounded down but at least 1: 300 x 200 at level 3 is 37 x 25.
        // Only the viewport follows the level here; the attached level stays what BindMip last
        // chose.
        Gl.Viewport(0, 0, (uint)Math.Max(1, Width >> mip), (uint)Math.Max(1, Height >> mip));
    }

    /// <summary>Binds a mipmap level for drawing; the shader may sample the next larger one.</summary>
    public void BindMip(int mip)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
        // The attachment outlasts this call, so after the last level BindMip(0) is needed before
        // normal drawing.
        Gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            Texture,
            mip
        );
        Bind(mip);
    }

    /// <summary>Limits sampling to the mipmap levels that are not being drawn.</summary>
    public void ReadUpTo(int mip)
    {
        // The limit is stored in the texture and holds for later reads too, until it is set again.
        Gl.ActiveTexture(GpuTexture.SpareUnit);
        Gl.BindTexture(TextureTarget.Texture2D, Texture);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, mip);
    }

    /// <summary>
    /// OpenGL resolves samples only between rectangles of equal size, so the target must match this
    /// one's width and height. With depth, it needs a depth image as well.
    /// </summary>
    public void ResolveTo(GpuTarget target, bool withDepth)
    {
        CopyTo(target, target.Width, target.Height);
        if (withDepth)
            CopyDepthTo(target);
    }

    /// <param name="target">The window when there is none.</param>
    public void CopyTo(GpuTarget? target, int width, int height)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Frame);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target?.Frame ?? 0);
        // Equal sizes copy texel for texel; Linear smooths only when the picture is scaled.
        var filter = (width, height) == (Width, Height) ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, filter);
    }

    public void CopyDepthTo(GpuTarget target)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Frame);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target.Frame);
        // OpenGL accepts only Nearest for depth, even between different sizes.
        Gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            0,
            target.Width,
            target.Height,
            ClearBufferMask.DepthBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    protected override void Free()
    {
        // Images that weren't created have the name 0, which OpenGL ignores when deleting.
        Gl.DeleteFramebuffer(Frame);
        Gl.DeleteTexture(Texture);
        Gl.DeleteTexture(DepthTexture);
        Gl.DeleteRenderbuffer(colorBuffer);
        Gl.DeleteRenderbuffer(depthBuffer);
    }

    /// <summary>
    /// ShadowDepth also falls to the last case, but with one sample the constructor makes no colour
    /// image for it, so the result isn't used.
    /// </summary>
    private static InternalFormat InternalFormatOf(TargetFormat format) =>
        format switch
        {
            TargetFormat.Light => InternalFormat.Rgba16f,
            TargetFormat.SmallLight => InternalFormat.R11fG11fB10f,
            TargetFormat.Motion => InternalFormat.RG16f,
            _ => InternalFormat.Rgba8,
        };

    /// <summary>
    /// Makes a multisampled image and attaches it to the bound framebuffer, so Frame must be bound
    /// and the size and samples set beforehand.
    /// </summary>
    private uint Buffer(FramebufferAttachment place, InternalFormat format)
    {
        var buffer = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)Width, (uint)Height);
        Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    private unsafe uint Attach(FramebufferAttachment place, InternalFormat format, PixelFormat pixels, int mips)
    {
        var texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        // Passing null reserves memory without filling it, so the content is undefined until
        // something is drawn or copied there.
        for (var mip = 0; mip < mips; mip++)
            Gl.TexImage2D(
                TextureTarget.Texture2D,
                mip,
                format,
                (uint)Math.Max(1, Width >> mip),
                (uint)Math.Max(1, Height >> mip),
                0,
                pixels,
                PixelType.Float,
                null
            );

        // Without this limit OpenGL would expect a chain down to 1 x 1, and a texture with fewer
        // levels would count as incomplete under a mipmap filter.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, mips - 1);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)(mips > 1 ? GLEnum.LinearMipmapLinear : GLEnum.Linear)
        );
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, place, TextureTarget.Texture2D, texture, 0);
        return texture;
    }

    /// <summary>Enables depth comparison, so that a sample returns the lit share of four texels.</summary>
    private static void MakeComparable()
    {
        // A sample gives 1 where the reference depth is less than or equal to the stored one, else
        // 0; the linear filter set in Attach blends the results.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
    }
}
