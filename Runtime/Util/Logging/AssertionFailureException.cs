namespace Lattix.Util.Logging;

/// <summary>Carries a failed assertion, with the stack trace of its place, into a crash report.</summary>
public sealed class AssertionFailureException(string? message, string? stackTrace) : Exception
{
    public override string Message { get; } =
        string.IsNullOrEmpty(message)
            ? $"Exception of type {typeof(AssertionFailureException).FullName} was thrown without a message assigned"
            : message;

    public override string StackTrace { get; } = string.IsNullOrEmpty(stackTrace) ? "No stack trace assigned" : stackTrace;
}
