/*
 * Turns a source text into the characters to show and a list of pieces, each with one format, and
 * remembers where each shown character came from. Read walks the source once: at each place it
 * first tries an escape or a tag, and whatever is refused there is read as an ordinary character.
 * Letters gather under the current format until a tag, icon, line break, tab or jump closes their
 * piece. Open tags are kept in order, so that closing one can rebuild the format from the plain
 * one. The buffers are reused, so results must be taken before the next Read.
 */
using System.Runtime.InteropServices;
using System.Text;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>The kind of a piece of rich text: a run of letters or an inline element.</summary>
internal enum PieceKind
{
    Letters,
    /// <summary>
    /// Takes up characters in the shown text as well, so its Start lies before its End.
    /// </summary>
    Icon,
    LineBreak,
    Tab,

    /// <summary>The pen moves to a place on the line.</summary>
    Jump,
}

/// <param name="Start">First character in the shown text.</param>
/// <param name="Place">Where a jump leads.</param>
internal readonly record struct TextPiece(
    PieceKind Kind,
    int Start,
    int End,
    TextFormat Format,
    Sprite? Icon = null,
    TextMeasure Place = default
);

/// <summary>
/// Cuts a text with tags into pieces of one format each. Texts also come from players and servers, so that nothing in
/// them is an error: what is no tag stays visible, and a closing tag without its opening is dropped.
/// </summary>
internal sealed class RichText(TextLibrary library)
{
    /// <summary>
    /// A share of the size outside the tag. The two rises below are also measured against that
    /// larger size.
    /// </summary>
    private const float ScriptSize = 0.6f;
    private const float SuperscriptRise = 0.4f;
    private const float SubscriptRise = -0.15f;
    /// <summary>
    /// Stands in the shown text for an icon named by a tag, so that the icon has an index there and
    /// a place in the source.
    /// </summary>
    private const char IconMark = '\uFFFC';

    // "font" does nothing: there is one font only.
    private static readonly HashSet<string> TagNames = new(
        [
            "b",
            "i",
            "u",
            "s",
            "br",
            "sub",
            "sup",
            "pos",
            "size",
            "mark",
            "link",
            "font",
            "nobr",
            "icon",
            "style",
            "color",
            "alpha",
            "align",
            "indent",
            "mspace",
            "cspace",
            "sprite",
            "uppercase",
            "allcaps",
            "lowercase",
        ],
        StringComparer.OrdinalIgnoreCase
    );

    /// <summary>
    /// In order of opening, with names spelt as in TagNames, so that plain comparison finds them.
    /// </summary>
    private readonly List<(string Name, string Value)> openTags = [];
    /// <summary>
    /// One source index for each UTF-16 unit of the shown text; both halves of a surrogate pair get
    /// the same one.
    /// </summary>
    private readonly List<int> sources = [];
    private readonly StringBuilder shown = new();
    private readonly List<TextPiece> pieces = [];

    private string text = "";
    /// <summary>
    /// The format without any tags: closing a tag starts again from here, and sizes are measured
    /// against it.
    /// </summary>
    private TextFormat plain;
    private TextFormat format;
    private float boxWidth;
    /// <summary>
    /// Shown characters from here on belong to no piece yet.
    /// </summary>
    private int pieceStart;

    /// <summary>
    /// A view straight into the list, to be used only until the next Read changes it.
    /// </summary>
    public ReadOnlySpan<TextPiece> Pieces => CollectionsMarshal.AsSpan(pieces);

    /// <summary>The characters without tags.</summary>
    public StringBuilder Shown => shown;

    /// <summary>Where a shown character stands in the source text; the place behind the last one included.</summary>
    public int SourceOf(int shownIndex) => shownIndex < sources.Count ? sources[shownIndex] : text.Length;

    /// <summary>
    /// Starts afresh on another text. The width may be infinite; lengths that are a share of it
    /// then count as zero.
    /// </summary>
    public void Read(string source, TextStyle style, float baseSize, float width)
    {
        (text, boxWidth, pieceStart) = (source, width, 0);
        shown.Clear();
        sources.Clear();
        pieces.Clear();
        openTags.Clear();
        // Character spacing is in hundredths of the base size: 5 at size 20 gives 1.
        plain = format = new TextFormat(baseSize, style.Weight, style.Lean, style.Horizontal)
        {
            LetterSpacing = style.CharacterSpacing * baseSize / 100f,
        };

        // Both ways move on by at least one character, so the loop ends. Without IsRich, tags and
        // backslashes are shown as written.
        for (var i = 0; i < text.Length; )
            i = style.IsRich && TryReadMarkup(i, out var next) ? next : ReadCharacter(i);
        EndPiece();
    }

    private int ReadCharacter(int index)
    {
        // Half a surrogate pair is no rune. Its replacement is one unit long, so reading goes on
        // right behind the broken half.
        if (!Rune.TryGetRuneAt(text, index, out var rune))
            rune = Rune.ReplacementChar;

        var next = index + rune.Utf16SequenceLength;
        switch (rune.Value)
        {
            case '\n' or '\v' or 0x2028 or 0x2029:
                Insert(PieceKind.LineBreak, index);
                break;
            case '\t':
                Insert(PieceKind.Tab, index);
                break;
            // Dropped without a trace in the shown text. Skipping '\r' makes "\r\n" a single line
            // break.
            case '\r' or 0x200B or 0x200D or 0xFE0F:
                break;
            // Comes after the cases above, so an icon for one of those characters is not looked up
            // here. The icon keeps its own characters in the shown text.
            case var value when library.FindIcon(value) is { } icon:
                InsertIcon(icon, index, text.AsSpan(index, next - index));
                break;
            default:
                Show(rune, index);
                break;
        }

        return next;
    }

    private void Show(Rune rune, int index)
    {
        // Maps one rune to one rune, so "ß" stays as it is in upper case.
        rune = format.Case switch
        {
            LetterCase.Upper => Rune.ToUpperInvariant(rune),
            LetterCase.Lower => Rune.ToLowerInvariant(rune),
            _ => rune,
        };
        shown.Append(rune);
        // A rune may add one or two units, and each needs its entry to keep SourceOf in step.
        while (sources.Count < shown.Length)
            sources.Add(index);
    }

    private void InsertIcon(TextIcon icon, int index, ReadOnlySpan<char> characters)
    {
        // A colour set by a tag wins over the icon's own; the alpha is kept either way.
        var color = format.Color.Own is null ? format.Color with { Own = icon.Color } : format.Color;
        Insert(PieceKind.Icon, index, format with { Color = color }, characters, icon.Sprite);
    }

    private void Insert(PieceKind kind, int index) => Insert(kind, index, format, kind == PieceKind.Tab ? "\t" : "\n");

    private void Insert(PieceKind kind, int index, TextFormat look, ReadOnlySpan<char> characters, Sprite? icon = null)
    {
        // Letters before the element must become a piece first, or they would fall into the
        // element's range.
        EndPiece();
        shown.Append(characters);
        while (sources.Count < shown.Length)
            sources.Add(index);
        pieces.Add(new TextPiece(kind, pieceStart, shown.Length, look, icon));
        pieceStart = shown.Length;
    }

    private void EndPiece()
    {
        // Must run before the format changes, because the waiting letters take the format of this
        // moment. With none waiting, no empty piece is added.
        if (shown.Length > pieceStart)
            pieces.Add(new TextPiece(PieceKind.Letters, pieceStart, shown.Length, format));
        pieceStart = shown.Length;
    }

    // Markup

    private bool TryReadMarkup(int start, out int next)
    {
        next = start;
        var rest = text.AsSpan(start);
        if (rest[0] == '\\')
            return TryReadEscape(rest, ref next);
        if (rest[0] != '<')
            return false;

        var end = rest.IndexOf('>');
        // The position of the next '<' in rest, or 0 when there is none.
        var other = rest[1..].IndexOf('<') + 1;
        // Refuses a missing '>' (-1), an empty "<>" (1) and a '<' that comes before the '>'. In "<
        // b <i>" the end is 6 and the other 4, so the first '<' is shown and "<i>" still gets its
        // turn.
        if (end < 2 || (other > 0 && other < end) || !TryApplyTag(rest[1..end], start))
            return false;

        next = start + end + 1;
        return true;
    }

    /// <summary>A backslash, "u" and four hexadecimal digits stand for a character: stored texts name icons so.</summary>
    private bool TryReadEscape(ReadOnlySpan<char> rest, ref int next)
    {
        if (
            rest.Length < 6
            || rest[1] != 'u'
            || !ushort.TryParse(rest[2..6], System.Globalization.NumberStyles.AllowHexSpecifier, null, out var code)
        )
            return false;

        // The decoded character is never read as markup again, which is what lets Markup.Escape
        // show a '<'. A code that is half a surrogate pair shows nothing, yet its six characters
        // are used up.
        if (library.FindIcon(code) is { } icon)
            InsertIcon(icon, next, [(char)code]);
        else if (Rune.TryCreate((char)code, out var rune))
            Show(rune, next);
        next += 6;
        return true;
    }

    /// <summary>
    /// False leaves the tag visible as text. The tag is never empty here, as the caller has
    /// checked.
    /// </summary>
    private bool TryApplyTag(ReadOnlySpan<char> tag, int index)
    {
        if (tag[0] == '/')
            return TryClose(tag[1..]);
        // Short form of a colour, as in "<#ff0000>". It is stored as "color", so "</color>" closes
        // it.
        if (tag[0] == '#')
            return library.TryFindColor(tag, out _) && Open("color", tag);

        var nameEnd = tag.IndexOfAny('=', ' ');
        var name = KnownName(nameEnd < 0 ? tag : tag[..nameEnd]);
        // For "sprite name="gear"" this leaves name="gear without its last quote, which
        // TryInsertNamedIcon can read.
        var value = nameEnd < 0 ? default : tag[(nameEnd + 1)..].Trim().Trim('"');
        return name switch
        {
            null => false,
            "br" => AddLineBreak(index),
            "pos" => TryJump(value),
            "sprite" or "icon" => TryInsertNamedIcon(value, index),
            _ => Open(name, value),
        };
    }

    private bool AddLineBreak(int index)
    {
        Insert(PieceKind.LineBreak, index);
        return true;
    }

    private bool TryJump(ReadOnlySpan<char> value)
    {
        if (!TextMeasure.TryParse(value, out var place))
            return false;

        EndPiece();
        // Start and End are equal: a jump covers no characters.
        pieces.Add(new TextPiece(PieceKind.Jump, pieceStart, pieceStart, format, null, place));
        return true;
    }

    /// <summary>Reads the name alone or as an attribute: name="gear".</summary>
    private bool TryInsertNamedIcon(ReadOnlySpan<char> value, int index)
    {
        const string Attribute = "name=";
        if (value.IndexOf(Attribute) is var start and >= 0)
        {
            value = value[(start + Attribute.Length)..].TrimStart('"');
            value = value.IndexOfAny('"', ' ') is var end and >= 0 ? value[..end] : value;
        }

        if (library.FindIcon(value) is not { } icon)
            return false;

        InsertIcon(icon, index, [IconMark]);
        return true;
    }

    /// <summary>
    /// Keeps the tag even when its value cannot be read, so that it disappears from the text and
    /// its closing tag still finds a partner.
    /// </summary>
    private bool Open(string name, ReadOnlySpan<char> value)
    {
        EndPiece();
        openTags.Add((name, value.ToString()));
        format = Apply(format, name, value);

        // An indent also moves the pen, so that it makes columns.
        if (name == "indent" && TextMeasure.TryParse(value, out var place))
            pieces.Add(new TextPiece(PieceKind.Jump, pieceStart, pieceStart, format, null, place));
        return true;
    }

    /// <summary>Ends the latest open tag of that name, whatever was opened since.</summary>
    private bool TryClose(ReadOnlySpan<char> tag)
    {
        if (KnownName(tag) is not { } name)
            return false;

        var opening = openTags.FindLastIndex(open => open.Name == name);
        // Known but not open: true makes the closing tag vanish, while an unknown name above stays
        // visible.
        if (opening < 0)
            return true;

        EndPiece();
        openTags.RemoveAt(opening);
        // Replays the tags still open rather than undoing one, since they build on each other.
        // After "<b><i>x</b>" the text goes on in italics without bold.
        format = plain;
        foreach (var (open, value) in openTags)
            format = Apply(format, open, value);
        return true;
    }

    /// <summary>
    /// Ignores case and returns the spelling of TagNames, on which the comparisons and switches
    /// over names rely.
    /// </summary>
    private static string? KnownName(ReadOnlySpan<char> name) =>
        TagNames.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var known) ? known : null;

    /// <summary>A value that cannot be read changes nothing.</summary>
    private TextFormat Apply(TextFormat before, string name, ReadOnlySpan<char> value)
    {
        switch (name)
        {
            case "b":
                return before with { Weight = FontWeight.Bold };
            case "i":
                return before with { Lean = TextStyle.ItalicLean };
            case "u":
                return before with { IsUnderlined = true };
            case "s":
                return before with { IsStruck = true };
            case "nobr":
                return before with { KeepsTogether = true };
            case "uppercase" or "allcaps":
                return before with { Case = LetterCase.Upper };
            case "lowercase":
                return before with { Case = LetterCase.Lower };
            case "sub":
                // Scripts add up when nested: size 10 gives rise -1.5 and size 6, and a "sup"
                // within that gives rise 0.9 and size 3.6.
                return before with { Rise = before.Rise + (SubscriptRise * before.Size), Size = before.Size * ScriptSize };
            case "sup":
                return before with { Rise = before.Rise + (SuperscriptRise * before.Size), Size = before.Size * ScriptSize };
            case "link":
                return before with { Link = value.ToString() };
            case "style":
                return ApplyStyle(before, value);
            case "size":
                return before with { Size = ReadSize(value, before.Size) };
            case "mspace":
                return before with { CellWidth = ReadLength(value, before.Size, before.CellWidth) };
            case "cspace":
                return before with { LetterSpacing = ReadLength(value, before.Size, before.LetterSpacing) };
            case "indent":
                return before with { Indent = ReadLength(value, before.Size, before.Indent) };
            case "color" when library.TryFindColor(value, out var color):
                // Replaces the whole letter colour, so an alpha tag works on it only when opened
                // later.
                return before with { Color = new LetterColor(color) };
            case "mark" when library.TryFindColor(value, out var mark):
                return before with { Mark = mark };
            case "alpha" when byte.TryParse(value.TrimStart('#'), System.Globalization.NumberStyles.AllowHexSpecifier, null, out var alpha):
                return before with { Color = before.Color with { Alpha = alpha / 255f } };
            case "align" when Enum.TryParse<HorizontalAlignment>(value, ignoreCase: true, out var alignment):
                return before with { Alignment = alignment };
            default:
                return before;
        }
    }

    private TextFormat ApplyStyle(TextFormat before, ReadOnlySpan<char> name)
    {
        if (!library.Styles.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var tags))
            return before;

        // "<b><color=red>" splits into "<b", "<color=red" and an empty rest, which is no known
        // name and is skipped.
        foreach (var range in tags.AsSpan().Split('>'))
        {
            var tag = tags.AsSpan()[range].TrimStart('<');
            var nameEnd = tag.IndexOf('=');
            // A style within a style is passed over, as styles that name each other would never
            // end. Tags that insert something have no effect here, and an indent sets the format
            // without moving the pen.
            if (KnownName(nameEnd < 0 ? tag : tag[..nameEnd]) is { } known and not "style")
                before = Apply(before, known, nameEnd < 0 ? default : tag[(nameEnd + 1)..]);
        }

        return before;
    }

    private float ReadSize(ReadOnlySpan<char> value, float before)
    {
        if (!TextMeasure.TryParse(value, out var size))
            return before;

        // Measured against the plain size, so nested sizes do not multiply. With a plain size of
        // 20, "+4" gives 24 whatever size is open, and the result is at least 1.
        var units = size.In(em: plain.Size, whole: plain.Size);
        return Math.Max(1f, value[0] is '+' or '-' ? plain.Size + units : units);
    }

    /// <summary>
    /// Takes the size in force when the tag is applied as its em, so a size tag opened later does
    /// not change the length.
    /// </summary>
    private float ReadLength(ReadOnlySpan<char> value, float em, float before) =>
        TextMeasure.TryParse(value, out var length) ? length.In(em, float.IsFinite(boxWidth) ? boxWidth : 0f) : before;
}
