/*
 * Checks how FAQ text becomes content: entry names, blocks cut from a marked-up document, and rich
 * text. The tests pass literal strings to static methods and share no state.
 */
using PDLX.Menu.Hud.Support.Faq;

namespace Tests.AppCode.Menu;

public sealed class FAQDocumentTests
{
    /// <summary>
    /// Whitespace runs, line breaks included, collapse to one space, and blank text adds no suffix.
    /// The 40-character question keeps its first 31 characters and ends on a whole word.
    /// </summary>
    [Theory]
    [InlineData(" \n", "FAQ Tip")]
    [InlineData("Two\twords\r\nmore", "FAQ Tip - Two words more")]
    [InlineData("A question of forty characters, or more?", "FAQ Tip - A question of forty characters,")]
    public void Entries_are_named_after_the_beginning_of_their_text(string text, string name) =>
        Assert.Equal(name, FAQDialogContentBuilder.CreateObjectName("FAQ Tip", text));

    /// <summary>
    /// A lone \r also ends a line. Text before the first question or tip has no block to join, so
    /// both stray lines go, while "#### Third" and "#Last" count as body text.
    /// </summary>
    [Fact]
    public void Headings_divide_the_document_and_stray_lines_are_dropped() =>
        Assert.Equal(
            [
                new(FAQContentBlockType.Header, "General", null),
                new(FAQContentBlockType.Question, "How?", "First.\nSecond.\n#### Third"),
                new FAQContentBlock(FAQContentBlockType.Tip, "Tip", "#Last"),
            ],
            FAQDocument.Parse("stray\n# General\r\nstray\r## How? \nFirst.  \n\nSecond.\n#### Third\n### Tip\n#Last\n")
        );

    /// <summary>
    /// The verbatim string holds a backslash and an n, which must become a real line break. A dash
    /// makes a bullet only at the very start of a line, and images stay as written.
    /// </summary>
    [Theory]
    [InlineData("**bold** and *it*", "<b>bold</b> and <i>it</i>")]
    [InlineData(@"a\n- b\n - c", "a\n<indent=2%>•</indent><indent=5%>b</indent>\n - c")]
    [InlineData("[site](here \"title\")", "<style=\"link\"><link=\"here\">site</link></style>")]
    [InlineData("![picture](here)", "![picture](here)")]
    public void Markup_becomes_rich_text(string markdown, string expected) => Assert.Equal(expected, FAQDocument.ToRichText(markdown));
}
