/*
 * Hands out places on one OpenGL texture and copies finished pixels into them. AtlasPages first
 * calls TryReserve for a place and then Write with that place; Write does not check that it was
 * reserved. Shelves are horizontal strips stacked from y = 0, filled from left to right. No place
 * is given back singly, so room returns only when the whole page is disposed.
 */
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Drawing;

/// <summary>A texture shared by many pictures, packed in shelves.</summary>
internal sealed class AtlasPage(int width, int height) : GpuResource
{
    public const int UsualWidth = 2048;
    public const int UsualHeight = 1024;

    private readonly List<Shelf> shelves = [];
    private int shelvesTop;

    public Vector2 Size { get; } = new(width, height);

    public uint Texture { get; } = CreateTexture(width, height);

    /// <summary>Finds a free place; false when the page is full.</summary>
    public bool TryReserve(int neededWidth, int neededHeight, out (int X, int Y) place)
    {
        // The first shelf that fits wins. With a shelf 40 high, pictures 30 to 40 high are
        // accepted, since 40 * 3 / 4 = 30.
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];

            // A low picture on a high shelf would waste the room above it.
            if (neededHeight > shelf.Height || neededHeight < shelf.Height * 3 / 4 || shelf.Used + neededWidth > width)
                continue;

            place = (shelf.Used, shelf.Y);
            // Shelf is a value type, so the changed copy must be stored back, or the next picture
            // would get the same place.
            shelves[i] = shelf with { Used = shelf.Used + neededWidth };
            return true;
        }

        // On false this place is meaningless and the page is unchanged, so a smaller picture may
        // still fit later.
        place = (0, shelvesTop);
        if (neededWidth > width || shelvesTop + neededHeight > height)
            return false;

        shelves.Add(new Shelf(shelvesTop, neededHeight, neededWidth));
        shelvesTop += neededHeight;
        return true;
    }

    public unsafe void Write((int X, int Y) place, int columns, int rows, void* pixels)
    {
        // Leaves this texture bound on the active unit, so callers that draw must bind their own
        // afterwards.
        Gl.BindTexture(TextureTarget.Texture2D, Texture);
        Gl.TexSubImage2D(
            TextureTarget.Texture2D,
            0,
            place.X,
            place.Y,
            (uint)columns,
            (uint)rows,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );
    }

    protected override void Free() => Gl.DeleteTexture(Texture);

    private static unsafe uint CreateTexture(int width, int height)
    {
        var texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            null
        );
        // The texture has no mipmaps, and OpenGL's default minifying filter needs them; without
        // this line the texture would be incomplete and not sample properly.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        return texture;
    }

    private readonly record struct Shelf(int Y, int Height, int Used);
}
