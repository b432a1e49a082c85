/*
 * Checks the path of log lines from Log, EngineLog and IssueManager to category files, the world's
 * log and the crash reporter. Start opens a world and installs the recording Reports as crash
 * reporter; Read makes a copy of a category's log and returns its text. The logging classes are
 * reached statically, so most setups go through Start, which ties them to the current world before
 * anything is logged. Several tests damage or remove the files to show that logging carries on.
 */
using Engine.Platform;
using Lattix.Support;
using Lattix.Util.Logging;

namespace Tests.Runtime.Support;

public sealed class LogTests
{
    private readonly Reports reports = new();

    [Fact]
    public void Each_kind_of_line_reaches_its_places_with_its_caller()
    {
        using var test = Start();

        // The caller's place in the source is part of the expected text below, so these three
        // calls and their expectations have to move together.
        Log.D("a detail", logToCrashReport: true);
        Log.W("a warning");
        Log.Ex(new InvalidDataException("broken"), logToCrashReport: true);

        var lines = Read(IssueType.DebugLogs);
        Assert.Contains("LogTests.Each_kind_of_line_reaches_its_places_with_its_caller:16 - a detail", lines);
        Assert.Matches(@"Warning: LogTests\..*:17 - a warning\n +at ", lines);
        Assert.Matches(@"Exception: LogTests\..*:18 - InvalidDataException: broken", lines);
        // Of the three, just the detail is a line for the crash reporter: the warning was not
        // asked to go there, and the exception arrives as an exception.
        Assert.Matches(@"^LogTests\..*:16 - a detail$", Assert.Single(reports.Lines));
        Assert.IsType<InvalidDataException>(Assert.Single(reports.Exceptions));
        // No caller may be left over after the calls, or a later line could carry a wrong one.
        Assert.Null(Log.GetLogCaller());
        test.ExpectError("broken");
    }

    [Fact]
    public void An_exception_may_log_itself_and_one_that_fails_to_is_logged_as_usual()
    {
        using var test = Start();
        test.ExpectError("ChattyException");

        Log.Ex(new ChattyException(() => true));
        Assert.Empty(test.LogLines);
        // The custom logging itself fails here, so the normal path takes over with a warning and
        // then the exception. When it returns true, as above, the exception counts as logged and
        // no line appears.
        Log.Ex(new ChattyException(() => throw new InvalidOperationException()));
        Assert.Equal([LogKind.Warning, LogKind.Exception], test.LogLines.Select(line => line.Kind));
    }

    [Fact]
    public void The_first_failed_assertion_and_every_severe_one_become_reports()
    {
        using var test = Start();
        test.ExpectError("");
        CrashReporter.Initialize();

        EngineLog.Assert(false, "first");
        EngineLog.Assert(false, "second");
        Log.E("third", logAsSevereFailure: true);
        EngineLog.Error("no assertion");

        // "first" and "third" become reports. The second assertion is passed over, and so is the
        // plain error, which is no assertion.
        Assert.Equal(2, reports.Exceptions.Count);
        Assert.Equal("first", reports.Exceptions[0].Message);
        Assert.EndsWith(" - third", reports.Exceptions[1].Message);
        // The trace has to begin in the test's own method, without frames of the logging code on
        // top.
        Assert.All(reports.Exceptions, failure => Assert.Matches($"^ *at {typeof(LogTests).FullName}", failure.StackTrace));
        Assert.Equal(3, reports.Lines.Count);
    }

    [Fact]
    public void A_crash_report_tells_what_went_before()
    {
        using var test = new TestWorld();
        // No recording reporter is installed in this test, so the reports end up as real files in
        // the device's folder.
        CrashReporter.Log("a step");
        CrashReporter.SetCustomKey("scene", null);
        CrashReporter.SetUserId("player-1");

        for (var i = 0; i < 22; i++)
            CrashReporter.LogThrownException(new InvalidDataException($"broken {i}"));

        var reports = Directory.GetFiles(Path.Combine(test.Device.PersistentDataPath, "CrashReports")).Order().ToArray();
        // 20 of the 22 reports stay on disk. The last name in sort order is the newest, "broken
        // 21", and the null value of the key appears as an empty string.
        Assert.Equal(20, reports.Length);
        Assert.Matches("(?s)player-1.*broken 21.*\"scene\": \"\".*a step", File.ReadAllText(reports[^1]));
    }

    [Fact]
    public void A_category_can_be_silenced_forwarded_and_tracked_only_once()
    {
        using var test = Start();
        var target = new IssueType("Target", 1000, false);
        var source = new IssueType("Source", 1000, true) { ForwardLogsTo = target };

        IssueManager.Instance.TrackIssue(source);
        // Tracking another category of the same name must not disturb the first, whose log is
        // checked below.
        IssueManager.Instance.TrackIssue(new IssueType("Source", 5, false));
        IssueManager.LogIssue(source, "one\ntwo\n");
        source.Silenced = true;
        IssueManager.LogIssue(source, "three");

        var lines = Read(source).TrimEnd('\n').Split('\n');
        // The session header, "one" and the indented "two" make three lines; the silenced "three"
        // is missing.
        Assert.Equal(3, lines.Length);
        Assert.Contains("Starting Session", lines[0]);
        Assert.EndsWith(" - one", lines[1]);
        Assert.Matches("^ +two$", lines[2]);
        Assert.Contains($"[Source] {lines[1]}", Read(target));
        Assert.Equal("Source logging: one\ntwo\n", reports.Lines[^1]);
    }

    [Fact]
    public void Logs_go_on_over_a_copy_and_a_restart_and_can_be_discarded()
    {
        using var device = new HeadlessPlatform();
        using (Start(device))
        {
            IssueManager.LogIssue(IssueType.Saving, "before");
            // Making a copy must not end or shorten the log: the line written next has to join
            // "before" in the same file.
            IssueManager.Instance.CreateDeliverableFile(IssueType.Saving);
            IssueManager.LogIssue(IssueType.Saving, "after the copy");
        }

        // The second world uses the same device, so its session header is appended behind the old
        // lines.
        using var test = Start(device);
        Assert.Matches("(?s)before.*after the copy.*Starting Session", Read(IssueType.Saving));
        VornickDebug.Discard(IssueType.Saving, deleteFile: true);
        Assert.False(File.Exists(VornickDebug.RawFilePathForCategory(IssueType.Saving)));
        IssueManager.LogIssue(IssueType.Saving, "anew");
        Assert.DoesNotContain("before", Read(IssueType.Saving));
    }

    [Fact]
    public void Lines_of_a_thread_that_logs_during_a_discard_are_kept()
    {
        using var test = Start();
        // Fetched before the discard and used after it, like a writer still held by another
        // thread. Its lines and those of IssueManager must land in one log, in the order written.
        var writer = VornickDebug.FindOrCreateDebug(IssueType.Saving);

        VornickDebug.Discard(IssueType.Saving, deleteFile: true);
        writer.AddMessage("first");
        IssueManager.LogIssue(IssueType.Saving, "second");
        writer.AddMessage("third");

        Assert.Matches("(?s)first.*second.*third", Read(IssueType.Saving));
    }

    [Theory]
    [InlineData("")]
    [InlineData("no log at all")]
    public void The_copy_of_a_log_without_lines_says_so(string content)
    {
        using var test = Start();
        var type = new IssueType("Quiet", 1000, false);
        // The content is there before the log is first opened, and none of it counts as a log
        // line, so the copy holds a notice instead.
        File.WriteAllText(VornickDebug.RawFilePathForCategory(type), content);

        VornickDebug.FindOrCreateDebug(type);

        Assert.Equal("<No Content>", Read(type));
    }

    [Fact]
    public void A_device_that_cannot_write_troubles_nobody()
    {
        using var test = Start();
        var type = new IssueType("Blocked", 1000, false);
        // A directory at the log's path cannot be opened as a file. The test passes as long as the
        // failed logging throws nothing.
        Directory.CreateDirectory(VornickDebug.RawFilePathForCategory(type));

        IssueManager.LogIssue(type, "lost");
    }

    [Fact]
    public void A_full_disk_costs_the_old_lines_of_every_category()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        using var test = Start();
        var full = new IssueType("Full", 1000, false);
        IssueManager.LogIssue(IssueType.Saving, "old");
        // Writes to /dev/full fail for lack of space, so this link makes one category meet a full
        // disk. Saving, which had no part in it, loses its old lines too and records how many
        // bytes were deleted.
        File.CreateSymbolicLink(VornickDebug.RawFilePathForCategory(full), "/dev/full");

        IssueManager.LogIssue(full, "lost");
        IssueManager.LogIssue(full, "kept");

        Assert.DoesNotContain("old", Read(IssueType.Saving));
        Assert.Contains("Cleared log due to full disk. Deleted bytes: ", Read(IssueType.Saving));
        Assert.Contains("kept", Read(full));
    }

    private static string Read(IssueType type)
    {
        IssueManager.Instance.CreateDeliverableFile(type);
        return File.ReadAllText(IssueManager.Instance.GetDeliverableFilePath(type));
    }

    private TestWorld Start(HeadlessPlatform? device = null)
    {
        var test = new TestWorld(device);
        CrashReporter.Implementation = reports;
        IssueManager.Instance.Initialize();
        // Starting up may already have sent lines to the reporter; clearing them lets a test count
        // just its own.
        reports.Lines.Clear();
        return test;
    }

    private sealed class Reports : ICrashReporterImpl
    {
        public List<string?> Lines { get; } = [];

        public List<Exception> Exceptions { get; } = [];

        public void LogException(Exception exception) => Exceptions.Add(exception);

        public void Log(string? message) => Lines.Add(message);

        public void SetCustomKey(string key, string value) { }

        public void SetUserId(string userId) { }
    }

    private sealed class ChattyException(Func<bool> log) : Exception, ICustomLoggableException
    {
        public bool PerformCustomLogging(bool logToCrashReport, string caller, string sourceFile, int sourceLineNumber) => log();
    }
}
