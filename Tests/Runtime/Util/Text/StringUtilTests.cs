/*
 * Pins the string helpers of StringUtil and its extension methods with tables of inputs and exact
 * results. The cases are independent and share no state. Several rows exist for the edges: missing
 * delimiters, empty texts, unbalanced quotes and limits shorter than the ellipsis.
 */
using Lattix.Util.Text;

namespace Tests.Runtime.Util.Text;

public class StringUtilTests
{
    /// <summary>
    /// Backslash and slash both separate folders, whatever the system. Just the last extension
    /// goes, so a name that is nothing but an extension, such as ".x", becomes empty.
    /// </summary>
    [Theory]
    [InlineData(@"C:\dir\file.name.ext", "file.name")]
    [InlineData("Util/Log.cs", "Log")]
    [InlineData("a/.x", "")]
    [InlineData("plain", "plain")]
    [InlineData("", "")]
    public void A_source_path_gives_its_file_name_on_every_system(string path, string name) =>
        Assert.Equal(name, StringUtil.GetPlatformAgnosticFileNameWithoutExtension(path));

    /// <summary>
    /// The 4 steps over "API-" and the -1 stops before the space, which leaves "30". The space is
    /// looked for after the start, so those earlier in the text do not count; with none after the
    /// number the result is empty.
    /// </summary>
    [Theory]
    [InlineData("Android OS 11 / API-30 (RP1A)", "30")]
    [InlineData("Android OS 11 / API-30", "")]
    [InlineData("Linux 6.1", "")]
    public void A_text_between_delimiters_is_found_or_empty(string text, string expected) =>
        Assert.Equal(expected, text.Substring(0, "API-", " ", 4, -1));

    /// <summary>
    /// An offset of 1 skips the "=" itself. An empty value and a missing delimiter give the same
    /// empty result, so a caller cannot tell them apart.
    /// </summary>
    [Theory]
    [InlineData("key=value", "=", 1, "value")]
    [InlineData("key=", "=", 1, "")]
    [InlineData("key", "=", 1, "")]
    public void A_text_from_a_delimiter_on_is_found_or_empty(string text, string delimiter, int offset, string expected) =>
        Assert.Equal(expected, text.Substring(0, delimiter, offset));

    /// <summary>
    /// In these rows an apostrophe stands for a double quote, a bar separates the expected fields,
    /// and null means that the line is refused. A quote may open only directly at the start of a
    /// field and must be followed by a comma or the end. The escape \n becomes a line break inside
    /// quotes but stays two characters outside them.
    /// </summary>
    [Theory]
    [InlineData("plain,'a, b',,", "plain|a, b||")]
    [InlineData("'say ''hi''',x", "say 'hi'|x")]
    [InlineData(@"'a\nb',a\nb", "a\nb|a\\nb")]
    [InlineData(",a,,b", "|a||b")]
    [InlineData("", "")]
    [InlineData("a, 'b'", null)]
    [InlineData("a'b'c,d", null)]
    [InlineData("'a'b,c", null)]
    [InlineData("a,'b", null)]
    public void A_line_splits_at_commas_outside_quotes(string line, string? fields)
    {
        line = line.Replace('\'', '"');
        if (fields is null)
            Assert.Throws<ArgumentException>(() => line.CSVSplit());
        else
            Assert.Equal(fields.Replace('\'', '"').Split('|'), line.CSVSplit());
    }

    /// <summary>
    /// A run of capitals stays with the word after it, so "XMLValue" is one piece, while digits and
    /// underscores become pieces of their own.
    /// </summary>
    [Theory]
    [InlineData("parseXMLValue", "parse|XMLValue")]
    [InlineData("Level2Boss", "Level|2|Boss")]
    [InlineData("a_b", "a|_|b")]
    [InlineData("x", "x")]
    public void A_name_splits_into_its_words(string name, string words) => Assert.Equal(words.Split('|'), name.CamelCaseSplit());

    [Theory]
    [InlineData(@"a\tb\\\0", "a\tb\\\0", null)]
    [InlineData(@"end\", null, "Escape character at end of string")]
    [InlineData("\\\"", null, "Invalid escape character '\"'")]
    public void Escapes_become_their_characters(string text, string? expected, string? error)
    {
        if (error is null)
            Assert.Equal(expected, text.WithAppliedEscapeCharacters());
        else
            Assert.Equal(error, Assert.Throws<FormatException>(text.WithAppliedEscapeCharacters).Message);
    }

    /// <summary>
    /// The range 1, 5 leaves out the leading zero byte. The backslash is not doubled, so the output
    /// cannot be turned back reliably.
    /// </summary>
    [Fact]
    public void Control_characters_are_shown_as_escapes() =>
        Assert.Equal(@"a\n\u001B\u00A0\", StringUtil.ToPrintableString([0, (byte)'a', 10, 27, 0xA0, (byte)'\\'], 1, 5));

    /// <summary>
    /// The row with a final line break matters because $ in a .NET pattern also matches just before
    /// one.
    /// </summary>
    [Theory]
    [InlineData("driver@raceway.example", true)]
    [InlineData("first.last+tag@sub.raceway.example", true)]
    [InlineData("driver@bücher.example", true)]
    [InlineData("driver@[127.0.0.1]", true)]
    [InlineData("\"two words\"@raceway.example", true)]
    [InlineData("two..dots@raceway.example", false)]
    [InlineData("dot.@raceway.example", false)]
    [InlineData("driver@raceway", false)]
    [InlineData("driver@raceway.example\n", false)]
    [InlineData("driver@-.example", false)]
    [InlineData("driver@", false)]
    [InlineData("driver", false)]
    [InlineData(" ", false)]
    public void Only_addresses_pass_as_email(string text, bool isValid) => Assert.Equal(isValid, StringUtil.IsValidEmail(text));

    /// <summary>
    /// Of 8 characters the ellipsis takes 3, and the other 5 are split with the odd one in front:
    /// "abc" and "ij". At a limit of 3 nothing would be left beside the ellipsis, so the plain
    /// start is kept.
    /// </summary>
    [Theory]
    [InlineData("abcdefghij", 8, "...", "abc...ij")]
    [InlineData("abcdefghij", 3, "...", "abc")]
    [InlineData("abcdefghij", 10, "...", "abcdefghij")]
    [InlineData("abcdefghij", 5, null, "abcij")]
    public void A_long_text_loses_its_middle(string text, int maxLength, string? ellipses, string expected) =>
        Assert.Equal(expected, text.TruncateFromMiddle(maxLength, ellipses));

    [Theory]
    [InlineData(1, "1st")]
    [InlineData(22, "22nd")]
    [InlineData(11, "11th")]
    [InlineData(113, "113th")]
    [InlineData(-3, "-3rd")]
    public void Places_are_numbered(int number, string expected)
    {
        Assert.Equal(expected, number.ToOrdinalNumber());
        // Rows must stay within -128 to 127, or this cast would change the number.
        Assert.Equal(expected, ((sbyte)number).ToOrdinalNumber());
        Assert.Equal("18446744073709551615th", ulong.MaxValue.ToOrdinalNumber());
    }

    [Fact]
    public void Only_the_first_characters_are_replaced() => Assert.Equal("a-b-c d", "a b c d".Replace(' ', '-', 2));
}
