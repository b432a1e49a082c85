namespace Lattix.Util.Logging;

/// <summary>Takes crash reports. Any thread may call.</summary>
public interface ICrashReporterImpl
{
    /// <summary>Records a report of an exception that the game survived.</summary>
    void LogException(Exception exception);

    /// <summary>Adds a line that travels with the next report.</summary>
    void Log(string? message);

    /// <summary>Sets a value that is attached to all later reports.</summary>
    void SetCustomKey(string key, string value);

    void SetUserId(string userId);
}
