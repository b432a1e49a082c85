namespace Lattix.Saving.Backings;

public sealed class SyncSucceededEventArgs : EventArgs;

public class SyncFailedEventArgs(string? errorMessage) : EventArgs
{
    public string? ErrorMessage => errorMessage;
}

/// <summary>A failed synchronisation together with the exception that ended it.</summary>
public sealed class SynchronizeFailureEventArgs(Exception exception) : SyncFailedEventArgs(exception.Message)
{
    public Exception Exception => exception;
}
