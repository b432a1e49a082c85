/*
 * Draws the program's sprite as PNG pictures of several sizes and packs them into one icon file
 * for Windows and one for macOS. Both writers draw all their pictures first, because the headers
 * at the front hold lengths that are known only then. The paths are relative, so the working
 * directory must contain the publishing folder.
 */
using System.Buffers.Binary;
using System.Text;
using PDLX.Content.Art;
using SkiaSharp;

// Writes the program's icon in the forms that Windows and macOS read. Run it whenever the icon has changed.
const string Folder = "Desktop/Publishing";

WriteWindowsIcon(Path.Combine(Folder, "EmberFlats.ico"), [16, 24, 32, 48, 64, 256]);
WriteMacIcon(
    Path.Combine(Folder, "EmberFlats.icns"),
    [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)]
);

static void WriteWindowsIcon(string path, int[] sizes)
{
    const int headerLength = 6;
    const int entryLength = 16;
    const short icon = 1;
    const short bitsPerPixel = 32;

    var pictures = Array.ConvertAll(sizes, Draw);
    using var file = new BinaryWriter(File.Create(path));
    file.Write((short)0);
    file.Write(icon);
    file.Write((short)sizes.Length);
    // The first picture follows the header and all entries: six sizes give 6 + 16 * 6 = 102. Each
    // entry then moves the place on by its picture's length.
    var place = headerLength + (entryLength * sizes.Length);
    foreach (var (size, picture) in sizes.Zip(pictures))
    {
        // 256 is written as 0.
        file.Write((byte)size);
        file.Write((byte)size);
        file.Write((short)0);
        file.Write((short)1);
        file.Write(bitsPerPixel);
        file.Write(picture.Length);
        file.Write(place);
        place += picture.Length;
    }

    foreach (var picture in pictures)
        file.Write(picture);
}

static void WriteMacIcon(string path, (string Kind, int Size)[] entries)
{
    const int headerLength = 8;

    var pictures = Array.ConvertAll(entries, static entry => Draw(entry.Size));
    using var file = File.Create(path);
    // WriteHeader adds the file header's own 8 bytes, so the sum covers only the pictures with
    // theirs.
    WriteHeader("icns", pictures.Sum(static picture => headerLength + picture.Length));
    foreach (var (entry, picture) in entries.Zip(pictures))
    {
        WriteHeader(entry.Kind, picture.Length);
        file.Write(picture);
    }

    void WriteHeader(string kind, int contentLength)
    {
        // The kind must have four ASCII letters, as the length starts at byte 4.
        Span<byte> header = stackalloc byte[headerLength];
        Encoding.ASCII.GetBytes(kind, header);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], headerLength + contentLength);
        file.Write(header);
    }
}

static byte[] Draw(int size)
{
    var sprite = ProgramIcon.Sprite;
    using var surface = SKSurface.Create(new SKImageInfo(size, size));
    // One factor, taken from the width, serves both directions, so the sprite must be square to
    // fill the picture exactly.
    surface.Canvas.Scale(size / sprite.Size.X);
    sprite.Paint(surface.Canvas);
    using var image = surface.Snapshot();
    using var png = image.Encode(SKEncodedImageFormat.Png, quality: 100);
    return png.ToArray();
}
