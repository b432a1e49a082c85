using System.Runtime.CompilerServices;

namespace Lattix.Saving;

/// <summary>Writes to the device's "Saving" log, which support requests and cloud uploads carry.</summary>
public static class SaveLog
{
    public static void Write(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string file = "",
        [CallerLineNumber] int line = 0
    ) => IssueManager.LogIssue(IssueType.Saving, message, error: false, caller, file, line);
}
