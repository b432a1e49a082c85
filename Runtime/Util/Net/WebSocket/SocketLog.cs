using System.Runtime.CompilerServices;
using Engine.Json;
using Lattix.Util.Json;

namespace Lattix.Util.Net.WebSocket;

/// <summary>The log category of the socket, its client and the messengers.</summary>
public static class SocketLog
{
    /// <param name="error">Also logs the line as an error.</param>
    public static void Write(
        string message,
        bool error = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        IssueManager.LogIssue(IssueType.WebSockets, message, error: false, caller, sourceFile, sourceLineNumber);
        if (error)
            Log.E(message, logAsSevereFailure: false, caller, sourceFile, sourceLineNumber);
    }

    /// <summary>For a messenger that does nothing with its module's messages.</summary>
    public static void WriteMessage(
        JsonMap message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => Write($"Received message: {message.ToJson(prettyPrint: true)}", error: false, caller, sourceFile, sourceLineNumber);

    /// <summary>A failure of the connection or the server, which the game recovers from by itself.</summary>
    internal static void Warn(Exception failure)
    {
        Log.W(failure.Message);
        CrashReporter.LogThrownException(failure);
    }
}
