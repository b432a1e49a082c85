/*
 * Turns a text into a TextLayout in three passes over shared lists. Compose makes letters from the
 * pieces of the rich text and breaks them into lines, once for each size tried; CutToBox removes
 * or shortens lines that do not fit; Place computes the final positions. Lines hold index ranges
 * into the letters, and letters hold indexes into the pieces, so the order of the passes matters
 * and all three lists must stay intact until Place is done. Distances run downwards from the
 * text's top until PlaceLine negates them for y up.
 */
using System.Runtime.InteropServices;

namespace Engine.Text;

/// <summary>Sets a text into lines within a box, letter by letter. Its lists are used again for every text.</summary>
internal sealed class Typesetter(TextLibrary library)
{
    // Shares of the font size, from the font itself.
    private const float Ascent = 0.96875f;
    private const float UnderlineTop = -0.13f;
    private const float StrikeTop = 0.31f;
    private const float BarThickness = 0.07f;

    private const float IconHeight = 1.15f;
    private const float IconGap = 0.12f;
    private const float TabWidth = 3f;

    /// <summary>How finely a fitting size is searched, in units.</summary>
    private const float SizeStep = 0.25f;

    /// <summary>Absorbs rounding errors, so that a text fits the box that was measured for it.</summary>
    private const float Tolerance = 0.01f;

    private readonly RichText rich = new(library);
    private readonly List<Letter> letters = [];
    private readonly List<Line> lines = [];
    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<PlacedIcon> icons = [];
    private readonly List<PlacedBar> bars = [];
    private readonly List<TextLink> links = [];

    private TextStyle style = TextStyle.Default;
    private float fontSize;
    private Vector2 box;
    /// <summary>
    /// Set when a line had to end inside a word. Fits then reports failure, so auto sizing prefers
    /// a smaller size to a broken word.
    /// </summary>
    private bool isWordBroken;

    /// <summary>
    /// A view of the list's own storage, through which letters are changed in place. Fetch it again
    /// after adding letters, since a growing list moves its storage.
    /// </summary>
    private Span<Letter> Letters => CollectionsMarshal.AsSpan(letters);

    private float Height => lines.Count == 0 ? 0f : lines[^1].Bottom;

    public TextLayout Set(string text, TextStyle textStyle, Vector2 size)
    {
        (style, box) = (textStyle, size);
        if (style.AutoSize is { } range)
            ChooseSize(text, range.Smallest, range.Largest);
        else
            Compose(text, style.Size);

        // Runs on the lines of the final size, so with auto sizing it has work only where even the
        // chosen size does not fit.
        CutToBox();
        return Place();
    }

    /// <summary>The largest size at which the text fits; the smallest one when none does.</summary>
    private void ChooseSize(string text, float smallest, float largest)
    {
        Compose(text, largest);
        if (Fits())
            return;

        // The upper bound is known not to fit; the lower one fits or is the smallest size allowed.
        // From 10 to 20 the gap halves six times, down to 0.16, before it is within the step.
        var (fitting, tooLarge) = (smallest, largest);
        while (tooLarge - fitting > SizeStep)
        {
            var middle = (fitting + tooLarge) / 2f;
            Compose(text, middle);
            if (Fits())
                fitting = middle;
            else
                tooLarge = middle;
        }

        // The last size tried may have been too large, so the lists are filled again for the
        // chosen one.
        Compose(text, fitting);
    }

    private bool Fits()
    {
        if (isWordBroken || Height > box.Y + Tolerance)
            return false;

        // Needed even with wrapping: a single letter, or a run that keeps together, can still be
        // wider than the box.
        foreach (var line in lines)
        {
            if (line.Width > box.X + Tolerance)
                return false;
        }

        return true;
    }

    private void Compose(string text, float size)
    {
        fontSize = size;
        letters.Clear();
        rich.Read(text, style, size, box.X);
        for (var piece = 0; piece < rich.Pieces.Length; piece++)
            AddLetters(piece);
        // Waits for the letters of all pieces, so that a word whose parts differ in format is not
        // split where they meet.
        BreakLines();
    }

    // Letters

    private void AddLetters(int index)
    {
        var piece = rich.Pieces[index];
        var letter = new Letter
        {
            Piece = index,
            Kind = piece.Kind,
            TextIndex = rich.SourceOf(piece.Start),
        };
        switch (piece.Kind)
        {
            case PieceKind.Letters:
                AddShapedLetters(piece, letter);
                break;
            case PieceKind.Icon:
                var shape = piece.Icon!.Size;
                // The icon keeps its shape at 1.15 em high, with a gap on both sides. A square one
                // at size 20 takes (1.15 + 0.24) * 20 = 27.8 units.
                letters.Add(letter with { Advance = ((IconHeight * shape.X / shape.Y) + (2f * IconGap)) * piece.Format.Size });
                break;
            default:
                // Tabs, jumps and line breaks have no width here; BreakLines acts on them when it
                // reaches them.
                letters.Add(letter);
                break;
        }
    }

    private void AddShapedLetters(in TextPiece piece, Letter letter)
    {
        var format = piece.Format;
        letter.Face = Inter.FaceOf(format.Weight);
        var face = Inter.Faces[letter.Face];
        var length = piece.End - piece.Start;
        // Only short pieces go on the stack, so that a long text cannot exhaust it.
        var characters = length <= 256 ? stackalloc char[length] : new char[length];
        rich.Shown.CopyTo(piece.Start, characters, length);

        foreach (var glyph in face.Shape(characters).Glyphs)
        {
            var character = characters[glyph.Cluster];
            // A no-break space is widened like a space by word spacing and justifying, but
            // MayBreakAfter leaves it out.
            var isBlank = character is ' ' or '\u00A0';
            var room = RoomFor(glyph, character, format, face);
            letters.Add(
                letter with
                {
                    Glyph = glyph.Glyph,
                    TextIndex = rich.SourceOf(piece.Start + glyph.Cluster),
                    IsBlank = isBlank,
                    MayBreakAfter = !format.KeepsTogether && (character == ' ' || IsHyphen(characters, glyph.Cluster)),
                    EndsWordPart = EndsWordPart(characters, glyph.Cluster),
                    Advance = room + format.LetterSpacing + (isBlank ? style.WordSpacing * format.Size / 100f : 0f),
                    Offset = (glyph.Offset * format.Size) + new Vector2((room - (glyph.Advance * format.Size)) / 2f, 0f),
                }
            );
        }
    }

    /// <summary>A dash after a letter or digit is a hyphen; a minus sign stays with its number.</summary>
    private static bool IsHyphen(ReadOnlySpan<char> characters, int index) =>
        characters[index] == '-' && index > 0 && char.IsLetterOrDigit(characters[index - 1]);

    /// <summary>Names and paths consist of parts, such as "Max|Speed" and "saves/|main".</summary>
    private static bool EndsWordPart(ReadOnlySpan<char> characters, int index) =>
        index + 1 < characters.Length
        && (
            characters[index] is '/' or '_' or ','
            || ((char.IsLower(characters[index]) || characters[index] == '.') && char.IsUpper(characters[index + 1]))
        );

    /// <summary>Cells narrower than a digit are made for other fonts and only ask for digits of one width.</summary>
    private float RoomFor(in ShapedGlyph glyph, char character, in TextFormat format, FontFace face)
    {
        var own = glyph.Advance * format.Size;
        var digit = face.ZeroAdvance * format.Size;
        // With digits 10 wide, a cell of 12 widens narrower letters to 12. A cell of 8 only sets
        // digits to 10, even if the style does not ask for fixed digits.
        if (format.CellWidth > digit)
            return Math.Max(own, format.CellWidth);

        return (style.FixedDigits || format.CellWidth > 0f) && char.IsAsciiDigit(character) ? digit : own;
    }

    // Lines

    private void BreakLines()
    {
        lines.Clear();
        isWordBroken = false;
        var all = Letters;
        // The current line begins at start, and the next one could begin at breakAt. A breakAt
        // left over from an earlier line is not above start and so does not count.
        var (start, breakAt, x) = (0, 0, 0f);
        for (var i = 0; i < all.Length; i++)
        {
            ref var letter = ref all[i];
            var format = rich.Pieces[letter.Piece].Format;
            // Applies to wrapped lines as well as to the first of a paragraph. As x is 0 here, a
            // negative indent has no effect.
            if (i == start)
                x = Math.Max(x, format.Indent);

            // Blanks may hang over the edge. The first letter of a line is always accepted, so
            // each line takes at least one and the loop comes to an end.
            var isTooWide =
                style.Wraps && letter is { IsBlank: false, Advance: > 0f } && i > start && x + letter.Advance > box.X + Tolerance;
            // Without an earlier break, a run that keeps together goes on past the edge instead of
            // being split.
            if (isTooWide && (breakAt > start || !format.KeepsTogether))
            {
                isWordBroken |= breakAt <= start;
                // Letters from here up to i move to the next line and must be measured again from
                // its left edge. Therefore i goes back to end - 1, and the loop's increment lands
                // on end.
                var end = breakAt > start ? breakAt : FindBreakInWord(start, i);
                EndLine(start, end, isParagraphEnd: false);
                (start, x, i) = (end, 0f, end - 1);
                continue;
            }

            // Floor plus one moves on even from a tab stop: at font size 10 the stops are 30
            // apart, so x = 12 goes to 30 and x = 30 goes to 60.
            x = letter.Kind switch
            {
                PieceKind.Jump => PlaceOfJump(letter, x),
                PieceKind.Tab => (MathF.Floor(x / (TabWidth * fontSize)) + 1f) * TabWidth * fontSize,
                _ => x,
            };
            letter.X = x;
            x += letter.Advance;
            // The break lies behind the letter, so a space, hyphen, icon or tab stays on the upper
            // line.
            if (letter.MayBreakAfter || letter.Kind is PieceKind.Icon or PieceKind.Tab && !format.KeepsTogether)
                breakAt = i + 1;
            if (letter.Kind != PieceKind.LineBreak)
                continue;

            // The line break itself belongs to neither line: the end is exclusive, and the next
            // line starts one further.
            EndLine(start, i, isParagraphEnd: true);
            (start, x) = (i + 1, 0f);
        }

        // Runs even when no letters are left, so there is at least one line, also for an empty
        // text or after a final line break.
        EndLine(start, all.Length, isParagraphEnd: true);
    }

    /// <summary>A word that is wider than the box breaks after its last part that fits, or else after its last letter that does.</summary>
    private int FindBreakInWord(int start, int overflow)
    {
        // If "MaxSpeed" overflows at index 6, the walk back finds the "x" that ends a part and
        // returns 3. The result is above start because the caller only asks when overflow is.
        for (var end = overflow; end > start; end--)
        {
            if (letters[end - 1].EndsWordPart)
                return end;
        }

        return overflow;
    }

    private float PlaceOfJump(in Letter jump, float x)
    {
        var (place, format) = (rich.Pieces[jump.Piece].Place, rich.Pieces[jump.Piece].Format);
        // A share of an unlimited width would be infinite, so such a jump leaves the pen where it
        // is.
        return place.IsPercent && !float.IsFinite(box.X) ? x : place.In(format.Size, box.X);
    }

    private void EndLine(int start, int end, bool isParagraphEnd)
    {
        var (size, width) = (0f, 0f);
        for (var i = start; i < end; i++)
        {
            ref var letter = ref Letters[i];
            if (letter.Kind is PieceKind.Letters or PieceKind.Icon)
                size = Math.Max(size, rich.Pieces[letter.Piece].Format.Size);
            // Blanks at the end do not widen the line. The maximum is taken because a jump can
            // move the pen back, so the last letter need not be the rightmost.
            if (letter is { IsBlank: false, Kind: not PieceKind.Jump })
                width = Math.Max(width, letter.X + letter.Advance);
        }

        // An empty line takes its height from the line break that ends it, or from the base size
        // at the end of the text.
        if (size == 0f)
            size = end < letters.Count ? rich.Pieces[letters[end].Piece].Format.Size : fontSize;

        var top = 0f;
        if (lines.Count > 0)
            top = lines[^1].Bottom + (fontSize / 100f * (style.LineSpacing + (lines[^1].IsParagraphEnd ? style.ParagraphSpacing : 0f)));
        // At size 20 the baseline lies 19.375 and the bottom 24.2 below the line's top.
        lines.Add(new Line(start, end, width, top, top + (Ascent * size), top + (TextLayout.LineHeight * size), isParagraphEnd));
    }

    // Overflow

    private void CutToBox()
    {
        if (style.Overflow is not (TextOverflow.Ellipsis or TextOverflow.Truncate or TextOverflow.Page or TextOverflow.Linked))
            return;

        // FindLastIndex gives -1 when no line fits; the first line is kept even then.
        var fitting = Math.Max(1, lines.FindLastIndex(line => line.Bottom <= box.Y + Tolerance) + 1);
        var isCut = fitting < lines.Count;
        lines.RemoveRange(fitting, lines.Count - fitting);
        for (var i = 0; i < lines.Count; i++)
        {
            // The last line kept is shortened even if it is narrow enough, so that its ellipsis
            // shows that text is missing.
            if (lines[i].Width > Math.Max(box.X, 0f) + Tolerance || (isCut && i == lines.Count - 1))
                lines[i] = Shorten(lines[i], style.Overflow == TextOverflow.Ellipsis);
        }
    }

    private Line Shorten(Line line, bool hasEllipsis)
    {
        var dots = hasEllipsis ? EllipsisFor(line) : default;
        var (end, width) = (line.End, 0f);
        // Drops letters from the end until a non-blank one leaves room for the dots: in a box of
        // 100 with dots of 10, it must end by 90. If none does, the dots stand alone.
        for (; end > line.Start; end--)
        {
            var last = letters[end - 1];
            width = last.X + last.Advance;
            if (!last.IsBlank && width + dots.Advance <= box.X + Tolerance)
                break;
        }

        return line with
        {
            End = end,
            Width = (end > line.Start ? width : 0f) + dots.Advance,
            Ellipsis = dots,
        };
    }

    private Letter EllipsisFor(in Line line)
    {
        // An empty line is only shortened when lines below it were cut. That takes a line break,
        // so piece 0 exists.
        var piece = line.End > line.Start ? letters[line.End - 1].Piece : 0;
        var format = rich.Pieces[piece].Format;
        var face = Inter.FaceOf(format.Weight);
        var dots = Inter.Faces[face].Shape("\u2026").Glyphs[0];
        // Kind keeps its zero value, and PlaceLetter draws the dots only as long as that is
        // PieceKind.Letters.
        return new Letter
        {
            Piece = piece,
            Face = face,
            Glyph = dots.Glyph,
            Advance = dots.Advance * format.Size,
        };
    }

    // Placement

    private TextLayout Place()
    {
        glyphs.Clear();
        icons.Clear();
        bars.Clear();
        links.Clear();

        var width = 0f;
        foreach (var line in lines)
            width = Math.Max(width, line.Width);

        // In an unlimited width, lines are aligned against the widest one.
        var room = float.IsFinite(box.X) ? box.X : width;
        var drop = Drop();
        var placed = new TextLine[lines.Count];
        for (var i = 0; i < placed.Length; i++)
            placed[i] = PlaceLine(i, room, drop);

        return new TextLayout
        {
            Glyphs = glyphs.ToArray(),
            Lines = placed,
            Icons = icons.Count == 0 ? [] : icons.ToArray(),
            Bars = bars.Count == 0 ? [] : bars.ToArray(),
            Links = links.Count == 0 ? [] : links.ToArray(),
            Size = new Vector2(width, Height),
            FontSize = fontSize,
            ShownText = rich.Shown.ToString(),
        };
    }

    /// <summary>How far below the box's top the text begins.</summary>
    private float Drop()
    {
        if (!float.IsFinite(box.Y) || lines.Count == 0)
            return 0f;

        // Capline puts the middle of the capitals at the middle of the box. With a height of 100
        // and size 20 the drop is 50 - 19.375 + 7.27, so the baseline lies at 57.27 and the
        // capitals reach up to 42.73.
        return style.Vertical switch
        {
            VerticalAlignment.Top => 0f,
            VerticalAlignment.Bottom => box.Y - Height,
            VerticalAlignment.Baseline => (box.Y / 2f) - lines[0].Baseline,
            VerticalAlignment.Capline => (box.Y / 2f) - lines[0].Baseline + (TextLayout.CapitalHeight * fontSize / 2f),
            _ => (box.Y - Height) / 2f,
        };
    }

    private TextLine PlaceLine(int index, float room, float drop)
    {
        var line = lines[index];
        var alignment = line.Start < letters.Count ? rich.Pieces[letters[line.Start].Piece].Format.Alignment : style.Horizontal;
        // Negative when the line is wider than the room: centred text then sticks out on both
        // sides, right-aligned text on the left.
        var free = room - line.Width;
        // Must come before any letter is placed, since it changes the X that glyphs, bars and
        // links are computed from.
        if (alignment == HorizontalAlignment.Flush || (alignment == HorizontalAlignment.Justified && !line.IsParagraphEnd))
            Spread(line, free);

        var left = alignment switch
        {
            HorizontalAlignment.Center or HorizontalAlignment.Geometry => free / 2f,
            HorizontalAlignment.Right => free,
            _ => 0f,
        };
        var baseline = -(drop + line.Baseline);
        for (var i = line.Start; i < line.End; i++)
            PlaceLetter(letters[i], index, new Vector2(left, baseline));
        // Shorten counted the dots into the width, so they take its last part. Their text index is
        // that of the first letter cut off.
        if (line.Ellipsis.Advance > 0f)
            PlaceLetter(
                line.Ellipsis with
                {
                    TextIndex = EndIndex(line),
                    X = line.Width - line.Ellipsis.Advance,
                },
                index,
                new Vector2(left, baseline)
            );

        var (top, bottom) = (-(drop + line.Top), -(drop + line.Bottom));
        PlaceBarsAndLinks(line, left, baseline, top, bottom);
        return new TextLine(StartIndex(line), EndIndex(line), left, top, baseline, bottom, line.Width);
    }

    /// <summary>Shares out the free room among the blanks.</summary>
    private void Spread(in Line line, float free)
    {
        // Blanks at the line's end get no share, or the last word would not reach the right edge.
        var inner = Letters[line.Start..line.End];
        while (inner.Length > 0 && inner[^1].IsBlank)
            inner = inner[..^1];

        var blanks = 0;
        foreach (var letter in inner)
            blanks += letter.IsBlank ? 1 : 0;
        if (blanks == 0 || free <= 0f)
            return;

        var shift = 0f;
        // With 12 units free and three blanks, the words behind them move by 4, 8 and 12.
        foreach (ref var letter in inner)
        {
            letter.X += shift;
            shift += letter.IsBlank ? free / blanks : 0f;
        }
    }

    private void PlaceLetter(in Letter letter, int line, Vector2 origin)
    {
        var piece = rich.Pieces[letter.Piece];
        var format = piece.Format;
        // The rise moves letters and icons only; bars stay at the line's own baseline.
        var pen = origin + new Vector2(letter.X, format.Rise);
        if (letter.Kind == PieceKind.Letters)
        {
            glyphs.Add(
                new PlacedGlyph(
                    letter.Face,
                    letter.Glyph,
                    pen + letter.Offset,
                    format.Size,
                    letter.Advance,
                    format.Lean,
                    format.Color,
                    letter.TextIndex,
                    line
                )
            );
        }
        else if (letter.Kind == PieceKind.Icon)
        {
            var height = IconHeight * format.Size;
            var gap = IconGap * format.Size;
            // Centres the icon on the capitals beside it, not on the line's full height.
            var middle = pen.Y + (TextLayout.CapitalHeight * format.Size / 2f);
            var area = new UI.Rect(pen.X + gap, middle - (height / 2f), letter.Advance - (2f * gap), height);
            icons.Add(new PlacedIcon(piece.Icon!, area, format.Color, letter.TextIndex, line));
        }
    }

    private void PlaceBarsAndLinks(in Line line, float left, float baseline, float top, float bottom)
    {
        for (int start = line.Start, end; start < line.End; start = end)
        {
            var format = rich.Pieces[letters[start].Piece].Format;
            var (from, to) = (letters[start].X, 0f);
            // A run may span several pieces, so letters that differ only in weight share one
            // unbroken bar. Its thickness and height come from the format of the first letter.
            for (end = start; end < line.End && HasSameBars(format, rich.Pieces[letters[end].Piece].Format); end++)
                to = Math.Max(to, letters[end].X + letters[end].Advance);

            // Marks and links take the line's full height, and a link that wraps gets one area per
            // line.
            var area = new UI.Rect(left + from, bottom, to - from, top - bottom);
            var thickness = BarThickness * format.Size;
            if (format.Mark is { } mark)
                bars.Add(new PlacedBar(area, new LetterColor(mark)));
            // A rectangle's Y is its lower edge, hence the thickness is taken off: at size 20 the
            // rule reaches from 2.6 to 4 below the baseline.
            if (format.IsUnderlined)
                bars.Add(
                    new PlacedBar(area with { Y = baseline + (UnderlineTop * format.Size) - thickness, Height = thickness }, format.Color)
                );
            if (format.IsStruck)
                bars.Add(
                    new PlacedBar(area with { Y = baseline + (StrikeTop * format.Size) - thickness, Height = thickness }, format.Color)
                );
            if (format.Link is { } link)
                links.Add(new TextLink(link, area));
        }
    }

    /// <summary>
    /// Colour counts because the rules are drawn in the letters' colour.
    /// </summary>
    private static bool HasSameBars(in TextFormat one, in TextFormat other) =>
        one.Mark == other.Mark
        && one.IsUnderlined == other.IsUnderlined
        && one.IsStruck == other.IsStruck
        && one.Link == other.Link
        && one.Color == other.Color;

    private int StartIndex(in Line line) => line.Start < letters.Count ? letters[line.Start].TextIndex : rich.SourceOf(int.MaxValue);

    /// <summary>
    /// For a wrapped line this is the first character of the next one; for a line that ends a
    /// paragraph, it is the line break.
    /// </summary>
    private int EndIndex(in Line line) => line.End < letters.Count ? letters[line.End].TextIndex : rich.SourceOf(int.MaxValue);

    /// <summary>One glyph or inline element.</summary>
    private record struct Letter
    {
        public PieceKind Kind;
        public int Piece;
        public int Face;
        public uint Glyph;
        public int TextIndex;
        public bool IsBlank;
        public bool MayBreakAfter;
        public bool EndsWordPart;
        /// <summary>
        /// Measured from the line's left edge, before alignment; set by BreakLines and moved by
        /// Spread.
        /// </summary>
        public float X;
        /// <summary>
        /// Includes letter and word spacing, so the next letter begins at X + Advance unless a tab,
        /// jump or new line intervenes.
        /// </summary>
        public float Advance;
        /// <summary>
        /// From the pen to the glyph's origin, including the shift that centres it in a wider cell.
        /// </summary>
        public Vector2 Offset;
    }

    /// <summary>Distances from the top of the text, downwards.</summary>
    private readonly record struct Line(
        int Start,
        int End,
        float Width,
        float Top,
        float Baseline,
        float Bottom,
        bool IsParagraphEnd,
        Letter Ellipsis = default
    );
}
