using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Drawing;

/// <summary>A texture that many pictures share. They stand in rows, like books on shelves.</summary>
internal sealed class AtlasPage(int size) : GpuResource
{
    public const int UsualSize = 2048;

    private readonly List<Shelf> shelves = [];
    private int shelvesTop;

    public int Size { get; } = size;

    public uint Texture { get; } = CreateTexture(size);

    /// <summary>Finds a free place; false when the page is full.</summary>
    public bool TryReserve(int width, int height, out (int X, int Y) place)
    {
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];

            // A low picture on a high shelf would waste the room above it.
            if (height > shelf.Height || height < shelf.Height * 3 / 4 || shelf.Used + width > Size)
                continue;

            place = (shelf.Used, shelf.Y);
            shelves[i] = shelf with { Used = shelf.Used + width };
            return true;
        }

        place = (0, shelvesTop);
        if (width > Size || shelvesTop + height > Size)
            return false;

        shelves.Add(new Shelf(shelvesTop, height, width));
        shelvesTop += height;
        return true;
    }

    public unsafe void Write((int X, int Y) place, int width, int height, void* pixels)
    {
        Gl.BindTexture(TextureTarget.Texture2D, Texture);
        Gl.TexSubImage2D(
            TextureTarget.Texture2D, 0, place.X, place.Y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    protected override void Free() => Gl.DeleteTexture(Texture);

    private static unsafe uint CreateTexture(int size)
    {
        var texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)size, (uint)size, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        return texture;
    }

    private readonly record struct Shelf(int Y, int Height, int Used);
}
