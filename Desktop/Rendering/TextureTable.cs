/*
 * Turns the engine's textures into OpenGL names that can be bound to a unit. Find picks the way by
 * type: null becomes white, painted textures go through GpuTexture with the current Quality, and
 * render textures get a target that TargetOf creates on first use and keeps in the texture itself.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;
using Texture = Engine.Rendering.Materials.Texture;

namespace PDLX.Desktop.Rendering;

/// <summary>Finds the OpenGL name of a texture, uploading it first when it is new or has changed.</summary>
internal sealed class TextureTable
{
    private readonly PaintedTexture white = Plain("white", 255);
    private readonly PaintedTexture black = Plain("black", 0);

    public QualityLevel Quality { get; set; } = QualityLevels.All[0];

    public uint White => Find(white);

    public uint Black => Find(black);

    public uint Find(Texture? texture) =>
        texture switch
        {
            null => White,
            PaintedTexture painted => GpuTexture.Of(painted, Quality).Id,
            RenderTexture target => TargetOf(target).Texture,
            _ => throw new NotSupportedException($"Textures of the kind {texture.GetType().Name} cannot be drawn."),
        };

    public static GpuTarget TargetOf(RenderTexture texture)
    {
        // A lost target is replaced like a missing one, and its former contents are not restored.
        if (texture.DeviceCopy is not GpuTarget { IsLost: false } target)
        {
            // A cube is kept as a grid of faces in one flat texture, so the size is multiplied by
            // the grid.
            var (columns, rows) = texture.IsCube ? (CubeFaces.Columns, CubeFaces.Rows) : (1, 1);
            texture.DeviceCopy = target = new GpuTarget(
                texture.Width * columns,
                texture.Height * rows,
                texture.IsHdr ? TargetFormat.Light : TargetFormat.Color,
                hasDepth: true
            );
        }

        return target;
    }

    public static void Bind(int unit, uint texture)
    {
        // BindTexture acts on the active unit, so the unit must be chosen first.
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gpu.Gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    /// <summary>
    /// Alpha gets the same value as the colours, so black is also fully transparent.
    /// </summary>
    private static PaintedTexture Plain(string name, byte value) =>
        new(name, new TexturePixels(1, 1, [value, value, value, value])) { HasMips = false };
}
