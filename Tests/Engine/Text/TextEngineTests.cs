/*
 * Checks the layout of text: tags, widths, line breaks, alignment, fitting, icons, links and the
 * caret. The tests hand a text, a style and a box to the engine and read the layout it returns.
 * Most sizes are compared with what the same engine measures for a simple text, so the tests hold
 * without fixed glyph widths. Positions in a layout, such as line ranges and caret indices, count
 * in the source text including its tags, whereas ShownText has them removed.
 */
using Engine.Drawing;
using Engine.Text;

namespace Tests.Engine.Text;

public sealed class TextEngineTests
{
    /// <summary>
    /// A box without edges, for tests in which nothing should wrap or be cut.
    /// </summary>
    private static readonly Vector2 Unlimited = new(float.PositiveInfinity);

    private readonly TextEngine engine = new();

    [Theory]
    [InlineData("<b>Ready</b>", "Ready")]
    [InlineData("<#28a3f1>Blue</color> <color=nothing>sky</color>", "Blue sky")]
    [InlineData("a stray</font></nobr></b> end", "a stray end")]
    [InlineData("<green>Buy <silent>", "<green>Buy <silent>")]
    [InlineData("<color=red>>>> 3 < 4 <<<</color>", ">>> 3 < 4 <<<")]
    [InlineData("<size=.8e>small</size><size=>same", "smallsame")]
    [InlineData("<", "<")]
    [InlineData("<>", "<>")]
    [InlineData("<b", "<b")]
    [InlineData("one<br>two\r\nthree", "one\ntwo\nthree")]
    [InlineData("<uppercase>ready</uppercase> Steady", "READY Steady")]
    [InlineData("Fire\uFE0F\u200B", "Fire")]
    [InlineData("\\u0041\\q\\u12", "A\\q\\u12")]
    public void Tags_vanish_and_all_else_stays(string text, string shown) =>
        Assert.Equal(shown, engine.Lay(text, TextStyle.Default, Unlimited).ShownText);

    [Fact]
    public void Plain_text_shows_its_tags()
    {
        // Without rich text the escapes stay as they are too, not just the tags.
        var layout = engine.Lay("<b>x</b>\\u0041", TextStyle.Default with { IsRich = false }, Unlimited);

        Assert.Equal("<b>x</b>\\u0041", layout.ShownText);
    }

    [Fact]
    public void Overlapping_tags_each_end_where_they_say()
    {
        // The size ends after "A", though the colour opened inside it runs on over "B". "C" has
        // the default size of 16 and no colour of its own.
        var layout = engine.Lay("<size=20><color=#f00>A</size>B</color>C", TextStyle.Default, Unlimited);

        Assert.Equal([20f, 16f, 16f], layout.Glyphs.Select(glyph => glyph.Size));
        Assert.Equal([new Color(1f, 0f, 0f), new Color(1f, 0f, 0f), null], layout.Glyphs.Select(glyph => glyph.Color.Own));
    }

    /// <summary>
    /// Widths are counted in digits of the default size 16. &lt;mspace=2em&gt; gives each character
    /// 32 units, 64 in all, which is 6.4 digits of about 10 units. &lt;mspace=.1em&gt; still yields
    /// 2, so the spacing does not squeeze glyphs below their own width. &lt;pos=80&gt; starts the
    /// second digit at 80, or 8 digits, and it adds one more.
    /// </summary>
    [Theory]
    [InlineData("12", 2)]
    [InlineData("<size=8>12</size>", 1)]
    [InlineData("<size=50%>12</size>", 1)]
    [InlineData("<size=2em>12</size>", 4)]
    [InlineData("<mspace=.1em>12</mspace>", 2)]
    [InlineData("<mspace=2em>12</mspace>", 6.4)]
    [InlineData("1<pos=80>2", 9)]
    public void Widths_follow_the_tags(string text, double digits)
    {
        var digit = engine.Measure("0", TextStyle.Default).X;

        Assert.Equal(digits * digit, engine.Measure(text, TextStyle.Default).X, 0.5);
    }

    [Fact]
    public void Columns_stand_at_their_share_of_the_box()
    {
        var layout = engine.Lay("<indent=10%>Name</indent><indent=50%>Value</indent>\nnext", TextStyle.Default, new Vector2(400f, 100f));

        // Index 12 is the "N", right behind the twelve characters of the first tag; 10% of 400 is
        // 40.
        Assert.Equal(40f, layout.CaretX(12), 1f);
        // Glyph 4 is the "V", since "Name" supplies glyphs 0 to 3 and tags have none.
        Assert.Equal(200f, layout.Glyphs[4].Position.X, 1f);
        // The indent was closed before the line break, so the next line starts at the edge.
        Assert.Equal(0f, layout.Lines[1].Left);
    }

    [Fact]
    public void Lines_break_between_words_and_only_then_inside_them()
    {
        var style = TextStyle.Default;
        // The box is just wide enough for "Shift to"; the space behind it may hang over the edge
        // without forcing a break.
        var width = engine.Measure("Shift to", style).X;

        Assert.Equal(["Shift to ", "gear"], Lines("Shift to gear", style, width));
        Assert.Equal(["Shift ", "to gear"], Lines("Shift <nobr>to gear</nobr>", style, width + 5f));
        // The automatic break and the written one coincide here and must not produce an empty line
        // between them.
        Assert.Equal(["Shift to ", "gear"], Lines("Shift to \ngear", style, width));
        // A hyphen between letters allows a break after it, but the minus of "-10" stays with its
        // number.
        Assert.Equal(["Front-", "engine"], Lines("Front-engine", style, width));
        Assert.Equal(["Shifts ", "-10"], Lines("Shifts -10", style, width));
        // With no place to break, the word is split rather than left sticking out.
        Assert.True(Lines("Transmission", style, width).Length > 1);
        // A capital after a small letter is preferred to splitting at an arbitrary letter.
        Assert.Equal(["Max", "Speed"], Lines("MaxSpeed", style, width));
        Assert.Equal(["Shift to gear"], Lines("Shift to gear", style with { Wraps = false }, width));
    }

    [Theory]
    [InlineData(HorizontalAlignment.Left, 0f)]
    [InlineData(HorizontalAlignment.Center, 0.5f)]
    [InlineData(HorizontalAlignment.Right, 1f)]
    public void Lines_stand_where_they_are_aligned(HorizontalAlignment alignment, float share)
    {
        var layout = engine.Lay("Go", TextStyle.Default with { Horizontal = alignment }, new Vector2(200f, 50f));

        // The free space is shared out: nothing to the left, half of it when centred, all of it
        // when aligned right.
        Assert.Equal((200f - layout.Size.X) * share, layout.Lines[0].Left, 0.01f);
    }

    [Fact]
    public void Justified_lines_reach_the_edge_except_the_last()
    {
        var layout = engine.Lay(
            "one two three four five six seven",
            TextStyle.Default with
            {
                Horizontal = HorizontalAlignment.Justified,
            },
            new Vector2(120f, 200f)
        );

        // More than one line is needed, as the last line is not stretched and a single line would
        // be the last.
        Assert.True(layout.Lines.Count > 1);
        // The space at the end of the line is skipped, because it is the last visible glyph that
        // has to reach the edge.
        var end = layout.Glyphs.Last(glyph => glyph.Line == 0 && layout.ShownText[glyph.TextIndex] != ' ');
        Assert.Equal(120f, end.Position.X + end.Advance, 0.5f);
    }

    [Fact]
    public void The_size_shrinks_until_all_fits()
    {
        var style = TextStyle.Default with { AutoSize = (8f, 60f), Wraps = false };
        var layout = engine.Lay("Perfect shift", style, new Vector2(200f, 40f));

        // The lower bound matters too: the size may shrink no further than the box demands.
        Assert.InRange(layout.Size.X, 180f, 200.1f);
        Assert.InRange(layout.FontSize, 20f, 40f);
        // The lower limit of 8 holds even when the text still does not fit.
        Assert.Equal(8f, engine.Lay("Perfect shift", style, new Vector2(10f, 10f)).FontSize);
    }

    [Fact]
    public void Too_long_a_text_ends_in_dots()
    {
        var style = TextStyle.Default with { Overflow = TextOverflow.Ellipsis, Wraps = false };
        var layout = engine.Lay("A very long name of a car", style, new Vector2(100f, 20f));

        // The dots count towards the width, so they have to fit into the box together with the
        // text kept.
        Assert.InRange(layout.Size.X, 80f, 100.1f);
        Assert.Equal(engine.Lay("\u2026", style, Unlimited).Glyphs[0].Glyph, layout.Glyphs[^1].Glyph);
    }

    [Fact]
    public void An_empty_text_is_not_cut_in_a_box_that_has_no_room_yet()
    {
        var style = TextStyle.Default with { Overflow = TextOverflow.Ellipsis, Wraps = false };

        // A box can have a negative width before its parent is laid out. Even then an empty text
        // must not turn into dots.
        Assert.Equal(0f, engine.Lay("", style, new Vector2(-370f, 20f)).Size.X);
    }

    [Fact]
    public void Icons_stand_in_for_characters_and_names()
    {
        var dice = new TestSprite("dice");
        // One icon is registered under a name and under two characters, U+1F3B2 and U+E034.
        engine.Library.AddIcon("dice", new TextIcon(dice, new Color(0f, 1f, 0f)), "\U0001F3B2\uE034");

        // Reaches the icon in four ways: by character, by escape, by sprite tag and by icon tag.
        // Only the last stands within a colour tag, and it takes that colour.
        var layout = engine.Lay("\U0001F3B2\\ue034<sprite name=\"dice\"><color=#f00><icon=dice></color>12", TextStyle.Default, Unlimited);

        Assert.Equal(4, layout.Icons.Count(icon => icon.Icon == dice));
        Assert.Equal(new Color(1f, 0f, 0f), layout.Icons[3].Color.Own);
        Assert.Equal(2, layout.Glyphs.Count);
        // An icon makes its character drawable, whereas the next code point has neither icon nor
        // glyph.
        Assert.True(engine.CanDraw(0x1F3B2));
        Assert.False(engine.CanDraw(0x1F3B3));
    }

    [Fact]
    public void A_link_covers_its_words_on_each_line()
    {
        // The box breaks the linked words over two lines, so the link gets one area per line, both
        // with the same id.
        var layout = engine.Lay("See <link=\"shop\">the whole shop</link> now", TextStyle.Default, new Vector2(120f, 200f));

        Assert.Equal(2, layout.Links.Count);
        Assert.All(layout.Links, link => Assert.Equal("shop", link.Id));
        // The first area begins after "See ", and the second lies below it, as Y grows upwards.
        Assert.True(layout.Links[0].Area.X > 0f);
        Assert.True(layout.Links[1].Area.Top <= layout.Links[0].Area.Y + 0.1f);
    }

    [Fact]
    public void The_caret_finds_its_way_there_and_back()
    {
        const string Text = "Torque 450\n\nready to race";
        var layout = engine.Lay(
            Text,
            TextStyle.Default with
            {
                IsRich = false,
                Horizontal = HorizontalAlignment.Center,
            },
            new Vector2(90f, 200f)
        );

        // Goes through each position from before the first character to behind the last, the empty
        // line included.
        for (var index = 0; index <= Text.Length; index++)
        {
            var line = layout.Lines[layout.LineOf(index)];
            // The point lies in the middle of the line's height and slightly right of the caret,
            // so that rounding does not tip it to the position before.
            var point = new Vector2(layout.CaretX(index) + 0.1f, (line.Top + line.Bottom) / 2f);
            Assert.Equal(index, layout.IndexAt(point));
        }
    }

    /// <summary>
    /// Returns the source text of each line without its tags. The line's range refers to the
    /// source, so the tags have to be cut out here.
    /// </summary>
    private string[] Lines(string text, TextStyle style, float width)
    {
        // The extra 0.1 keeps a text that was measured to fit exactly from wrapping through
        // rounding.
        var layout = engine.Lay(text, style, new Vector2(width + 0.1f, 1000f));
        var source = text;
        return
        [
            .. layout.Lines.Select(line =>
                System.Text.RegularExpressions.Regex.Replace(source[line.TextStart..line.TextEnd], "<[^>]*>", "")
            ),
        ];
    }

    private sealed class TestSprite(string name) : Sprite(name, new Vector2(24f));
}
