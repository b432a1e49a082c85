using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine.Text;

/// <summary>The glyphs of a piece of text in one weight. All lengths are in ems, so one run serves every size.</summary>
internal sealed record ShapedRun(ShapedGlyph[] Glyphs);

/// <param name="Cluster">Index of the glyph's first character in the piece.</param>
internal readonly record struct ShapedGlyph(uint Glyph, int Cluster, float Advance, Vector2 Offset);

/// <summary>One weight of the font, which shapes text into positioned glyphs.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Faces are loaded once and last as long as the process.")]
internal sealed class FontFace
{
    // Contextual forms turn "->" into an arrow and "2x4" into a multiplication sign.
    private static readonly Feature[] Features = [new Feature(Tag.Parse("calt"), 0)];

    private readonly Font font;
    private readonly Buffer buffer = new();
    private readonly float unitsPerEm;
    private readonly RecentCache<string, ShapedRun> runs = new(capacity: 4096);

    public FontFace(byte[] file)
    {
        // The blob keeps reading the file's bytes, so they are pinned for good; the faces live as long as the process.
        var pinned = System.Runtime.InteropServices.GCHandle.Alloc(file, System.Runtime.InteropServices.GCHandleType.Pinned);
        var face = new Face(new Blob(pinned.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly), 0);
        font = new Font(face);
        font.SetFunctionsOpenType();
        unitsPerEm = face.UnitsPerEm;
        ZeroAdvance = Shape("0").Glyphs[0].Advance;
    }

    /// <summary>The room that every digit gets.</summary>
    public float ZeroAdvance { get; }

    public bool Has(int codePoint) => font.TryGetNominalGlyph(codePoint, out var glyph) && glyph != 0;

    public ShapedRun Shape(ReadOnlySpan<char> text)
    {
        if (runs.TryGet(text, out var known))
            return known;

        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        font.Shape(buffer, Features);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var glyphs = new ShapedGlyph[infos.Length];
        for (var i = 0; i < glyphs.Length; i++)
        {
            var offset = new Vector2(places[i].XOffset, places[i].YOffset) / unitsPerEm;
            glyphs[i] = new ShapedGlyph(infos[i].Codepoint, (int)infos[i].Cluster, places[i].XAdvance / unitsPerEm, offset);
        }

        return runs.Add(text.ToString(), new ShapedRun(glyphs));
    }

    /// <summary>The box of a glyph's ink around its pen place, in ems, y up.</summary>
    public UI.Rect InkOf(uint glyph)
    {
        if (!font.TryGetGlyphExtents(glyph, out var ink))
            return default;

        // The height counts downwards from the top edge.
        return new UI.Rect(
            ink.XBearing / unitsPerEm,
            (ink.YBearing + ink.Height) / unitsPerEm,
            ink.Width / unitsPerEm,
            -ink.Height / unitsPerEm
        );
    }
}
