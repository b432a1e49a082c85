/*
 * Reads the embedded FAQ text, cuts it into typed blocks at its headings and turns inline Markdown
 * into the rich text tags of the labels. A caller passes the result of ReadShipped to Parse, then
 * each block's raw Markdown to ToRichText.
 */
using System.Text.RegularExpressions;

namespace PDLX.Menu.Hud.Support.Faq;

public enum FAQContentBlockType
{
    /// <summary>
    /// The values are the number of hashes less one, and Parse casts to them, so they must not be
    /// renumbered.
    /// </summary>
    Header = 0,
    Question = 1,
    Tip = 2,
}

/// <param name="Body">Null for a header.</param>
public sealed record FAQContentBlock(FAQContentBlockType Type, string Text, string? Body);

/// <summary>Reads the small Markdown dialect of the FAQ: "# " begins a section, "## " a question and "### " a tip.</summary>
public static partial class FAQDocument
{
    [GeneratedRegex(@"^(#{1,3}) (.*)$", RegexOptions.Multiline)]
    private static partial Regex Heading { get; }

    [GeneratedRegex(@"^- (.*)$", RegexOptions.Multiline)]
    private static partial Regex Bullet { get; }

    [GeneratedRegex(@"\*\*(.+?)\*\*")]
    private static partial Regex Bold { get; }

    [GeneratedRegex(@"(?<!\*)\*(?!\*)(.+?)(?<!\*)\*(?!\*)")]
    private static partial Regex Italic { get; }

    /// <summary>
    /// Leaves out pictures, which have "!" before the bracket, and accepts a quoted title after the
    /// address without capturing it.
    /// </summary>
    [GeneratedRegex("""(?<!!)\[(?<label>[^\]]+)\]\((?<url>[^)\s]+)(?:\s+"[^"]*")?\)""")]
    private static partial Regex Link { get; }

    public static string ReadShipped()
    {
        // The assembly must hold a resource named "faq"; without it the reader's constructor
        // throws.
        using var reader = new StreamReader(typeof(FAQDocument).Assembly.GetManifestResourceStream("faq")!);
        return reader.ReadToEnd();
    }

    public static IEnumerable<FAQContentBlock> Parse(string document)
    {
        // The pair "\r\n" is listed first so that it counts as one line break and not two.
        var text = string.Join('\n', document.Split(["\r\n", "\r", "\n"], StringSplitOptions.None).Select(static line => line.TrimEnd()));

        // After whatever precedes the first heading, the pieces come in threes: hashes, title, body.
        foreach (var block in Heading.Split(text).Skip(1).Chunk(3))
        {
            var type = (FAQContentBlockType)(block[0].Length - 1);
            // Text under a header is dropped. In other bodies a blank line shrinks to a plain line
            // break: "a\n\nb" becomes "a\nb".
            yield return new FAQContentBlock(
                type,
                block[1].Trim(),
                type == FAQContentBlockType.Header ? null : block[2].Trim().Replace("\n\n", "\n")
            );
        }
    }

    public static string ToRichText(string? markdown)
    {
        // Turns a written backslash and n into a real line break. This comes before the bullets,
        // which are recognised only at the start of a line.
        var text = (markdown ?? "").Replace(@"\n", "\n");
        text = Bullet.Replace(text, static item => $"<indent=2%>•</indent><indent=5%>{item.Groups[1].Value.Trim()}</indent>");
        text = Italic.Replace(Bold.Replace(text, "<b>$1</b>"), "<i>$1</i>");
        // The address stands between quotes inside the tag, so a quote within it is written as %22
        // to keep it from ending the tag early.
        return Link.Replace(
            text,
            static link =>
                $"<style=\"link\"><link=\"{link.Groups["url"].Value.Replace("\"", "%22")}\">{link.Groups["label"].Value}</link></style>"
        );
    }
}
