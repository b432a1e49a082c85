namespace Lattix.Util.Logging;

/// <summary>An exception that knows better than the logger how it should be reported.</summary>
public interface ICustomLoggableException
{
    /// <returns>True when the exception has logged itself and nothing more is to be written.</returns>
    bool PerformCustomLogging(bool logToCrashReport, string caller, string sourceFile, int sourceLineNumber);
}
