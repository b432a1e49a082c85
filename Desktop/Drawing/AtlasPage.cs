using Raylib_cs;

namespace PDLX.Desktop.Drawing;

/// <summary>A texture that many pictures share. They stand in rows, like books on shelves.</summary>
internal sealed class AtlasPage(int size) : IDisposable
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

    public unsafe void Write((int X, int Y) place, int width, int height, void* pixels) =>
        Rlgl.UpdateTexture(Texture, place.X, place.Y, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);

    public void Dispose() => Rlgl.UnloadTexture(Texture);

    private static unsafe uint CreateTexture(int size)
    {
        var texture = new Texture2D { Id = Rlgl.LoadTexture(null, size, size, PixelFormat.UncompressedR8G8B8A8, 1), Mipmaps = 1 };
        Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
        return texture.Id;
    }

    private readonly record struct Shelf(int Y, int Height, int Used);
}
