/*
 * Accepts every call and does nothing, for use where an ICrashReporterImpl is needed but no
 * reports.
 */
namespace Lattix.Util.Logging;

/// <summary>Reports nothing.</summary>
public sealed class CrashReporterImplEmpty : ICrashReporterImpl
{
    public void LogException(Exception exception) { }

    public void Log(string? message) { }

    public void SetCustomKey(string key, string value) { }

    public void SetUserId(string userId) { }
}
