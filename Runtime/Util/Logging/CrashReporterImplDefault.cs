/*
 * Saves each exception as an indented JSON file, together with the user id, the custom keys and
 * the latest log lines. Log, SetCustomKey and SetUserId only change memory; LogException hands
 * that state to Write, which stores it and then deletes the oldest files. One lock guards it all.
 * A report clears neither keys nor lines, so later reports repeat them.
 */
using System.Text.Json;

namespace Lattix.Util.Logging;

/// <summary>Keeps the reports on this machine, a file for each in the folder "CrashReports".</summary>
public sealed class CrashReporterImplDefault : ICrashReporterImpl
{
    private const int MaxLines = 200;
    private const int MaxReports = 20;

    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    private readonly Lock gate = new();
    private readonly Queue<string> lines = [];
    private readonly SortedDictionary<string, string> keys = [];
    private string userId = "";
    private int reportCount;

    public void LogException(Exception exception)
    {
        // The clock and the folder both come from World, so without a running one the exception is
        // dropped.
        if (!World.IsRunning)
            return;

        try
        {
            lock (gate)
                Write(new Report(World.Time.GetUtcNow().UtcDateTime, userId, exception.ToString(), keys, lines));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"A crash report could not be written: {failure.Message}");
        }
    }

    public void Log(string? message)
    {
        lock (gate)
        {
            lines.Enqueue(message ?? "");
            if (lines.Count > MaxLines)
                lines.Dequeue();
        }
    }

    public void SetCustomKey(string key, string value)
    {
        lock (gate)
            keys[key] = value;
    }

    public void SetUserId(string userId)
    {
        lock (gate)
            this.userId = userId;
    }

    /// <summary>
    /// The caller must hold the gate: the report refers to the live keys and lines, not to copies,
    /// and they must not change while they are serialized.
    /// </summary>
    private void Write(Report report)
    {
        var folder = Directory.CreateDirectory(Path.Combine(World.Current.Platform.PersistentDataPath, "CrashReports"));
        // Names sort by time, which the clean-up below relies on; the counter separates reports of
        // the same millisecond.
        var name = $"{report.Time:yyyyMMdd-HHmmss-fff}-{reportCount++:D4}.json";
        File.WriteAllText(Path.Combine(folder.FullName, name), JsonSerializer.Serialize(report, Indented));

        foreach (var old in folder.GetFiles().OrderByDescending(file => file.Name, StringComparer.Ordinal).Skip(MaxReports))
            old.Delete();
    }

    private sealed record Report(
        DateTime Time,
        string UserId,
        string Exception,
        IReadOnlyDictionary<string, string> Keys,
        IReadOnlyCollection<string> Log
    );
}
