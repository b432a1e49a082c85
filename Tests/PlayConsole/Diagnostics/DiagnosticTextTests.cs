/*
 * Checks four pieces of text that the design console shows: the filtered log, the collapsed log,
 * shortened paths and the stored consent string. The tests hand plain values to LogView, PathTitle
 * and StoredConsentText and compare the returned text, so no game is started. Nothing is shared
 * between the tests.
 */
using Lattix.DesignConsole.Screens.Engagement;
using Lattix.DesignConsole.Screens.Files;
using Lattix.DesignConsole.Screens.Logging;

namespace Tests.Play.DesignConsole.Diagnostics;

public sealed class DiagnosticTextTests
{
    /// <summary>
    /// Levels go by severity, not by enum order: Error stands first in the enum, yet the Error
    /// level still lets Assert and Exception through. A filter of blanks counts as none, and "AT
    /// WARN" finds "at Warning" in the stack trace, whatever the case.
    /// </summary>
    [Theory]
    [InlineData(LogKind.Info, "", "Error Assert Warning Info Exception")]
    [InlineData(LogKind.Warning, "  ", "Error Assert Warning Exception")]
    [InlineData(LogKind.Error, "", "Error Assert Exception")]
    [InlineData(LogKind.Assert, "", "Assert Exception")]
    [InlineData(LogKind.Exception, "", "Exception")]
    [InlineData(LogKind.Info, "AT WARN", "Warning")]
    public void The_log_is_filtered_by_level_and_by_text(LogKind level, string filter, string expected)
    {
        var messages = Enum.GetValues<LogKind>().Select(static kind => new LogMessage($"[{kind}]", $"at {kind}", kind));

        var lines = new LogView(level, Filter: filter).Format(messages);

        // Splitting "[Info]" at the brackets gives "", "Info" and the rest, so index 1 is the
        // kind.
        Assert.Equal(expected, string.Join(' ', lines.Select(static line => line.Split('[', ']')[1])));
    }

    [Fact]
    public void Messages_collapse_only_while_they_look_the_same()
    {
        // The first two messages differ only in their stack traces, so whether they collapse
        // depends on whether traces are displayed.
        LogMessage[] messages = [new("a", "X:Log\n1\n2\n3\n4", LogKind.Info), new("a", "5", LogKind.Info), new("b", "", LogKind.Info)];

        Assert.Equal(["a", "<b>Last message repeated 2 times</b>\n", "b"], new LogView().Format(messages));
        // The abbreviated trace loses "X:Log" and the line "4", while a trace of the single line
        // "5" stays whole.
        Assert.Equal(["a\n1\n2\n3\n", "a\n5\n", "b\n"], new LogView(StackTraceDisplay: StackTraceDisplayType.Abbreviated).Format(messages));
    }

    /// <summary>
    /// The first path has 45 characters and stays as it is. In the last case the final two parts
    /// are so long that nothing of the start is kept, not even the leading slash.
    /// </summary>
    [Theory]
    [InlineData("/a/path/of/exactly/forty-five/characters.json", "/a/path/of/exactly/forty-five/characters.json")]
    [InlineData(
        "/storage/emulated/0/Android/data/app.example/files/Saves/Slot/state.json",
        "/storage/emulated/0/Android/.../Slot/state.json"
    )]
    [InlineData(
        "/root/a-folder-with-a-long-name/and-a-file-with-another.json",
        ".../a-folder-with-a-long-name/and-a-file-with-another.json"
    )]
    public void A_long_path_keeps_its_last_two_parts(string path, string expected) =>
        Assert.Equal(expected, PathTitle.TruncateMiddle(path));

    /// <summary>
    /// 108 is known by name, while 7 and x are repeated as stored, and what follows the second
    /// tilde is left out.
    /// </summary>
    [Theory]
    [InlineData("", "[empty]")]
    [InlineData("2", "[empty]")]
    [InlineData("2~108.7.x~dv.43", "Booking_com, 7, x")]
    [InlineData("3~108", "Unrecognized version: 3~")]
    public void Additional_consent_names_the_providers_that_are_known(string stored, string expected) =>
        Assert.Equal(expected, StoredConsentText.DescribeProviders(stored));
}
