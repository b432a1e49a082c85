using System.Runtime.CompilerServices;
using Lattix.Util.Http;
using Lattix.Util.Net.Services;

namespace Lattix.Kelvra;

/// <summary>A failure of the guild, leaderboard or chat service. Maintenance and a lost network are logged without a stack trace.</summary>
public abstract class ReasonCodeException(string error, int code, Exception? cause)
    : Exception($"Error: {error}; Code: {code}", cause),
        ICustomLoggableException
{
    /// <summary>The code of a call that got no answer, in every service.</summary>
    private const int NetworkError = 4;

    public int Code { get; } = code;

    public string Error { get; } = error;

    protected abstract int MaintenanceCode { get; }

    public void LogSelf(
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => Log.Ex(this, logToCrashReport: true, caller, sourceFile, sourceLineNumber);

    public bool PerformCustomLogging(bool logToCrashReport, string caller, string sourceFile, int sourceLineNumber)
    {
        if (Code == MaintenanceCode)
            Log.W(Message, logToCrashReport: false, caller, sourceFile, sourceLineNumber);
        else if (Code == NetworkError)
            Log.E(Message, logAsSevereFailure: false, caller, sourceFile, sourceLineNumber);
        else
            return false;

        return true;
    }

    /// <summary>Awaits a call, and turns a refusal or a missing answer into the exception of its service.</summary>
    /// <param name="allowPartialError">Returns an answer that the service could only partly fulfil.</param>
    internal static async Task<(T Response, IErrorResponse Error)> CheckAsync<T>(
        Task<(T Response, IErrorResponse Error)> exchange,
        Func<string, int, Exception?, ReasonCodeException> createFailure,
        bool allowPartialError = false
    )
    {
        try
        {
            var (response, error) = await exchange;
            var isAccepted = string.IsNullOrEmpty(error.Error) || (allowPartialError && error.PartialError);
            return isAccepted ? (response, error) : throw createFailure(error.Error, error.ErrorCode, null);
        }
        catch (VornickHttpClientException failure) when (failure.HttpStatusCode == 0)
        {
            throw createFailure(failure.Message, NetworkError, failure);
        }
    }
}
