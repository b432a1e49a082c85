using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Engine.Text;

/// <summary>The files of the only font, lightest weight first. Their places in the list are the face numbers of a layout.</summary>
public static class Inter
{
    private static readonly FontWeight[] Weights = Enum.GetValues<FontWeight>();

    private static readonly Lazy<byte[][]> LoadedFiles = new(ReadFiles);

    private static readonly Lazy<FontFace[]> LoadedFaces = new(() => [.. Files.Select(file => new FontFace(file))]);

    public static IReadOnlyList<byte[]> Files => LoadedFiles.Value;

    internal static IReadOnlyList<FontFace> Faces => LoadedFaces.Value;

    public static bool HasGlyph(char character) => Faces[0].Has(character);

    /// <summary>The face that comes nearest to a weight.</summary>
    internal static int FaceOf(FontWeight weight)
    {
        var nearest = 0;
        for (var i = 1; i < Weights.Length; i++)
        {
            if (Math.Abs(Weights[i] - weight) <= Math.Abs(Weights[nearest] - weight))
                nearest = i;
        }

        return nearest;
    }

    /// <summary>
    /// The fonts come inside a library of a UI framework. Reading its resource table by hand spares loading that framework.
    /// </summary>
    private static byte[][] ReadFiles()
    {
        using var stream = typeof(Inter).Assembly.GetManifestResourceStream("fonts.inter")!;
        using var library = new PEReader(stream, PEStreamOptions.PrefetchEntireImage);
        var metadata = library.GetMetadataReader();
        var resource = metadata
            .ManifestResources.Select(metadata.GetManifestResource)
            .First(candidate => metadata.GetString(candidate.Name) == "!AvaloniaResources");
        var section = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress).GetReader();
        section.Offset = (int)resource.Offset;
        var data = section.ReadBytes(section.ReadInt32());

        var table = new BinaryReader(new MemoryStream(data));
        var firstFile = sizeof(int) + table.ReadInt32();
        _ = table.ReadInt32(); // the table's version
        var files = new Dictionary<string, byte[]>();
        for (var left = table.ReadInt32(); left > 0; left--)
        {
            var name = Path.GetFileNameWithoutExtension(table.ReadString());
            var (offset, length) = (table.ReadInt32(), table.ReadInt32());
            files[name] = data.AsSpan(firstFile + offset, length).ToArray();
        }

        return [.. Weights.Select(weight => files[$"Inter-{weight}"])];
    }
}
